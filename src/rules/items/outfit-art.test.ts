/*
 * Checks which ids and which look dress a figure when gear, skins and things tried on compete for
 * the same slots. Most cases start from one locker with a full-body skin and change a single
 * option. The expected lists are compared in order, because an item that replaces another takes
 * over its place.
 */
import { expect, it } from 'vitest';
import type { LockerCopy } from './locker.ts';
import { composeOutfitArt, type OutfitArtOptions, outfitOfLocker, type WornLocker } from './outfit-art.ts';

const copy = (id: string, item: string, more: Partial<LockerCopy> = {}): LockerCopy => ({
  id,
  item,
  name: item,
  worn: true,
  expired: false,
  expiresAt: null,
  permanent: true,
  stats: { attack: 0, curve: 0, defence: 0 },
  ...more,
});

/**
 * `worn` and `looks` name copies by their ids `a`, `b` and `c`, and only the copies lead to items.
 * The tier `plain` isn't one that a look keeps, so no `t=` shows up in the results.
 */
const lockerWith = (skins: Record<string, string> = {}, shirt: Partial<LockerCopy> = {}): WornLocker => ({
  skin: 2,
  worn: { shirt: 'a', boots: 'b' },
  looks: { hair: 'c' },
  copies: [
    copy('a', 'kit-020', { mark: { number: 9, tier: 'plain' }, ...shirt }),
    copy('b', 'boot-007'),
    copy('c', 'hair-003'),
  ],
  skins: Object.fromEntries(
    Object.entries(skins).map(([slot, art]) => [slot, { item: art, name: art, art, copyUid: art }]),
  ),
});

const skinned = lockerWith({ fullskin: 'kit-104', ball: 'ball-065', bighand: 'powerup-010' });

// biome-ignore format: a table
it.each<[string, Partial<OutfitArtOptions>, string, string]>([
  ['nothing tried', {}, 'kit-104 boot-007 hair-003 ball-065 look:k=1&s=2', 'active'],
  ['boots tried', { tryOn: { ids: ['boot-019'] } }, 'kit-020 boot-019 hair-003 ball-065 look:n=9&s=2', 'hidden'],
  ['a ball tried', { tryOn: { ids: ['ball-002'] } }, 'kit-104 boot-007 hair-003 ball-002 look:k=1&s=2', 'active'],
  ['a whole figure tried', { tryOn: { ids: ['kit-442'] } }, 'kit-442 boot-007 hair-003 ball-065 look:k=1&s=2', 'active'],
  ['a name tried', { tryOn: { look: { text: 'A' } } }, 'kit-020 boot-007 hair-003 ball-065 look:n=9&x=A&c=0&s=2', 'hidden'],
  ['a shirt tried has no number', { tryOn: { ids: ['kit-003'] } }, 'kit-003 boot-007 hair-003 ball-065 look:s=2', 'hidden'],
  ['a shirt skin tried', { tryOn: { ids: ['kit-188'], kind: 'skin' } }, 'kit-188 boot-007 hair-003 ball-065 look:k=1&s=2', 'hidden'],
  ['skins off', { showSkins: false }, 'kit-020 boot-007 hair-003 look:n=9&s=2', ''],
  ['only the base', { strictViewerBase: true, tryOn: { ids: ['kit-442'] } }, 'kit-020 boot-007 hair-003 look:s=2', ''],
  ['no locker', { locker: null, fallback: ['kit-006', 'powerup-010', 'look:g=1'] }, 'kit-006 look:g=1', ''],
])('under a full-body skin: %s', (_, options, dressed, fullSkin) => {
  // The options come last, so a row can replace the locker, even with null.
  const art = composeOutfitArt({ locker: skinned, ...options });
  // Trying boots on hides the full skin, so the player's own shirt returns with its number 9. A
  // ball leaves the full skin on, since it doesn't touch the figure.
  expect(art.dressed.join(' ')).toBe(dressed);
  // An empty last column means that both flags are false.
  expect([art.fullSkinActive, art.fullSkinTempHidden]).toEqual([fullSkin === 'active', fullSkin === 'hidden']);
});

it('shows the big hands only when asked', () => {
  const handsOf = (options: Partial<OutfitArtOptions>) =>
    composeOutfitArt({ locker: skinned, ...options }).bigHandId;
  // Hands that are tried on show without `showBigHand` and go before the player's own.
  expect([
    handsOf({}),
    handsOf({ showBigHand: true }),
    handsOf({ tryOn: { bigHandId: 'powerup-011' } }),
  ]).toEqual([null, 'powerup-010', 'powerup-011']);
});

it('leaves off an expired shirt with its number, and lays skins over their slots', () => {
  // The number belongs to the shirt's copy and goes with it, but the skin tone belongs to the
  // locker and stays.
  expect(outfitOfLocker(lockerWith({}, { expired: true }))).toEqual(['boot-007', 'hair-003', 'look:s=2']);
  // The boots' skin takes the second place, where the boots were. The shirt has no skin, so its
  // number still shows.
  expect(outfitOfLocker(lockerWith({ boots: 'boot-140' }))).toEqual([
    'kit-020',
    'boot-140',
    'hair-003',
    'look:n=9&s=2',
  ]);
});
