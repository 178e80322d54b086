import type { LessonStep } from './hint-path.ts';

export type HudRole = 'none' | 'shoot' | 'keep' | 'fly';

/** What the match's HUD shows at this moment, as far as the lesson needs it. */
export type HudView = {
  role: HudRole;
  turnOpen: boolean;
  flying: boolean;
  split: boolean;
  over: boolean;
  /** A banner across the picture. */
  band: boolean;
  lesson: 'shoot' | 'keep' | null;
};

export type LessonView = {
  /** null hides the lesson. */
  step: LessonStep | null;
  /** What the card explains over a dimmed picture while the server waits for the player; null for nothing. */
  mode: 'shoot' | 'keep' | null;
  gotIt: boolean;
};

const hidden: LessonView = { step: null, mode: null, gotIt: false };

/** Follows a match and says what to teach: the first kick and the first save. */
export const createLesson = () => {
  const seen = { kick: 0, save: 0 };
  let lastRole: HudRole = 'none';
  let kickUnderWay = false;
  let gotIt = false;

  const lessonStep = (role: HudRole): LessonStep => {
    if (role === 'shoot' && seen.kick < 1) return 'kick';
    return role === 'keep' && seen.save < 1 ? 'save' : 'win';
  };

  return {
    /** Called when the player has read how to save, so that the Coach may shoot. */
    gotIt() {
      gotIt = true;
    },

    follow(hud: HudView): LessonView {
      const { role } = hud;
      const waitedForKick = lastRole === 'shoot' || lastRole === 'keep';
      // The HUD keeps the keeper's role while the ball flies, so a kick is counted as soon as its flight begins.
      if (!kickUnderWay && waitedForKick && (hud.flying || hud.band || hud.split)) {
        seen[lastRole === 'shoot' ? 'kick' : 'save'] += 1;
        kickUnderWay = true;
        gotIt = false;
      }
      // Every new round closes the turn before opening it again, so a closed turn means that the kick is over.
      if (kickUnderWay && !hud.turnOpen) kickUnderWay = false;

      const waits = hud.turnOpen && !hud.flying && !hud.band && !hud.split && !hud.over;
      if (kickUnderWay || !waits || (role !== 'shoot' && role !== 'keep')) {
        if (role !== 'fly') lastRole = 'none';
        return hidden;
      }
      lastRole = role;
      const explains = hud.lesson === role && !(role === 'keep' && gotIt);
      return { step: lessonStep(role), mode: explains ? role : null, gotIt };
    },
  };
};
