import { assetUrl, ensurePacks } from './assets.ts';
import { packOfPath } from './lists/pack-rules.ts';

/** Requests under way. Finished ones aren't kept, as an address may become invalid when memory is short. */
const waiting = new Map<string, Promise<string>>();

const find = async (path: string) => {
  const pack = packOfPath(path)?.pack;
  if (pack && (await ensurePacks([pack], { priority: 'match' })) !== 'ready') {
    throw new Error(`pack ${pack} not ready`);
  }
  return assetUrl(path);
};

/** The address of a file. Downloads its pack first if necessary. */
export const packUrl = (path: string): Promise<string> => {
  const address = waiting.get(path) ?? find(path).finally(() => waiting.delete(path));
  waiting.set(path, address);
  return address;
};

export const packJson = async <Content>(path: string): Promise<Content> => {
  const answer = await fetch(await packUrl(path));
  if (!answer.ok) throw new Error(`${path} answered ${answer.status}`);
  return answer.json();
};

/** A picture that is decoded in the background and ready to be drawn. */
export const packPicture = async (path: string): Promise<HTMLImageElement> => {
  const picture = new Image();
  picture.src = await packUrl(path);
  await picture.decode();
  return picture;
};
