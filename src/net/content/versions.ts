// The versions of the art's folders, which the server writes into the page. The browser keeps a file for good
// under an address that contains its version, and loads it again only after a change.

const readVersions = () => {
  if (typeof document === 'undefined') return new Map<string, string>();
  const list = document.querySelector<HTMLMetaElement>('meta[name="art-versions"]')?.content ?? '';
  return new Map(list.split(' ').map(entry => entry.split('=') as [folder: string, version: string]));
};

const versions = readVersions();

/** The address of a file such as `brand/logo.webp` on the server. */
export const ownAddress = (path: string) => {
  const version = versions.get(path.slice(0, path.lastIndexOf('/')));
  return version ? `./${path}?v=${version}` : `./${path}`;
};
