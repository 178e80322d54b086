import { type FigureSubject, figureSubject } from '../../../items/subjects/figure.ts';
import { firstOutfit } from '../../../rules/items/first-outfit.ts';
import type { BodyKind } from '../../../rules/items/ids.ts';
import { encodeLook } from '../../../rules/items/look.ts';
import type { AppContext } from '../../../shell/context.ts';
import { stripIsolates } from '../../../text/index.ts';
import { avatar, stageBox } from '../../../ui/index.ts';
import { holdTitleCamera } from '../../../world/camera/menu-camera.ts';
import { stage } from '../../../world/stage/current.ts';
import { stageLooks } from '../../../world/stage/looks.ts';
import type { StageHandle } from '../../../world/stage/view.ts';

let game: Pick<AppContext, 'playerModel' | 'row'> | null = null;

/** Once the 3D world is loaded, the screen shows the player's figure from it. */
export const setFirstRunGame = (loaded: typeof game) => {
  game = loaded;
};

/** Lighter than the locker room, with its ring of light. */
const invitingRoom = {
  room: { edge: 0x10205e, glow: 0x3f66dc, tight: 1.9 },
  floor: { ...stageLooks.room.floor, ring: [0x31d4ff, 0xffe01f] },
} as const;

const firstLook = (body: BodyKind) => [...firstOutfit[body], ...encodeLook({ girl: body === 'girl' })];

/** Shows the new player's figure on the display stage, or their badge when there is no stage. */
export const newPlayer = (label: string) => {
  const el = stageBox(label);
  const releaseCamera = holdTitleCamera();
  let shown: { subject: FigureSubject; view: StageHandle } | null = null;
  let body: BodyKind = 'boy';

  return {
    el,
    draw(next: { name: string; body: BodyKind }) {
      if (!shown) el.replaceChildren(avatar({ name: stripIsolates(next.name) }));
      if (next.body === body) return;
      body = next.body;
      void shown?.subject.wear(firstLook(body));
    },
    /** Called once `el` is on the page. */
    enter() {
      const display = stage();
      if (!display || !game) return;
      try {
        const subject = figureSubject(game.playerModel, { outfit: firstLook(body) });
        const view = display.open({
          anchor: el,
          actors: [subject],
          set: 'room',
          look: invitingRoom,
          yaw: -18,
          margin: 0.02,
        });
        shown = { subject, view };
      } catch (error) {
        console.error(error); // The badge stays instead.
      }
    },
    leave() {
      shown?.view.close();
      releaseCamera();
    },
  };
};
