// Listens for all that goes wrong in a page and its server.
import { format } from 'node:util';
import type { Page } from 'playwright-core';
import { createSignal } from '../../src/base/signal.ts';

/** What the browser says of a request that got nowhere. */
const lostLine =
  /Failed to fetch|Unable to preload|network error|WebSocket|Failed to load resource|could not be decoded|Couldn't load texture|Room connection was closed/;
/** A refusal is an answer like any other, and the rest is about this machine. */
const harmless = /status of 4\d\d|GL Driver|extension not supported|preloaded using link preload/;
/** The game goes on without these when they don't come, and reports it. */
const wirings = /imported module: .*\/(sound|platform|online)-/;

const serverErrors = createSignal<[string]>();
const { error: writeError } = console;

/** The server runs in this process. Returns what stops listening. */
export const watchServer = (found: (what: string) => void) => {
  console.error = (...said) => {
    serverErrors.tell(format(...said));
    writeError(...said);
  };
  return serverErrors.on(said => found(`the server: ${said}`));
};

/** `excused` while a lost line explains a failed request. */
export const watchPage = (page: Page, excused: () => boolean, found: (what: string) => void) => {
  page.on('pageerror', error => {
    // The browser's own error page has no storage for the driver's scripts.
    const isTheGame = error.name !== 'SecurityError';
    if (isTheGame && !(wirings.test(error.message) && excused())) found(`uncaught: ${error.stack || error}`);
  });
  page.on('crash', () => found('the page crashed'));
  page.on('console', message => {
    const text = message.text();
    if (!['error', 'warning'].includes(message.type()) || harmless.test(text)) return;
    if (!(lostLine.test(text) && excused())) found(`console: ${text} ${message.location().url}`);
  });
  page.on('response', response => {
    const isFile = /\.\w+$/.test(new URL(response.url()).pathname);
    if (isFile && response.status() === 404) found(`no such file: ${response.url()}`);
  });
};
