/** Writes one file under `public/`, for example `models/ball/ball.glb`. */
export type Write = (file: string, content: Uint8Array | string) => void;

/** A script `<name>.art.ts` exports one as its default; it may write several files. */
export type Recipe = (write: Write) => Promise<void> | void;
