import { MatchHud } from '../../../match/hud/hud.ts';
import {
  clockFor,
  type HudClock,
  type HudScore,
  type HudTurn,
  type OutcomeWord,
} from '../../../match/hud/state.ts';
import type { KickInfo } from '../../../match/practice/events.ts';
import type { PracticeMatch } from '../../../match/practice/practice-match.ts';
import { robotPreset } from '../../../match/practice/robots.ts';
import {
  newShootout,
  recordKick,
  regulationDone,
  roundNumber,
  type Shootout,
  sideMarks,
  sidePoints,
  sideToKick,
} from '../../../rules/match/shootout.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { KickOutcome } from '../../../sim/index.ts';
import { playSound } from '../../../sound/sounds.ts';
import { textCatalogue } from '../../../text/index.ts';
import { createPointerBubbles } from './pointer-bubbles.ts';

const shotClockMs = 10_000;
const robotWhistleSeconds = 0.65;
const timeUpHintMs = 1800;

export type PracticeEnd = { shootout: Shootout; robotName: string };

export const robotNameOf = (difficulty: string): string => {
  const names: Record<string, string> = textCatalogue.practice.names;
  return names[robotPreset(difficulty).id] ?? textCatalogue.pairing.robotName;
};

/** One match against a robot, from the first whistle to the last: asks for the kicks and keeps the score. */
export class PracticeGame {
  shootout = newShootout();
  private readonly game: AppContext;
  private readonly match: PracticeMatch;
  private readonly hud: MatchHud;
  private readonly host: HTMLElement;
  private readonly pointers: ReturnType<typeof createPointerBubbles>;
  private readonly robotName: string;
  private readonly onEnd: (end: PracticeEnd) => void;
  private readonly pauses = new Set<'asked' | 'looksAway'>();
  private robotWhistleIn: number | null = null;
  private stopped = false;
  private stopListening = () => {};
  private whistleDue = false;
  /** The shot clock: how much time is left while it stands still, or the clock that runs. */
  private clock: { leftMs: number } | HudClock = { leftMs: shotClockMs };
  private lastRound = 0;
  private turn: HudTurn | null = null;

  constructor(
    game: AppContext,
    host: HTMLElement,
    { onPause, onEnd }: { onPause: () => void; onEnd: (end: PracticeEnd) => void },
  ) {
    this.game = game;
    this.host = host;
    this.onEnd = onEnd;
    this.match = game.practice;
    const preset = robotPreset(game.prefs.difficulty);
    this.robotName = robotNameOf(preset.id);
    this.hud = new MatchHud({ onPause, onTimeUp: () => this.timeUp() });
    this.hud.draw({
      offline: true,
      me: { name: textCatalogue.lobby.you, nation: game.session.me?.nation },
      them: { name: this.robotName },
      mode: textCatalogue.practice.title,
    });
    host.append(this.hud.el);
    this.pointers = createPointerBubbles(game, host);
  }

  get over() {
    return this.shootout.over;
  }
  private get yourKick() {
    return sideToKick(this.shootout) === 'home';
  }

  start() {
    const { match, hud } = this;
    match.events = {
      dived: () => hud.hideHint(),
      kicked: () => this.kicked(),
      outcome: (outcome, info) => this.outcome(outcome, info),
      done: outcome => this.done(outcome),
    };
    this.game.show('match');
    match.takePitch();
    this.stopListening = match.onLeave(() => this.stop());
    this.nextKick();
  }

  frame(dt: number) {
    this.match.update(dt, performance.now());
    if (!this.match.active) return;
    this.whistleForRobot(dt);
    if (!this.match.waitingForYou) return;
    this.openTurn();
    if ('endsAt' in this.clock || this.pointers.open) return;
    this.blowWhistle();
    this.clock = clockFor(this.clock.leftMs, shotClockMs);
    this.hud.draw({ clock: this.clock });
  }

  /** Stops the pitch and the shot clock while the player is asked something or can't see them. */
  pause(why: 'asked' | 'looksAway', on: boolean) {
    if (on) this.pauses.add(why);
    else this.pauses.delete(why);
    const playing = this.pauses.size === 0;
    if (this.stopped || playing === this.match.active) return;
    this.match.active = playing;
    if (playing) return;
    if ('endsAt' in this.clock) this.clock = { leftMs: Math.max(0, this.clock.endsAt - performance.now()) };
    this.hud.draw({ clock: null });
  }

  /** Ends the match here, whatever the score. */
  stop() {
    if (this.stopped) return;
    this.stopped = true;
    this.match.stop();
  }

  destroy() {
    this.stop();
    this.match.leavePitch();
    this.stopListening();
    this.pointers.dismiss();
    this.hud.destroy();
  }

  private nextKick() {
    const { hud, shootout, match } = this;
    const round = roundNumber(shootout);
    const suddenDeath = regulationDone(shootout);
    const announced = suddenDeath || round !== this.lastRound;
    const words = suddenDeath ? textCatalogue.hud.suddenDeath : textCatalogue.hud.round(round);
    this.lastRound = round;
    this.turn = { role: this.yourKick ? 'shooter' : 'keeper', round, suddenDeath, open: !announced };
    hud.draw({
      flying: false,
      outcome: null,
      clock: null,
      score: this.scoreOf(shootout, true),
      turn: this.turn,
      banner: announced ? words : null,
    });

    this.whistleDue = true;
    this.clock = { leftMs: shotClockMs };
    match.begin(this.yourKick ? 'you' : 'robot', this.game.prefs.difficulty);
    hud.hideHint();
    this.robotWhistleIn = this.yourKick ? null : robotWhistleSeconds;
  }

  private openTurn() {
    if (this.turn && !this.turn.open) this.turn = { ...this.turn, open: true };
    this.hud.draw({ turn: this.turn, banner: null });
  }

  private whistleForRobot(dt: number) {
    if (this.robotWhistleIn === null) return;
    this.robotWhistleIn -= dt;
    if (this.robotWhistleIn > 0) return;
    this.robotWhistleIn = null;
    this.openTurn();
    this.blowWhistle();
  }

  private kicked() {
    this.pointers.dismiss();
    this.robotWhistleIn = null;
    this.openTurn();
    this.hud.draw({ flying: true });
  }

  private outcome(outcome: KickOutcome, { varCheck, replay, ownGoal, keeperPinballOut }: KickInfo) {
    const { hud, yourKick } = this;
    hud.hideHint();
    const tell = (word: OutcomeWord, goal: boolean) =>
      hud.draw({
        score: this.scoreOf(recordKick(this.shootout, goal), false),
        outcome: { word, good: yourKick === goal },
      });
    if (varCheck) {
      const onOver = () => tell(varCheck.isGoal ? 'varGoal' : 'varNoGoal', varCheck.isGoal);
      this.match.review.start({ check: varCheck, replay, host: this.host, onOver });
      return;
    }
    const special = (ownGoal && 'ownGoal') || (keeperPinballOut && 'keeperPinballOut');
    tell(special || outcome, outcome === 'goal');
  }

  private done(outcome: KickOutcome) {
    this.shootout = recordKick(this.shootout, outcome === 'goal');
    if (this.over) this.finish();
    // Not within this frame, which would still show both players in each other's clothes.
    else queueMicrotask(() => this.stopped || this.nextKick());
  }

  private finish() {
    playSound('whistle');
    this.hud.draw({ over: true, score: this.scoreOf(this.shootout, false) });
    this.stopped = true;
    this.match.finish(
      ({ home: 'won', away: 'lost', draw: 'drawn' } as const)[this.shootout.winner ?? 'draw'],
    );
    this.onEnd({ shootout: this.shootout, robotName: this.robotName });
  }

  private timeUp() {
    this.match.autoShoot(); // This comes before the hint, because every kick hides it.
    this.hud.showHint(textCatalogue.hud.timeUp, timeUpHintMs, { icon: 'clock', always: true });
  }

  private blowWhistle() {
    if (!this.whistleDue) return;
    this.whistleDue = false;
    playSound('whistle');
  }

  private scoreOf(shootout: Shootout, withTurn: boolean): HudScore {
    const side = (name: 'home' | 'away') => ({
      score: sidePoints(shootout, name),
      marks: sideMarks(shootout, name),
    });
    const next = withTurn ? sideToKick(shootout) : null;
    return {
      mine: side('home'),
      theirs: side('away'),
      kicksEach: shootout.config.kicksEach,
      next: next && (next === 'home' ? 'mine' : 'theirs'),
    };
  }
}
