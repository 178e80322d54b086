/** Stands for an answer that is a file rather than JSON. The page loads such files by itself and checks them. */
export type FileBytes = { file: string };

export type ContentCalls = {
  'GET /content/manifest': { answer: FileBytes };
  'GET /content/files/:hash': { answer: FileBytes };
};

export type ContentMessages = {
  /** Tells the page to download these packs. With the reason `match` they go before all others. */
  need: { reason: string; packs: string[] };
  /** A new version of the page has been published. */
  webUpdate: object;
};
