/*
 * Checks when a borrowed lobby figure becomes visible. Its dressing is started but left
 * unfinished, so the first `update` after the borrow must hide the root, and the update after
 * `dressed` must show it. The row isn't updated after the borrow, so the borrowed figure's own
 * `update` has to switch the visibility.
 */
import {
  AnimationClip,
  Bone,
  BoxGeometry,
  Group,
  MeshBasicMaterial,
  PerspectiveCamera,
  Skeleton,
  SkinnedMesh,
} from 'three';
import { expect, it, vi } from 'vitest';
import { FigureDresser } from '../../../items/figure/dresser.ts';
import { LobbyRow } from '../../../lobby-row/row.ts';
import { StandingFigure } from '../../../lobby-row/standing.ts';
import { borrowLobbyFigure } from './own-figure.ts';

const model = () => {
  const body = Object.assign(new SkinnedMesh(new BoxGeometry(), new MeshBasicMaterial()), {
    name: 'mesh_main',
  });
  const bone = new Bone();
  body.bind(new Skeleton([bone]));
  return { scene: new Group().add(bone, body), animations: [new AnimationClip('idle', 1, [])] };
};

it('shows a figure that was borrowed before it was dressed, though the row rests behind the studio', async () => {
  // The figure counts as dressed as soon as it is known that no files will come.
  vi.stubGlobal('fetch', async () => Response.error());
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const you = new StandingFigure(model(), { index: -1, kind: 'you', clip: 'idle' });
  const row = new LobbyRow({ items: [you], you, boss: you, places: [] }, new PerspectiveCamera());
  row.showWhatIsInView();
  // Must exist before the borrow: `borrowLobbyFigure` returns null when the root has no dresser.
  const dresser = new FigureDresser(you.root);
  // Not awaited yet, so that the figure is borrowed in the middle of its dressing.
  const dressing = dresser.set([]);

  const borrowed = borrowLobbyFigure(row, [], {} as HTMLElement)!;
  borrowed.update!(0.1);
  expect(you.root.visible).toBe(false);
  await dressing;
  await borrowed.dressed();
  borrowed.update!(0.1);
  expect(you.root.visible).toBe(true);
});
