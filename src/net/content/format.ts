const mebibyte = 1024 * 1024;

export const formatBytes = (bytes: number) => {
  const mb = bytes / mebibyte;
  if (mb >= 10) return `${Math.round(mb)} MB`;
  if (mb >= 1) return `${(Math.round(mb * 10) / 10).toFixed(1)} MB`;
  return `${Math.max(Math.round(bytes / 1024), bytes > 0 ? 1 : 0)} KB`;
};

/** The progress in percent. It is 100 only when everything has arrived. */
export const percentDone = (done: number, total: number) =>
  total <= 0 || done >= total ? 100 : Math.min(99, Math.floor((done / total) * 100));
