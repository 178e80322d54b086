import { basename } from 'node:path';
import { BaseSequencer, type TestSpecification } from 'vitest/node';

/** Begins with these test files, so that none of them is still running when all others are done. */
export const longestFirst = (names: string[]) =>
  class extends BaseSequencer {
    override async sort(files: TestSpecification[]) {
      const place = ({ moduleId }: TestSpecification) => {
        const found = names.indexOf(basename(moduleId, '.test.ts'));
        return found < 0 ? names.length : found;
      };
      return (await super.sort(files)).toSorted((one, other) => place(one) - place(other));
    }
  };
