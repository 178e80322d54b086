import type { MatchInputs } from '../../../../rules/match/messages.ts';
import type { RematchState } from '../../../../rules/match/results.ts';
import type { Side } from '../../../../rules/match/seats.ts';
import { playSound } from '../../../../sound/sounds.ts';
import { textCatalogue } from '../../../../text/index.ts';
import { button, clockWords, h } from '../../../../ui/index.ts';
import { type RematchPhase, rematchPhase, stepsBack } from './rematch-phase.ts';

export type RematchTerms = {
  send(wish: MatchInputs['rematch']): void;
  serverNow(): number;
};

type Parts = RematchTerms & {
  you: Side;
  lost: boolean;
  opponent: string;
  /** Puts the button and what the other player says in their places. */
  show(button: HTMLElement, bubble: HTMLElement | null): void;
};

const tickMs = 500;

const endedWords = ({ ended, byThem }: RematchPhase, name: string): string => {
  const words = textCatalogue.result101.ended;
  if (ended === 'declined') return byThem === false ? words.declinedYou : words.declined(name);
  if (ended === 'noGold') return byThem === false ? words.noGoldYou : words.noGold(name);
  if (ended === 'left') return words.left(name);
  return ended === 'failed' ? words.failed : words.timeUp;
};

/** The button that asks for another match, with its price and the time that is left for it. */
export const rematchButton = ({ send, serverNow, you, lost, opponent, show }: Parts) => {
  const words = textCatalogue.result101;
  let shown: RematchPhase | null = null;
  let ticking: ReturnType<typeof setInterval> | undefined;

  const labelOf = (now: RematchPhase) => {
    if (now.phase === 'waiting') return words.waiting(opponent);
    if (now.phase === 'starting') return words.starting;
    if (now.phase === 'ended') return endedWords(now, opponent);
    return lost ? words.revenge : words.rematch;
  };

  const draw = (now: RematchPhase) => {
    const { phase, until, fee, ticket, onlyEntryBack, revenge } = now;
    const offered = phase === 'open' || phase === 'asked';
    const element = button(labelOf(now), {
      icon: 'again',
      sub: offered && onlyEntryBack ? words.onlyEntryBack : undefined,
      kind: lost ? 'buy' : 'main',
      price: offered && fee > 0 ? { gold: fee } : undefined,
      onTap() {
        playSound('coin');
        send(lost ? { revenge: true } : {});
        draw({ ...now, phase: phase === 'open' ? 'waiting' : 'starting' });
      },
    });
    element.classList.add('cr-main', `cr-${phase}`);
    element.disabled = !offered;
    if (offered && ticket)
      element.append(h('span', { class: 'kit-price box' }, textCatalogue.stadiums101.ticketsChip(1)));
    const asks = revenge ? words.askedRevenge : words.asked;
    shown = now;
    show(
      element,
      phase === 'asked' ? h('div', { class: 'cr-bubble', role: 'status' }, asks(opponent)) : null,
    );

    clearInterval(ticking);
    if (!until || !(offered || phase === 'waiting')) return;
    const time = element.appendChild(h('span', { class: 'cr-time' }));
    const tick = () => {
      const left = until - serverNow();
      if (left > 0) time.textContent = clockWords(left);
      else draw({ ...now, phase: 'ended', ended: 'timeUp' });
    };
    ticking = setInterval(tick, tickMs);
    tick();
  };

  return {
    take(state: RematchState) {
      const next = rematchPhase(state, you);
      if (!shown || !stepsBack(shown.phase, next.phase)) draw(next);
    },
    /** Without a connection nobody hears of the player's wish, and the other player has been told that they left. */
    connectionLost() {
      if (shown && shown.phase !== 'ended') draw({ ...shown, phase: 'ended', ended: 'failed' });
    },
    destroy: () => clearInterval(ticking),
  };
};
