import type { Router, Screen } from '../shell/router.ts';
import { textCatalogue } from '../text/index.ts';
import type { ChatLineContext } from './chat-panel.ts';
import type { ChatMessage } from './chat-service.ts';
import { toast } from './notices.ts';

/** What the kit shows or opens but doesn't own: its owners stand on lower floors and hand it in at start-up. */
export type KitNeighbours = {
  nav: { open(feature: string, args?: unknown): void };
  createRouter: (
    host: HTMLElement,
    onBackdrop?: (backdrop: 'clear' | 'dim' | 'blur' | 'plain') => void,
  ) => Router;
  itemIconBox: (
    picture: { pack: string; path: string },
    options: { alt: string; cls: string },
  ) => HTMLElement;
  itemIconPackId: (item: string) => string;
  itemPicturePath: (item: string) => string;
  chatLine: (message: ChatMessage, context: ChatLineContext) => HTMLElement;
  openChat: (options?: { tab?: string; with?: unknown }) => void;
  mountChat: (layer: HTMLElement, router: Router) => void;
  chatEdge: () => HTMLElement | null;
  chatRouter: () => Router | null;
  chatShowsOver: (top: Screen | null, me?: unknown, bottom?: Screen | null) => boolean;
  holdChatAway: () => () => void;
  focusBoxOpen: () => boolean;
};

const joined: Partial<KitNeighbours> = {};

export const joinKit = (neighbours: Partial<KitNeighbours>): void => void Object.assign(joined, neighbours);

export const neighbour = <Name extends keyof KitNeighbours>(name: Name): KitNeighbours[Name] | undefined =>
  joined[name];

/** Opens a feature of the game by name. */
export const openFeature = (feature: string, args?: unknown): void => {
  if (joined.nav) joined.nav.open(feature, args);
  else toast(textCatalogue.ui.soon);
};
