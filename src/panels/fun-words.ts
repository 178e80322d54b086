import { ownEntry } from '../base/own-entry.ts';
import { type FunRoom, type FunRoomCard, type FunRoomResult, wasLeft } from '../rules/match/fun.ts';
import { swapSide } from '../rules/match/seats.ts';
import { textCatalogue, translateName } from '../text/index.ts';
import type { IconName } from '../ui/icons.ts';

const variantIcons: Record<string, IconName> = {
  classic: 'ball',
  crossbar: 'target',
  chip: 'up',
  topCorners: 'star',
  curve: 'again',
  windy: 'swap',
  rugby: 'fire',
  giantKeeper: 'glove',
};

export const variantIcon = (variant: string): IconName => ownEntry(variantIcons, variant) ?? 'ball';

export const variantName = (variant: string): string =>
  ownEntry<{ name: string }>(textCatalogue.fun.variants, variant)?.name ?? variant;

export const cancelReasonText = (reason?: string | null): string =>
  ownEntry(textCatalogue.fun.cancelReason, reason) ?? textCatalogue.fun.status.cancelled;

export const funResultText = (result: FunRoomResult): string => {
  const { winner, score, homeNames, awayNames } = result;
  const { resultDraw, resultLeft, resultWin } = textCatalogue.fun;
  if (!winner) return resultDraw(score.home, score.away);
  const isLeft = wasLeft(result);
  const side = isLeft ? swapSide(winner) : winner;
  const names = side === 'home' ? homeNames : awayNames;
  const words = isLeft ? resultLeft : resultWin;
  return words(names?.length ? names.join(' & ') : side, score[side], score[swapSide(side)]);
};

export const funCardResultText = ({ result }: Pick<FunRoomCard, 'result'>): string =>
  result ? funResultText(result) : textCatalogue.fun.status.finished;

export const funStartBlockedText = ({ startBlockedReason }: Pick<FunRoom, 'startBlockedReason'>): string =>
  ownEntry(textCatalogue.fun.room.blocked, startBlockedReason) ?? '';

export const funStadiumName = (model?: string | null): string => {
  const { randomStadium, stadiumLooks } = textCatalogue.fun;
  if (!model || model === 'random') return randomStadium;
  const id = model.toLowerCase();
  return ownEntry(stadiumLooks, id) ?? translateName(id.charAt(0).toUpperCase() + id.slice(1));
};
