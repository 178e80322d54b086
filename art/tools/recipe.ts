// What every recipe is made of: a list of things, each with its files and the function that makes them.
type Content = Uint8Array | string;

/** Writes one file under `public/`, for example `models/ball/ball.glb`. */
export type Write = (file: string, content: Content) => void;

/** What is made in one go: a sound, a stadium, an item with its picture. */
export type Thing = {
  /** Said while it is made, and found by `npm run art -- WORD`. */
  name: string;
  /** Exactly what `make` writes. */
  files: string[];
  /**
   * All that it reads from files named `*.table.ts`, as plain data. With it, the thing is made again when its own row
   * changes, not when another does.
   */
  row?: unknown;
  make: (write: Write) => Promise<void> | void;
};

/**
 * The default export of a script `<name>.art.ts`. It is read to learn which files exist, so only `make` may take time.
 */
export type Recipe = Thing[];

export const oneFile = (file: string, content: () => Promise<Content> | Content, row?: unknown): Thing => ({
  name: file.replace(/\.\w+$/, ''),
  files: [file],
  row,
  make: async write => write(file, await content()),
});
