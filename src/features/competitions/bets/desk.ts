// What the tabs of the betting screen have in common.
import type { BetMatch } from '../../../rules/bets.ts';
import type { BoardScope } from '../../../rules/boards.ts';
import type { Wallet } from '../../../rules/money.ts';
import { translateName } from '../../../text/index.ts';
import { CASH, type Child, type IconName, priceTag, raw } from '../../../ui/index.ts';
import { bold, div, head, sign, small, spacer, span, type Tone, tappable, toneChip } from '../kit/parts.ts';

export type Payment = {
  key: string;
  cash: number;
  done: string;
  ask(requestId: string): Promise<{ wallet: Wallet }>;
};

export type BetDesk = {
  /** It outlasts redraws and changes of tab. */
  chosen: {
    book: string;
    option: number;
    stake: number;
    match: string;
    odds: number[];
    pool: number;
    scope: BoardScope;
  };
  /** A stepper is held down: a redraw would take it from under the finger. */
  holding: boolean;
  help: HTMLElement;
  redraw(): void;
  pay(payment: Payment, button: HTMLElement): void;
};

type HeadSpec = { mark: IconName; tone: Tone; line?: string; end?: Child };

export const tabHead = ({ help }: BetDesk, title: string, { mark, tone, line, end }: HeadSpec) => {
  const row = head([title, line && small(line)], spacer(), end, help);
  row.prepend(span(`tr-mark ${tone}`, sign(mark)));
  return row;
};

/** Unlike a price, an amount of 0 isn't "Free". */
export const cashAmount = (cash: number) =>
  cash > 0 ? priceTag({ cash }) : span('kit-price', raw(CASH), bold(0));

export const competitionChip = ({ comp }: BetMatch) => comp && toneChip('dim', translateName(comp));

export const matchCard = (cls: string, match: BetMatch, badges: Child, time: string, onTap: () => void) =>
  tappable(
    { class: `tr-choice bt-card ${cls}` },
    onTap,
    div('tr-chips', badges),
    bold(translateName(match.home)),
    bold(translateName(match.away)),
    span('bt-time', sign('clock'), time),
  );
