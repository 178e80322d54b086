import type { Api } from '../calls.ts';

export const locker: Api = {
  /** Nobody owns a thing before there is a shop: the figure wears what everybody starts with. */
  'GET /locker': ({ player }) => ({
    body: player.body,
    worn: {},
    looks: {},
    copies: [],
    items: [],
    bags: [],
    skins: {},
    mastery: {},
  }),
};
