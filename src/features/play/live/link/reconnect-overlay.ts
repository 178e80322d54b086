/*
 * Draws the message about a lost connection and counts down the time that is left. Each call of
 * set reads the terms anew through about, builds the content for the given state and puts it in
 * place of the old one in a single lasting element. What has to outlive a redraw is kept in the
 * closure: the kind on show, the full length of the ring and how often the opponent has dropped.
 * Hiding the message keeps the count of drops.
 */
import './reconnect-overlay.css';
import { clamp } from '../../../../base/numbers.ts';
import { stripIsolates, textCatalogue } from '../../../../text/index.ts';
import { button, type Child, h, type IconName, icon, pill, raw, ring } from '../../../../ui/index.ts';

export type LateResult = { result: string; details: string[]; void: boolean };

/**
 * Only the states with secondsLeft run the countdown; set recognises them by that field. With a
 * null summary, tooLate is drawn without a result.
 */
export type OverlayState =
  | { kind: 'cut'; secondsLeft: number; comebacksLeft: number }
  | { kind: 'opponentWaiting'; secondsLeft: number }
  | { kind: 'tooLate'; summary: LateResult | null }
  | { kind: 'away' | 'back' | 'opponentAway' | 'opponentBack' | 'opponentGone' };

export type Terms = {
  opponent: string;
  /**
   * What happens to the match when somebody doesn't come back. null where that changes nothing, as after the last
   * kick, or where it can't be said.
   */
  absence: 'loses' | 'voids' | null;
  fee: boolean;
  comebacks: number;
  reconnectSeconds: number;
};

type Options = { onLeave(): void; onLobby(): void; about(): Terms };

const prose = (...text: Child[]) => h('p', { class: 'es-prose' }, text);

const note = (name: IconName, colour: string, text: string) =>
  h(
    'div',
    { class: 'live-reconnect-note', role: 'status' },
    h('span', { class: colour }, raw(icon(name))),
    text,
  );

const costPill = (tone: string, name: IconName, condition: string, cost: string) => {
  const element = pill(stripIsolates(condition), { icon: name, strong: stripIsolates(cost) });
  element.classList.add('live-reconnect-cost', tone);
  return element;
};

const box = (cls: string, role: string, lead: Child, title: string, ...body: Child[]) =>
  h(
    'div',
    { class: `ui-panel live-reconnect-box ${cls}`, role, 'aria-label': title },
    lead,
    h('div', { class: 'live-reconnect-body' }, h('h2', null, title), body),
  );

/** Says what has happened to the player's connection or the other's, and what it may cost. */
export const createReconnectOverlay = ({ onLeave, onLobby, about }: Options) => {
  const words = textCatalogue.reconnect101;
  const { online } = textCatalogue;
  const el = h('div', { class: 'live-reconnect', hidden: true });
  // One ring serves both boxes that count down. A redraw moves its element into the new box.
  const countdown = ring();
  let showing: OverlayState['kind'] | null = null;
  /** What a full ring stands for: the time there was when the player was first told. */
  let ringSeconds = 0;
  // Goes up when a wait begins, not when the same wait gets a new deadline, so two such messages
  // in a row count as one drop.
  let opponentDrops = 0;

  const ringWith = (unit: string) =>
    h('div', { class: 'live-reconnect-ring' }, countdown.el, h('small', null, unit));

  // The clamp keeps the number within the total: a fourth drop where three are allowed is still
  // given as 3 of 3.
  const pills = (comeback: number, total: number, cost: HTMLElement | null) =>
    h(
      'div',
      { class: 'live-reconnect-pills' },
      pill(words.comeback(clamp(comeback, 1, total), total), { icon: 'again' }),
      cost,
    );

  // The words about the refund need both a lost match and a fee; a void match or an absence of
  // null gets the plain ones.
  const leaveButton = ({ absence, fee }: Terms) =>
    button(absence === 'loses' && fee ? words.leaveNoRefund : words.leave, {
      icon: 'cross',
      size: 'small',
      onTap: onLeave,
    });

  // With three comebacks and two left, this is comeback 1 of 3.
  const cutBox = (comebacksLeft: number, terms: Terms) => {
    const { absence, comebacks, reconnectSeconds } = terms;
    // A null absence also lands on the void pair here, but then no cost pill is made below.
    const [tone, cost] = absence === 'loses' ? ['lose', words.youLose] : ['void', words.noResult];
    return box(
      'mine',
      'alertdialog',
      ringWith(words.seconds),
      words.gettingBack,
      prose(comebacksLeft > 0 ? words.youDropped : words.youDroppedLast),
      pills(
        comebacks - comebacksLeft,
        comebacks,
        absence && costPill(tone, 'clock', words.youNotBack(reconnectSeconds), cost),
      ),
      leaveButton(terms),
    );
  };

  const waitingCard = ({ opponent, absence, comebacks }: Terms) => {
    // It is the opponent who is away, so 'loses' is a win for the reader.
    const [tone, cost] = absence === 'loses' ? ['win', words.youWin] : ['void', words.noResultFees];
    return box(
      'theirs',
      'status',
      ringWith(words.s),
      opponent.trim() ? words.lostConnection(opponent) : online.opponentWaitingTitle,
      prose(words.theyWait),
      pills(opponentDrops, comebacks, absence && costPill(tone, 'cup', words.notBackInTime, cost)),
    );
  };

  const tooLateBox = (summary: LateResult | null) =>
    box(
      'end',
      'alertdialog',
      null,
      online.tooLateTitle,
      prose(summary?.void ? online.tooLateVoidText : online.tooLateText),
      summary && h('b', { class: 'live-reconnect-result' }, summary.result),
      summary?.details.map(line => h('p', { class: 'small soft es-prose' }, line)),
      button(online.toLobby, { kind: 'main', icon: 'home', onTap: onLobby }),
    );

  const contentOf = (state: OverlayState, terms: Terms): HTMLElement => {
    const name = terms.opponent.trim();
    switch (state.kind) {
      case 'cut':
        return cutBox(state.comebacksLeft, terms);
      case 'away': {
        const text = prose(words.youAway, h('br'), words.youAwayRule);
        return box('mine', 'alertdialog', null, words.gettingBack, text, leaveButton(terms));
      }
      case 'tooLate':
        return tooLateBox(state.summary);
      case 'opponentWaiting':
        return waitingCard(terms);
      case 'back':
        return note('check', 'green', words.youAreBack);
      case 'opponentAway':
        return note('signal', 'yellow', name ? words.isAway(name) : online.opponentAway);
      case 'opponentBack':
        return note('check', 'green', name ? words.isBack(name) : online.opponentBack);
      case 'opponentGone':
        return note('signal', 'magenta', name ? words.left(name) : online.opponentGone);
    }
  };

  return {
    el,
    get showing() {
      return showing;
    },
    set(state: OverlayState) {
      const isNew = state.kind !== showing;
      if (isNew && state.kind === 'opponentWaiting') opponentDrops += 1;
      countdown.stop();
      if ('secondsLeft' in state) {
        const { secondsLeft } = state;
        // A later message of the same kind keeps the full length: after 30 s and then 12 s, the
        // ring goes on from 12 of 30 instead of starting full again.
        if (isNew) ringSeconds = secondsLeft;
        countdown.start(performance.now() + secondsLeft * 1000, ringSeconds * 1000);
      }
      // Comes after the counting above, because the waiting card prints opponentDrops.
      el.replaceChildren(contentOf(state, about()));
      el.className = `live-reconnect ${state.kind}`;
      el.hidden = false;
      showing = state.kind;
    },
    hide() {
      countdown.stop();
      el.replaceChildren();
      el.hidden = true;
      // With null here, the next message counts as new even if it is of the same kind.
      showing = null;
    },
  };
};

export type ReconnectOverlay = ReturnType<typeof createReconnectOverlay>;
