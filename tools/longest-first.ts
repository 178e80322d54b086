import { basename } from 'node:path';
import { BaseSequencer, type TestSpecification } from 'vitest/node';

/**
 * Begins with the test files that took longest the last time, so that none of them is still running when all others
 * are done. While one of them has never run on this machine, it begins with `names`.
 */
export const longestFirst = (names: string[]) =>
  class extends BaseSequencer {
    override async sort(files: TestSpecification[]) {
      const sorted = await super.sort(files);
      if (files.every(file => this.ctx.cache.getTestSpecificationResult(file))) return sorted;
      const place = ({ moduleId }: TestSpecification) => {
        const found = names.indexOf(basename(moduleId, '.test.ts'));
        return found < 0 ? names.length : found;
      };
      return sorted.toSorted((one, other) => place(one) - place(other));
    }
  };
