import { execSync } from 'node:child_process';
import { defineConfig } from 'vite';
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

export default defineConfig(({ command }) => ({
  base: './',
  define: {
    'import.meta.env.BUILD_VERSION': JSON.stringify(`${project.version}-${commit()}-${command}`),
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
