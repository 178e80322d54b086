/** An answer that is a file's bytes. The page fetches and checks these by itself. */
export type FileBytes = { file: string };

export type ContentCalls = {
  'GET /content/manifest': { answer: FileBytes };
  'GET /content/files/:hash': { answer: FileBytes };
};

export type ContentMessages = {
  /** The client fetches these packs; for the reason `match` before all others. */
  need: { reason: string; packs: string[] };
  /** A new web bundle is out. */
  webUpdate: object;
};
