/*
 * Checks the discs that stand in for shadows, and the search that decides what gets one. The first
 * tests feed entries to `BlobShadows` and look at which meshes are visible and how large they are.
 * One follows the geometry that all pools share until the last holder lets go. The last builds a
 * small scene and checks which of its objects become entries.
 */
import { Bone, BoxGeometry, Group, Mesh, MeshBasicMaterial, Scene, SkinnedMesh } from 'three';
import { describe, expect, it, vi } from 'vitest';
import { type BlobShadowEntry, BlobShadows } from './blob-shadows.ts';
import { collectBlobShadowCasters } from './shadow-casters.ts';

/**
 * Discs that aren't needed are hidden and stay in the group, so counting the children would count
 * too many.
 */
const shown = (shadows: BlobShadows) => shadows.group.children.filter(({ visible }) => visible);
const at = (entry: Partial<BlobShadowEntry>): BlobShadowEntry => ({ x: 0, z: 0, radius: 1, ...entry });

describe('blob shadows', () => {
  // The size is the share of the radius that is left. It shrinks by 0.14 a metre, so 3 m gives 1 -
  // 0.42 = 0.58, while 5 m would give 0.3 and is held at 0.4. Above 5.5 m there is no disc. A fade
  // works by its square root, so 0.25 gives 0.5, and below 0.08 nothing is drawn.
  it.each<[string, Partial<BlobShadowEntry>, number | null]>([
    ['on the ground', {}, 1],
    ['3 m up', { height: 3 }, 0.58],
    ['5 m up', { height: 5 }, 0.4],
    ['out of sight of the ground', { height: 6 }, null],
    ['half faded', { fade: 0.25 }, 0.5],
    ['all but gone', { fade: 0.05 }, null],
  ])('%s', (_, entry, size) => {
    const shadows = new BlobShadows();
    // A new pool is off, and `sync` does nothing until it is turned on.
    shadows.setEnabled(true);
    shadows.sync([at(entry)]);
    expect(shown(shadows).map(({ scale }) => scale.x / 2)).toEqual(
      size === null ? [] : [expect.closeTo(size, 5)],
    );
    shadows.dispose();
  });

  it('draws no more than it may, and takes back what is no longer there', () => {
    const shadows = new BlobShadows(2);
    shadows.setEnabled(true);
    // Only the first two entries are looked at. The faded one uses up one of those places without
    // getting a disc, so one is left.
    shadows.sync([at({ fade: 0 }), at({}), at({})]);
    expect(shown(shadows)).toHaveLength(1);
    shadows.sync([at({}), at({}), at({})], 2);
    expect(shown(shadows)).toHaveLength(2);
    shadows.sync([]);
    expect(shown(shadows)).toHaveLength(0);
    shadows.dispose();
  });

  it('keeps what all pools share until the last is disposed', () => {
    const [one, other] = [new BlobShadows(), new BlobShadows()];
    one.setEnabled(true);
    one.sync([at({})]);
    const freed = vi.fn();
    (one.group.children[0] as Mesh).geometry.addEventListener('dispose', freed);
    one.dispose();
    // The second call must not give up a hold again, or it would free what `other` still uses.
    one.dispose();
    expect(freed).not.toHaveBeenCalled();
    other.dispose();
    expect(freed).toHaveBeenCalledOnce();
  });
});

it('finds the players and the ball of a match, and passes over the rest', () => {
  const player = new Group();
  const pelvis = Object.assign(new Bone(), { name: 'Bip01_Pelvis' });
  pelvis.position.set(1, 2.05, 3);
  player.add(pelvis, new SkinnedMesh(new BoxGeometry(), new MeshBasicMaterial()));
  const ball = Object.assign(new Mesh(new BoxGeometry(), new MeshBasicMaterial()), { castShadow: true });
  ball.position.set(0, 0.163, 13.972);
  // The clone keeps the ball's place and `castShadow`, so only its visibility can keep it out. The
  // clone in the stand is visible but lies outside the match.
  const hidden = Object.assign(ball.clone(), { visible: false });
  const stand = Object.assign(new Group(), { name: 'stadium:classic' }).add(ball.clone());

  const match = new Group().add(player, ball, hidden);
  const entries: BlobShadowEntry[] = [];
  expect(collectBlobShadowCasters(new Scene().add(match, stand), match, null, entries)).toBe(2);
  expect(entries).toMatchObject([
    { x: 1, z: 3, radius: 0.72, height: expect.closeTo(1, 5) },
    { x: 0, z: 13.972, radius: 0.3, height: 0 },
  ]);
});
