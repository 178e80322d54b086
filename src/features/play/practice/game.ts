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
import type { KickInfo } from './events.ts';
import { createPointerBubbles } from './pointer-bubbles.ts';
import { robotPreset } from './robots.ts';
import type { PracticeMatch } from './stage.ts';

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
  private readonly stage: PracticeMatch;
  private readonly hud: MatchHud;
  private readonly host: HTMLElement;
  private readonly pointers: ReturnType<typeof createPointerBubbles>;
  private readonly robotName: string;
  private readonly onEnd: (end: PracticeEnd) => void;
  private readonly pauses = new Set<'asked' | 'looksAway'>();
  private robotWhistleIn: number | null = null;
  private stopped = false;
  private whistleDue = false;
  /** What the shot clock starts with; null while it runs. */
  private clockLeftMs: number | null = shotClockMs;
  private lastRound = 0;

  constructor(
    game: AppContext,
    host: HTMLElement,
    { onPause, onEnd }: { onPause: () => void; onEnd: (end: PracticeEnd) => void },
  ) {
    this.game = game;
    this.host = host;
    this.onEnd = onEnd;
    this.stage = game.play;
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
    this.pointers = createPointerBubbles(game, host);
  }

  get over() {
    return this.shootout.over;
  }
  private get yourKick() {
    return sideToKick(this.shootout) === 'home';
  }

  start() {
    const { stage, hud } = this;
    stage.events = {
      dived: () => hud.hideHint(),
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
    this.whistleForRobot(dt);
    if (!this.stage.waitingForYou) return;
    this.hud.showRoundBanner(null);
    if (this.clockLeftMs === null || this.pointers.open) return;
    const leftMs = this.clockLeftMs;
    this.clockLeftMs = null;
    this.blowWhistle();
    this.hud.startTimer(leftMs, shotClockMs);
  }

  /** Pitch and shot clock stand still while the player is asked something or can't see them. */
  pause(why: 'asked' | 'looksAway', on: boolean) {
    if (on) this.pauses.add(why);
    else this.pauses.delete(why);
    const playing = this.pauses.size === 0;
    if (this.stopped || playing === this.stage.active) return;
    this.stage.active = playing;
    if (playing) return;
    this.clockLeftMs ??= this.hud.timerLeftMs;
    this.hud.stopTimer();
  }

  /** The match ends here, whatever the score. */
  stop() {
    if (this.stopped) return;
    this.stopped = true;
    this.stage.stop();
  }

  destroy() {
    this.stop();
    this.pointers.dismiss();
    this.hud.destroy();
  }

  private nextKick() {
    const { hud, shootout, stage } = this;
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
    this.clockLeftMs = shotClockMs;
    stage.begin(this.yourKick ? 'you' : 'robot', this.game.prefs.difficulty);
    hud.hideHint();
    this.robotWhistleIn = this.yourKick ? null : robotWhistleSeconds;
  }

  private whistleForRobot(dt: number) {
    if (this.robotWhistleIn === null) return;
    this.robotWhistleIn -= dt;
    if (this.robotWhistleIn > 0) return;
    this.robotWhistleIn = null;
    this.hud.showRoundBanner(null);
    this.blowWhistle();
  }

  private kicked() {
    this.pointers.dismiss();
    this.robotWhistleIn = null;
    this.hud.showRoundBanner(null);
    this.hud.setFlight(true);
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
      const onOver = () => {
        this.drawScore(recordKick(this.shootout, varCheck.isGoal), false);
        hud.showVarOutcome(varCheck.isGoal, yourKick === varCheck.isGoal);
      };
      this.stage.review.start({ check: varCheck, replay, host: this.host, onOver });
      return;
    }
    this.drawScore(recordKick(this.shootout, goal), false);
    hud.showOutcome(outcome, yourKick === goal);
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
