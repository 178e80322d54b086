// What the tabs of the betting screen have in common.
import type { BetMatch } from '../../../rules/competitions/bets.ts';
import type { BoardScope } from '../../../rules/competitions/boards.ts';
import type { Wallet } from '../../../rules/money/money.ts';
import { translateName } from '../../../text/index.ts';
import { CASH, type Child, type IconName, priceTag, raw, spacer } from '../../../ui/index.ts';
import { bold, div, head, sign, small, span, type Tone, tappable, toneChip } from '../frame/parts.ts';

export type Payment = {
  key: string;
  cash: number;
  done: string;
  ask(requestId: string): Promise<{ wallet: Wallet }>;
};

export type BetDesk = {
  /** What the player has chosen. It lasts through redraws and changes of tab. */
  chosen: {
    book: string;
    option: number;
    stake: number;
    match: string;
    odds: number[];
    pool: number;
    scope: BoardScope;
  };
  /** True while a stepper is held down, because a redraw would take it from under the finger. */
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

/** An amount of money. Unlike a price, 0 isn't shown as "Free". */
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
