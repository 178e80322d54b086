/*
 * Fills a match HUD with sample scores and names, and measures it so that the editor knows where
 * buttons can't go. The HUD is built once, and show() sets it up again for each role and returns
 * fresh measurements.
 */
import { MatchHud } from '../../../match/hud/hud.ts';
import type { Role } from '../../../rules/match/messages.ts';
import type { Shell } from '../../../shell/context.ts';
import { textCatalogue } from '../../../text/index.ts';
import { h } from '../../../ui/index.ts';
import { hudMetrics, slotObstacles } from '../slots/zones.ts';
import type { RoleView } from './drafts.ts';

const sampleFaces = 10;

/** A match's HUD in the middle of a made-up match, for the buttons to be placed round. */
export const sampleHud = ({ me }: Shell['session']) => {
  const words = textCatalogue.hudLayout;
  const hud = new MatchHud();
  const timer = hud.el.querySelector<HTMLElement>('.fh-timer')!;
  hud.el.querySelector<HTMLElement>('.fh-timer-fill')!.style.transform = 'scaleX(0.66)';
  // The HUD makes room for a dock when it holds one.
  const dockLayer = h('div', { class: 'fh-slots' });
  hud.el.append(dockLayer);
  // Without a signed-in player the sample name stands in.
  hud.setPlayers({ name: me?.name ?? words.sampleMe, nation: me?.nation }, { name: words.sampleThem });
  hud.setPrize(100);
  hud.setPing(36);
  hud.enableFaces(sampleFaces, () => {});

  return {
    el: h('div', { class: 'hle-template', inert: true }, hud.el),
    show(role: Role): RoleView {
      const shoots = role === 'shooter';
      // Each score equals the number of true marks beside it, 2 and 1, so change them together.
      hud.setScore(
        { score: 2, marks: [true, false, true] },
        { score: 1, marks: [false, true] },
        5,
        shoots,
        !shoots,
      );
      hud.setTurn(role, 3, false);
      hud.showRoundBanner(null);
      timer.hidden = !shoots;
      // Measured last, because the obstacles are read from the HUD as it stands for this role,
      // with the timer hidden for a keeper.
      const metrics = hudMetrics(dockLayer);
      return { metrics, obstacles: slotObstacles(role, metrics, hud.el) };
    },
    destroy: () => hud.destroy(),
  };
};
