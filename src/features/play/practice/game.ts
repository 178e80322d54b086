import { MatchHud } from '../../../match/hud/hud.ts';
import {
  newShootout,
  recordKick,
  regulationDone,
  roundNumber,
  type Shootout,
  sideMarks,
  sidePoints,
  sideToKick,
} from '../../../rules/shootout.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Verdict } from '../../../sim/index.ts';
import { playSound } from '../../../sound/sounds.ts';
import { textCatalogue } from '../../../text/index.ts';
import { KickReview } from './kick-review.ts';
import { dressStage } from './kits.ts';
import { createPointerBubbles } from './pointer-bubbles.ts';
import { robotPreset } from './robots.ts';
import type { KickInfo, PracticeMatch } from './stage.ts';

const shotClockMs = 10_000;
const robotWhistleMs = 650;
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
  private readonly stage: PracticeMatch;
  private readonly hud: MatchHud;
  private readonly review: KickReview;
  private readonly pointers: ReturnType<typeof createPointerBubbles>;
  private readonly robotName: string;
  private readonly onEnd: (end: PracticeEnd) => void;
  private robotTimer: ReturnType<typeof setTimeout> | undefined;
  private stopped = false;
  private whistleDue = false;
  private clockStarted = false;
  private lastRound = 0;
  private hasDived = false;

  constructor(
    game: AppContext,
    host: HTMLElement,
    { onPause, onEnd }: { onPause: () => void; onEnd: (end: PracticeEnd) => void },
  ) {
    this.game = game;
    this.onEnd = onEnd;
    this.stage = game.play as PracticeMatch;
    const preset = robotPreset(game.prefs.difficulty);
    this.robotName = robotNameOf(preset.id);
    this.hud = new MatchHud({ onPause, onTimeUp: () => this.timeUp() });
    this.hud.setOffline(true);
    this.hud.setPlayers(
      { name: textCatalogue.lobby.you, nation: game.session.me?.nation ?? null },
      { name: this.robotName, nation: null },
    );
    this.hud.setModeChip(textCatalogue.practice.title);
    host.append(this.hud.el);
    this.review = new KickReview(this.stage, host, ({ check, yours }) => {
      this.drawScore(recordKick(this.shootout, check.isGoal), false);
      this.hud.showVarOutcome(check.isGoal, yours === check.isGoal);
    });
    this.pointers = createPointerBubbles(game, host, () => {});
  }

  get over() {
    return this.shootout.over;
  }
  private get yourKick() {
    return sideToKick(this.shootout) === 'home';
  }

  start() {
    const { stage, hud } = this;
    dressStage(stage);
    stage.events = {
      badSwipe: () => {
        hud.showHint(textCatalogue.matchHud.swipeShoot);
        hud.shake();
      },
      badDive: () => {
        this.explainDive();
        hud.shake();
      },
      dived: () => {
        this.hasDived = true;
        hud.hideHint();
      },
      kicked: () => this.kicked(),
      outcome: (outcome, info) => this.outcome(outcome, info),
      done: outcome => this.done(outcome),
    };
    this.game.show('match');
    stage.active = true;
    this.nextKick();
  }

  /** After every drawn frame. */
  frame(dt: number) {
    if (!this.stage.active) return;
    if (this.review.isRunning) {
      this.review.step(dt);
      return;
    }
    if (!this.stage.waitingForYou) return;
    this.hud.showRoundBanner(null);
    if (this.clockStarted || this.pointers.open) return;
    this.clockStarted = true;
    this.blowWhistle();
    this.hud.startTimer(shotClockMs);
  }

  /** Whoever comes back to a kick has all his time again. */
  restartClock() {
    this.clockStarted = false;
    this.hud.stopTimer();
  }

  /** The pitch stands still while the player is asked something. */
  pause(on: boolean) {
    if (this.stopped) return;
    this.stage.active = !on;
    if (!on) this.stage.resize(); // It doesn't follow the window while it stands still.
    this.restartClock();
  }

  /** The match ends here, whatever the score. */
  stop() {
    if (this.stopped) return;
    this.stopped = true;
    this.review.end();
    clearTimeout(this.robotTimer);
    this.stage.stop();
  }

  destroy() {
    this.stop();
    this.pointers.dismiss();
    this.review.destroy();
    this.hud.destroy();
  }

  private nextKick() {
    const { hud, shootout, stage } = this;
    this.review.end();
    clearTimeout(this.robotTimer);
    hud.setFlight(false);
    this.drawScore(shootout, true);
    if (this.over) return;

    hud.clearOutcome();
    const round = roundNumber(shootout);
    const suddenDeath = regulationDone(shootout);
    hud.setTurn(this.yourKick ? 'shooter' : 'keeper', round, suddenDeath);
    if (suddenDeath || round !== this.lastRound) {
      this.lastRound = round;
      hud.showRoundBanner(suddenDeath ? textCatalogue.hud.suddenDeath : textCatalogue.hud.round(round));
    } else {
      hud.showRoundBanner(null);
    }

    this.whistleDue = true;
    this.clockStarted = false;
    stage.begin(this.yourKick ? 'you' : 'robot', this.game.prefs.difficulty);
    hud.hideHint();
    if (this.yourKick) return;
    this.explainDive();
    this.robotTimer = setTimeout(() => {
      if (this.over || this.stopped || this.yourKick) return;
      hud.showRoundBanner(null);
      this.blowWhistle();
    }, robotWhistleMs);
  }

  private kicked() {
    this.pointers.dismiss();
    clearTimeout(this.robotTimer);
    this.hud.showRoundBanner(null);
    this.hud.setFlight(true);
    if (!this.yourKick) this.explainDive();
  }

  /** Stays until the ball is there: the run-up alone is too short to read it. */
  private explainDive() {
    if (!this.hasDived) this.hud.showHint(textCatalogue.matchHud.swipeKeep, 0, { always: true });
  }

  private outcome(outcome: Verdict, { varCheck, replay, ownGoal, keeperPinballOut }: KickInfo) {
    const { hud, yourKick } = this;
    const goal = outcome === 'goal';
    hud.showRoundBanner(null);
    hud.stopTimer();
    hud.hideHint();
    if (varCheck) {
      hud.setFlight(true);
      hud.clearOutcome();
      this.review.start(varCheck, replay, yourKick);
      return;
    }
    this.drawScore(recordKick(this.shootout, goal), false);
    hud.showOutcome(outcome, yourKick === goal);
    // Nobody is there to cheer.
    if (yourKick ? goal : outcome === 'saved') playSound('varGoal', { volume: 0.6 });
    if (ownGoal) hud.showOwnGoal();
    else if (keeperPinballOut) hud.showKeeperPinballOut();
  }

  private done(outcome: Verdict) {
    this.shootout = recordKick(this.shootout, outcome === 'goal');
    if (this.over) this.finish();
    else this.nextKick();
  }

  private finish() {
    playSound('whistle');
    this.drawScore(this.shootout, false);
    this.hud.endMatch();
    this.stop();
    const { winner } = this.shootout;
    if (winner) playSound(winner === 'home' ? 'winSting' : 'loseSting');
    this.onEnd({ shootout: this.shootout, robotName: this.robotName });
  }

  private timeUp() {
    this.stage.autoShoot(); // Every kick takes the hint away.
    this.hud.showHint(textCatalogue.hud.timeUp, timeUpHintMs, { icon: 'clock', always: true });
  }

  private blowWhistle() {
    if (!this.whistleDue) return;
    this.whistleDue = false;
    playSound('whistle');
  }

  private drawScore(shootout: Shootout, withTurn: boolean) {
    const side = (name: 'home' | 'away') => ({
      score: sidePoints(shootout, name),
      marks: sideMarks(shootout, name),
    });
    const next = withTurn ? sideToKick(shootout) : null;
    this.hud.setScore(
      side('home'),
      side('away'),
      shootout.config.kicksEach,
      next === 'home',
      next === 'away',
    );
  }
}
