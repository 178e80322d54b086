// Listens for everything that goes wrong in a page and its server.
import { format } from 'node:util';
import type { Page } from 'playwright-core';
import { createSignal } from '../../src/base/signal.ts';

/** What the browser writes when a request didn't reach the server. */
const lostLine =
  /Failed to fetch|Unable to preload|network error|WebSocket|Failed to load resource|could not be decoded|Couldn't load texture|Room connection was closed/;
/**
 * A refusal is an ordinary answer, and the rest is about this machine: an item's model is made when it is first asked for,
 * which may take longer than the page waits. One that can't be made is refused.
 */
const harmless =
  /status of 4\d\d|GL Driver|extension not supported|preloaded using link preload|models\/items\/\S+ doesn't come/;
/** The game goes on without these scripts when they can't be loaded, and reports it. */
const wirings = /imported module: .*\/(sound|platform|online)-/;

const serverErrors = createSignal<[string]>();
const { error: writeError } = console;

/** Listens to the server, which runs in this process. The returned function ends that. */
export const watchServer = (found: (what: string) => void) => {
  console.error = (...said) => {
    serverErrors.tell(format(...said));
    writeError(...said);
  };
  return serverErrors.on(said => found(`the server: ${said}`));
};

/** Listens to a page. `excused` tells whether a lost connection explains a failed request. */
export const watchPage = (page: Page, excused: () => boolean, found: (what: string) => void) => {
  page.on('pageerror', error => {
    // This error comes from the browser's own error page, where the driver's scripts find no storage.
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
