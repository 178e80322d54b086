// npm run look -- wear hair-085 kit-135 'look:n=10&x=STAR&s=3': worn together, on both bodies and in clips
// npm run look -- wear hair-085 clip=gk_ready: the last row goes through this clip instead
// npm run look -- wear each hair-001 hair-002 …: one after another;
//   `head`, `hand` or `foot` goes near, and `girl`, `back` or a clip can be added
import { encodeLook, splitLook } from '../../../src/rules/items/look.ts';
import type { Cell } from '../../workshop/outfits.ts';
import { saveOutfitSheets } from '../outfit-sheets.ts';
import type { Place } from '../studio.ts';

const bones: Record<string, string> = { head: 'Bip01_Head', hand: 'Bip01_L_Hand', foot: 'Bip01_L_Foot' };
const columns = 7;

const wear: Place = async (studio, about) => {
  const { ids, look } = splitLook(about.filter(word => /^look:|-\d{3}$/.test(word)));
  const on = (girl: boolean, items = ids) => [...items, ...encodeLook({ ...look, girl })];
  const clip = about.find(word => word.startsWith('clip='))?.slice(5);

  const each = (): Cell[] =>
    ids.map(id => ({
      label: id,
      outfit: on(about.includes('girl'), [id]),
      near: about.map(word => bones[word]).find(Boolean),
      turn: about.includes('back') ? 150 : 25,
      ...(clip && { clip, share: 0.35 }),
    }));
  const round = (girl: boolean): Cell[] => [
    ...[0, 50, 110, 180].map(turn => ({ label: `${turn}°`, outfit: on(girl), turn })),
    ...Object.entries(bones).map(([label, near]) => ({
      label,
      outfit: on(girl),
      near,
      turn: girl ? 70 : 25,
    })),
  ];
  const moments: [clip: string, share: number][] = clip
    ? [0, 0.2, 0.4, 0.6, 0.8, 1].map(share => [clip, share])
    : [
        ['gk_ready', 0],
        ['st_ready', 0],
        ['player_no_medal', 0.5],
        ['player_streak', 0.3],
        ['boss_challenge', 0.4],
        ['idle_with_ball', 0],
      ];
  const moving: Cell[] = [
    ...moments.map(([clip, share]) => ({ label: clip, outfit: on(false), clip, share, turn: 40 })),
    { label: 'low detail', outfit: on(false), lod: true },
  ];

  const cells = about.includes('each') ? each() : [...round(false), ...round(true), ...moving];
  await saveOutfitSheets(studio, { [`wear-${ids[0] ?? 'nothing'}`]: cells }, columns);
};
export default wear;
