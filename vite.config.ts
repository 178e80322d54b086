import { execSync } from 'node:child_process';
import { defineConfig, type Plugin } from 'vite';
import project from './package.json' with { type: 'json' };

const commit = () => {
  try {
    return execSync('git rev-parse --short HEAD', { stdio: ['ignore', 'pipe', 'ignore'] })
      .toString()
      .trim();
  } catch {
    return 'local';
  }
};

/** Names the scripts behind "Play" in the page, which fetches them before their turn: `src/start/later-scripts.ts`. */
const nameLaterScripts = (): Plugin => ({
  name: 'later-scripts',
  transformIndexHtml: {
    order: 'post',
    handler(_, { bundle, filename }) {
      if (!bundle || !filename.endsWith('index.html')) return [];
      const chunks = Object.values(bundle).filter(file => file.type === 'chunk');
      const found = new Set<string>();
      const newWith = (module: string) => {
        const before = new Set(found);
        const take = (name: string) => {
          if (found.has(name)) return;
          found.add(name);
          chunks.find(({ fileName }) => fileName === name)?.imports.forEach(take);
        };
        for (const { moduleIds, fileName } of chunks)
          if (moduleIds.some(id => id.endsWith(module))) take(fileName);
        return [...found].filter(name => !before.has(name));
      };
      newWith('/src/main.ts');
      newWith('/src/start/game.ts');
      // A new player sees the first-run screen as soon as "Play" is tapped.
      const later = [
        ...newWith('/src/start/online.ts'),
        ...newWith('/src/features/arrival/first-run/first-run.ts'),
      ];
      if (later.length === 0) throw new Error('No script behind "Play" was found.');
      const content = later.map(name => `./${name}`).join(' ');
      return [{ tag: 'meta', attrs: { name: 'later-scripts', content }, injectTo: 'head' }];
    },
  },
});

export default defineConfig(({ command }) => ({
  base: './',
  plugins: [nameLaterScripts()],
  define: {
    'import.meta.env.BUILD_VERSION': JSON.stringify(`${project.version}-${commit()}-${command}`),
    'import.meta.env.IS_BUILT': JSON.stringify(command === 'build'),
    'import.meta.env.BUILD_TIME': JSON.stringify(Date.now()),
  },
  build: {
    // The server hands out the art from where it is made, much of it only after the page is built.
    copyPublicDir: false,
    target: 'es2022',
    chunkSizeWarningLimit: 900,
    rolldownOptions: { input: { index: 'index.html', perf: 'perf.html' } },
  },
}));
