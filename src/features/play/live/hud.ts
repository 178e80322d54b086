import { fetchMatchIcons } from '../../../items/pictures/match-icons.ts';
import { MatchHud } from '../../../match/hud/hud.ts';
import { matchedModeChip, modeChipText } from '../../../match/terms.ts';
import { matchLinkConfig } from '../../../net/match/config.ts';
import type { MatchLink } from '../../../net/match/link.ts';
import { type MatchMode, type Side, swapSide } from '../../../rules/match/seats.ts';
import { playSound } from '../../../sound/sounds.ts';
import { textCatalogue } from '../../../text/index.ts';
import type { MatchState } from './state.ts';

const ownLooks: readonly MatchMode[] = ['normal', 'league', 'friendly', 'cup', 'clash', 'knockout'];
const stickerPop = { volume: 0.55, gapMs: 250 };
const { timeUpQuietMs, emojiGapMs, hintMs, refusedHintMs } = matchLinkConfig;

/** The HUD of a live match: it reads the match's state, and sends the player's faces to the room. */
export class LiveHud extends MatchHud {
  private readonly conn: MatchLink;
  private readonly state: MatchState;
  private facesOffered = false;
  private faceSentAt = Number.NEGATIVE_INFINITY;
  private poppedAt = Number.NEGATIVE_INFINITY;
  /** The name of what the player has used in this kick. */
  private itemOn: string | null = null;

  constructor(conn: MatchLink, state: MatchState, onPause: () => void) {
    super({
      onPause,
      onTimeUp: () => this.clockRanOut(),
      onTurnOpen: role => role === 'keeper' && this.tellItemOn(),
    });
    this.conn = conn;
    this.state = state;
    void fetchMatchIcons();
  }

  /** Who plays, and for what: from the welcome, or from the seat until it is there. */
  setup() {
    const { welcome, args, me, them, mode = 'normal', fun, settings } = this.state;
    const { matched } = args;
    for (const one of ownLooks) this.el.classList.remove(`mode-${one}`);
    this.el.classList.add(`mode-${ownLooks.includes(mode) ? mode : 'normal'}`);
    this.el.dataset.mode = mode;
    this.setPlayers(me, them);
    this.setModeChip(welcome ? modeChipText(welcome) : matched ? matchedModeChip(matched) : null);
    this.setPrize((matched?.prize ?? 0) * Math.max(0, welcome?.stake || 1));
    this.setPing(this.conn.rtt);
    this.setTurbo(fun?.turbo === true);
    this.setSwipeSpeed(fun?.swipeSpeed === true);
    if (settings.emojiCount > 0) this.offerFaces(settings.emojiCount);
    this.showScore();
  }

  showScore() {
    const { you, score, marks, settings, kick, ended } = this.state;
    const side = (name: Side) => ({ score: score[name], marks: marks[name] });
    const shooting = kick && !kick.sync.result && !ended ? kick.sync.shooter : null;
    const other = swapSide(you);
    this.setScore(side(you), side(other), settings.kicksEach, shooting === you, shooting === other);
  }

  /** Once a kick, for a shot that the server takes. */
  tellTimeUp(late = false) {
    const { kick } = this.state;
    if (!kick || kick.timeUpTold) return;
    kick.timeUpTold = true;
    const words = late ? textCatalogue.matchFlow.lateShot : textCatalogue.online.timeUp;
    this.showHint(words, hintMs, { icon: 'clock', always: true });
  }

  refuse(text: string) {
    this.showHint(text, refusedHintMs, { always: true });
    this.shake();
    playSound('refuse');
  }

  setItemOn(name: string | null) {
    this.itemOn = name;
    this.tellItemOn();
  }

  override startTimer(msLeft: number, totalMs?: number) {
    super.startTimer(msLeft, totalMs);
    this.tellItemOn();
  }

  override setFlight(on: boolean) {
    if (on) this.itemOn = null;
    super.setFlight(on);
  }

  /** Again whenever the player may look for it: a refusal may have taken its place. */
  private tellItemOn() {
    if (!this.itemOn || this.flying) return;
    const keeps = this.turnRole === 'keeper';
    const look = { icon: keeps ? 'hand' : 'swipe', underTurn: keeps } as const;
    this.showHint(textCatalogue.matchHud.itemIsOn(this.itemOn), 0, look);
  }

  warnIdle(strikes: number, max: number) {
    this.showAfkWarn(textCatalogue.knockout.hud.afkWarn(strikes, max));
    playSound('refuse');
  }

  showSticker(id: number, mine: boolean, from?: string) {
    const now = performance.now();
    if (!this.showFace(id, mine, undefined, from) || mine || now - this.poppedAt < stickerPop.gapMs) return;
    this.poppedAt = now;
    playSound('stickerPop', { volume: stickerPop.volume });
  }

  split(on: boolean) {
    this.el.classList.toggle('live-split', on);
  }

  /** On a silent line nobody knows whether the server's clock ran on. */
  private clockRanOut() {
    if (this.conn.state === 'open' && this.conn.quietMs <= timeUpQuietMs) this.tellTimeUp();
  }

  private offerFaces(count: number) {
    if (this.facesOffered) return;
    this.facesOffered = true;
    this.enableFaces(count, id => {
      const now = performance.now();
      if (now - this.faceSentAt < emojiGapMs) return false;
      this.faceSentAt = now;
      this.conn.send('emoji', { id });
      this.showSticker(id, true);
      return true;
    });
  }
}
