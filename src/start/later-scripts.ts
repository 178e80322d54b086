/** Downloads the scripts that "Play" needs while the title's world is being built. They run once imported. */
export const fetchLaterScripts = () => {
  const names = document.querySelector<HTMLMetaElement>('meta[name="later-scripts"]')?.content ?? '';
  for (const href of names.split(' ').filter(Boolean)) {
    // Preloaded as a plain script: a module would be compiled at once, and slow down building the world.
    const link = Object.assign(document.createElement('link'), { rel: 'preload', as: 'script', href });
    link.crossOrigin = 'anonymous';
    document.head.append(link);
  }
};
