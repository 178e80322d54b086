import type { FunRoom, FunRoomCard, FunRoomResult } from '../rules/fun.ts';
import { currentLanguage, isolateRtlLines, textCatalogue, translateName } from '../text/index.ts';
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

const stadiumNames: Record<string, { en: string; fa: string }> = {
  classic: { en: 'Classic', fa: 'کلاسیک' },
  night: { en: 'Night', fa: 'شب' },
  day: { en: 'Day', fa: 'روز' },
  arena: { en: 'Arena', fa: 'آرنا' },
  toparena: { en: 'Top Arena', fa: 'آرنای برتر' },
  candyland: { en: 'Candy Land', fa: 'سرزمین آب‌نبات' },
  bigfinal: { en: 'Big Final', fa: 'فینال بزرگ' },
  fairytale: { en: 'Fairytale', fa: 'افسانه‌ای' },
  scrapyard: { en: 'Scrapyard', fa: 'قراضه‌خانه' },
  pirate: { en: 'Pirate', fa: 'دزدان دریایی' },
  christmas: { en: 'Christmas', fa: 'کریسمس' },
};

const own = <Value>(table: Record<string, Value>, key: string | null | undefined): Value | undefined =>
  key && Object.hasOwn(table, key) ? table[key] : undefined;

export const variantIcon = (variant: string): IconName => own(variantIcons, variant) ?? 'ball';

export const variantName = (variant: string): string =>
  own<{ name: string }>(textCatalogue.fun.variants, variant)?.name ?? variant;

export const cancelReasonText = (reason?: string | null): string =>
  own<string>(textCatalogue.fun.cancelReason, reason) ?? textCatalogue.fun.status.cancelled;

export const funResultText = ({ winner, score, homeNames, awayNames }: FunRoomResult): string => {
  const { resultDraw, resultWin } = textCatalogue.fun;
  if (!winner) return resultDraw(score.home, score.away);
  const names = winner === 'home' ? homeNames : awayNames;
  return resultWin(names?.length ? names.join(' & ') : winner, score.home, score.away);
};

export const funCardResultText = ({ result }: Pick<FunRoomCard, 'result'>): string =>
  result ? funResultText(result) : textCatalogue.fun.status.finished;

export const funStartBlockedText = ({ startBlockedReason }: Pick<FunRoom, 'startBlockedReason'>): string =>
  own<string>(textCatalogue.fun.room.blocked, startBlockedReason) ?? '';

export const funStadiumName = (model?: string | null): string => {
  if (!model || model === 'random') return textCatalogue.fun.randomStadium;
  const id = model.toLowerCase();
  const known = own(stadiumNames, id);
  if (known && currentLanguage() === 'fa') return isolateRtlLines(known.fa);
  return translateName(known?.en ?? id.charAt(0).toUpperCase() + id.slice(1));
};
