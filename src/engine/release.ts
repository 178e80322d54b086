// What can be freed when memory is needed, and when. This file imports nothing of the 3D engine.

/**
 * `lobbyStands`: the lobby's screen is open and has taken what it needs. `shortage`: memory is short, or the game
 * is out of sight.
 */
type ReleaseMoment = 'lobby' | 'lobbyStands' | 'match' | 'shortage';

/** Everything that can be freed, in this order, and at which moments. A shortage frees all of it. */
const releaseOrder = {
  prewarmedModels: ['match'],
  decoders: ['lobby'],
  paintings: ['lobby', 'lobbyStands', 'match'],
  itemModels: ['lobby', 'lobbyStands', 'match'],
  powerupModels: ['lobby', 'match'],
  shirtTexts: ['lobby', 'match'],
  boxShow: ['lobby', 'match'],
  skinTones: ['lobby', 'lobbyStands', 'match'],
  itemPictures: ['match'],
  downloads: ['match'],
} satisfies Record<string, ReleaseMoment[]>;

type ReleasePlace = keyof typeof releaseOrder;

/** Frees something and may return how much. `weak`: on this device little is kept for later. */
type Releaser = (moment: ReleaseMoment, weak: boolean) => unknown;

const releasers = new Map<ReleasePlace, Releaser>();

/** Frees something whenever its turn in the order comes: `onRelease('shirtTexts', clearShirtTextCache)`. */
export const onRelease = (place: ReleasePlace, release: Releaser) => void releasers.set(place, release);

/** Frees what this moment asks for. */
export const releaseFor = (moment: Exclude<ReleaseMoment, 'shortage'>, weak: boolean) => {
  for (const [place, moments] of Object.entries<ReleaseMoment[]>(releaseOrder)) {
    if (moments.includes(moment)) releasers.get(place as ReleasePlace)?.(moment, weak);
  }
};

/** Everything that goes when memory is short. */
export const memoryReleasers = Object.keys(releaseOrder).map(
  place => () => releasers.get(place as ReleasePlace)?.('shortage', true),
);
