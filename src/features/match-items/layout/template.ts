import { MatchHud } from '../../../match/hud/hud.ts';
import type { Role } from '../../../rules/match/messages.ts';
import type { Shell } from '../../../shell/context.ts';
import { textCatalogue } from '../../../text/index.ts';
import { h } from '../../../ui/index.ts';
import { hudMetrics, slotObstacles } from '../slots/zones.ts';
import type { RoleView } from './drafts.ts';

const sampleFaces = 10;

/** A HUD as in the middle of a match, with made-up players, so that the buttons can be placed round it. */
export const sampleHud = ({ me }: Shell['session']) => {
  const words = textCatalogue.hudLayout;
  const hud = new MatchHud();
  const timer = hud.el.querySelector<HTMLElement>('.fh-timer')!;
  hud.el.querySelector<HTMLElement>('.fh-timer-fill')!.style.transform = 'scaleX(0.66)';
  // The HUD makes room for a dock only while it holds one.
  const dockLayer = h('div', { class: 'fh-slots' });
  hud.el.append(dockLayer);
  hud.draw({
    me: { name: me?.name ?? words.sampleMe, nation: me?.nation },
    them: { name: words.sampleThem },
    prize: 100,
    ping: 36,
  });
  hud.enableFaces(sampleFaces, () => {});

  return {
    el: h('div', { class: 'hle-template', inert: true }, hud.el),
    show(role: Role): RoleView {
      const shoots = role === 'shooter';
      hud.draw({
        score: {
          mine: { score: 2, marks: [true, false, true] },
          theirs: { score: 1, marks: [false, true] },
          kicksEach: 5,
          next: shoots ? 'mine' : 'theirs',
        },
        turn: { role, round: 3, suddenDeath: false, open: true },
      });
      timer.hidden = !shoots;
      const metrics = hudMetrics(dockLayer);
      return { metrics, obstacles: slotObstacles(role, metrics, hud.el) };
    },
    destroy: () => hud.destroy(),
  };
};
