import { readFile, stat, utimes, writeFile } from 'node:fs/promises';
import { promisify } from 'node:util';
import { brotliCompress, constants } from 'node:zlib';

const shrinks = /\.(glb|json|svg|js|css)$/;
const smallest = 1024;

/** Beside a file that is made once and sent often: its smallest form, which the server then hands out as it is. */
export const packedTwin = (file: string) => `${file}.br`;

/** The packed file gets the time stamp of its original, so that the server can tell that the two belong together. */
export const packBeside = async (file: string) => {
  if (!shrinks.test(file)) return;
  const [bytes, { atimeMs, mtimeMs }] = await Promise.all([readFile(file), stat(file)]);
  if (bytes.length < smallest) return;
  const params = {
    [constants.BROTLI_PARAM_QUALITY]: constants.BROTLI_MAX_QUALITY,
    [constants.BROTLI_PARAM_SIZE_HINT]: bytes.length,
  };
  await writeFile(packedTwin(file), await promisify(brotliCompress)(bytes, { params }));
  await utimes(packedTwin(file), atimeMs / 1000, mtimeMs / 1000);
};
