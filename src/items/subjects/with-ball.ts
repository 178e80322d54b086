import { clipWithBall, FeetBall, feetBallItem, isIdleClip } from '../figure/feet-ball.ts';
import type { FigureSubject } from './figure.ts';

const poseFadeSeconds = 0.2;

/** The clip that a figure plays while it rests. */
export const idleClipFor = ({ ball }: { ball: FeetBall }) => clipWithBall('idle', ball.underFoot);

/** The same figure with the ball of its outfit at its feet, and a foot on it while it rests. */
export const attachFeetBall = (subject: FigureSubject, outfit: readonly string[] = []) => {
  const { figure, wear, update, dispose } = subject;
  const pose = () => {
    if (!isIdleClip(figure.playing)) return;
    const clip = idleClipFor({ ball });
    if (clip !== figure.playing) figure.play(clip, true, poseFadeSeconds);
    ball.place(clip);
  };
  const ball: FeetBall = new FeetBall(subject.object, { releaseOnClose: true, onChange: pose });
  ball.set(feetBallItem(outfit, true));
  return Object.assign(subject, {
    ball,
    wear(ids: readonly string[]) {
      ball.set(feetBallItem(ids, true));
      return wear(ids);
    },
    update(dt: number) {
      update(dt);
      ball.update(dt);
      pose();
    },
    dispose() {
      ball.dispose();
      dispose();
    },
  });
};
