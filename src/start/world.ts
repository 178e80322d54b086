import { inFrame } from '../engine/frame.ts';
import type { World } from '../engine/world.ts';
import type { AppContext, Place } from '../shell/context.ts';
import { collectBlobShadowCasters, writeMarketShadowEntries } from '../world/air/shadow-casters.ts';

/** Switches the 3D scene between its two places: the lobby with its row of people, and the pitch. */
export const makeWorld = ({ scene, row, pitch, practice }: AppContext): World => {
  let place: Place = 'lobby';

  const resize = () => {
    if (place === 'match') pitch.current?.resize();
    else row.resize(innerWidth / innerHeight);
  };

  inFrame('lobby', ({ dt, covered }) => {
    if (place === 'lobby' && !covered) row.update(dt);
  });

  return {
    groups: [practice.group],
    show(next) {
      place = next;
      const inMatch = place === 'match';
      row.group.visible = row.enabled = !inMatch;
      pitch.show(inMatch);
      if (!inMatch) resize();
    },
    resize,
    rowMoves: () => row.group.visible && !row.still,
    highAction: () => pitch.current?.highAction ?? false,
    groundShadows: entries =>
      place === 'lobby'
        ? writeMarketShadowEntries(row.group.visible, row.items, entries)
        : collectBlobShadowCasters(scene, pitch.current?.group ?? null, row.group, entries),
  };
};
