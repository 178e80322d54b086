/*
 * Plays a short celebration over the stage. The camera turns to the front, the figure plays a
 * random pose that suits its body and then returns to its idle clip, and a layer of sparks is laid
 * over the stage until a timer removes it. With motion off, the pose and the sparks are left out.
 */
import { dressedLook } from '../../../../items/figure/dresser.ts';
import { idleClipFor } from '../../../../items/subjects/with-ball.ts';
import { h } from '../../../../ui/element.ts';
import { motionOn } from '../../../../ui/motion.ts';
import type { StageHandle } from '../../../../world/stage/view.ts';
import type { OwnFigure } from '../own-figure.ts';

const showUpClips = {
  boy: ['player_showup00', 'player_showup01'],
  girl: ['player_showup03', 'player_showup04'],
};
const sparkCount = 12;
const sparksMs = 1500;

const showUp = (player: OwnFigure) => {
  const { figure, object } = player;
  const clips = showUpClips[dressedLook(object)?.girl ? 'girl' : 'boy'];
  const clip = clips[Math.floor(Math.random() * clips.length)];
  if (!figure.play(clip, false, 0.2)) return;
  // Goes idle only if the pose is still playing, so a clip started meanwhile isn't cut short.
  const rest = () => figure.playing === clip && figure.play(idleClipFor(player), true, 0.35);
  // A clip of 2 s is followed by the idle one after 1750 ms; a very short one still gets 300 ms.
  setTimeout(rest, Math.max(300, figure.duration * 1000 - 250));
};

const spark = (index: number) =>
  h('i', { style: { '--x': `${(index * 37) % 100}%`, '--t': `${(index % 4) * 0.08}s` } });

/** Celebrates an item that was just put on: the figure turns to the front and poses, and sparks fly. */
export const wearCheer = (player: OwnFigure | null, view: StageHandle | null, stageBox: HTMLElement) => {
  view?.turnTo('front');
  if (player && motionOn()) showUp(player);
  const sparks = motionOn() && Array.from({ length: sparkCount }, (_, index) => spark(index));
  const layer = h('div', { class: 'lk-cheer', 'aria-hidden': 'true' }, h('b'), sparks);
  stageBox.append(layer);
  setTimeout(() => layer.remove(), sparksMs);
};
