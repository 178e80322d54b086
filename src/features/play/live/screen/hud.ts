import { fetchMatchIcons } from '../../../../items/pictures/match-icons.ts';
import { type HintOptions, MatchHud } from '../../../../match/hud/hud.ts';
import { matchedModeChip, modeChipText } from '../../../../match/terms.ts';
import { matchLinkConfig } from '../../../../net/match/config.ts';
import type { MatchLink } from '../../../../net/match/link.ts';
import { nameInMatch } from '../../../../panels/person-name.ts';
import type { MatchMode } from '../../../../rules/match/seats.ts';
import { playSound } from '../../../../sound/sounds.ts';
import { textCatalogue } from '../../../../text/index.ts';
import type { MatchState } from '../state.ts';
import { hudStateOf } from './hud-state.ts';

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
  /** The name of the item that the player has used in this kick. */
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

  /** Shows who plays, and for what. Until the welcome is there, the seat tells. */
  setup() {
    const { welcome, args, me, them, mode = 'normal', fun, settings } = this.state;
    const { matched } = args;
    for (const one of ownLooks) this.el.classList.remove(`mode-${one}`);
    this.el.classList.add(`mode-${ownLooks.includes(mode) ? mode : 'normal'}`);
    this.el.dataset.mode = mode;
    this.draw({
      me,
      them: { ...them, name: nameInMatch(them) },
      mode: welcome ? modeChipText(welcome) : matched ? matchedModeChip(matched) : null,
      prize: (welcome?.prize ?? matched?.prize ?? 0) * (welcome?.stake ?? 1),
      ping: this.conn.rtt,
      turbo: fun?.turbo === true,
      swipeSpeed: fun?.swipeSpeed === true,
    });
    if (settings.emojiCount > 0) this.offerFaces(settings.emojiCount);
  }

  /** Shows the match as it stands. Called on every frame, and before a hint is shown. */
  update() {
    const { clock } = this.shown;
    this.draw(hudStateOf(this.state));
    if (this.shown.flying) this.itemOn = null;
    else if (this.shown.clock && this.shown.clock !== clock) this.tellItemOn();
  }

  override showHint(...hint: Parameters<MatchHud['showHint']>) {
    this.update();
    super.showHint(...hint);
  }

  /** Tells the player, once a kick, that their time is up or that they shot too late. */
  tellTimeUp(late = false) {
    if (!this.state.kick?.once('timeUp')) return;
    const words = late ? textCatalogue.matchFlow.lateShot : textCatalogue.online.timeUp;
    this.showHint(words, hintMs, { icon: 'clock', always: true });
  }

  refuse(text: string, icon?: HintOptions['icon']) {
    this.showHint(text, refusedHintMs, { icon, always: true });
    this.shake();
    playSound('refuse');
  }

  setItemOn(name: string | null) {
    this.itemOn = name;
    this.tellItemOn();
  }

  /**
   * Shows which item is on. It is repeated when the player may look for it, since another hint may have taken its
   * place.
   */
  private tellItemOn() {
    const { flying, turn } = this.shown;
    if (!this.itemOn || flying) return;
    const keeps = turn?.role === 'keeper';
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

  /** Says that time is up, unless the connection is silent: then it isn't known whether the server's clock ran on. */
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
