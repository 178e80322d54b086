// The season pass in words and pictures.

import { ownEntry } from '../../base/own-entry.ts';
import type { PassReward, PassTask, PassView } from '../../rules/progress/pass.ts';
import {
  currentLanguage,
  isolateRtlLines,
  stripIsolates,
  textCatalogue,
  translateName,
} from '../../text/index.ts';
import type { IconName } from '../../ui/icons.ts';
import { groups } from '../../ui/values/numbers.ts';
import { currencyPicture } from '../boards/prize-tiles.ts';
import type { PictureSpec } from '../picture.ts';
import { boxArt, prizePicture } from '../rewards/pictures.ts';

/** The picture of a reward. For a badge the caller has to add the season's theme. */
export const passRewardIcon = (reward: PassReward): PictureSpec | { badge: true } => {
  if (reward.kind === 'currency') return currencyPicture(reward.currency);
  if (reward.kind === 'box') return boxArt(reward.colour);
  // A badge has no picture of its own here, as its image depends on the theme. What is left after
  // the other kinds is an item.
  return reward.kind === 'badge' ? { badge: true } : prizePicture(reward.item);
};

const taskIcons: Record<string, IconName> = {
  goals: 'ball',
  saves: 'glove',
  saveRun: 'glove',
  plays: 'play',
  wins: 'medal',
  seasonMedals: 'medal',
  redWins: 'fire',
  redRun: 'fire',
  shutouts: 'shield',
  leagueWins: 'shield',
  teamPlays: 'shield',
  suddenWins: 'clock',
  itemHits: 'bolt',
  seasonFans: 'friends',
  beatHigher: 'up',
  cupPlays: 'cup',
  cupWins: 'cup',
  legendPlays: 'tv',
  legendWins: 'tv',
  bossWins: 'crown',
};

/**
 * A metric without an entry gets the target, so a new kind of task still has an icon.
 */
export const passTaskIcon = (metric: string) => ownEntry(taskIcons, metric) ?? 'target';

/**
 * The catalogue's words take the target number. A metric it doesn't know falls back to the text
 * that came with the task.
 */
export const passTaskText = ({ metric, target, text }: PassTask) =>
  ownEntry(textCatalogue.pass.task, metric)?.(target) ?? text;

export const passRewardText = (reward: PassReward, itemName: (id: string) => string) => {
  const { part } = textCatalogue.pass;
  if (reward.kind === 'badge') return part.badge;
  if (reward.kind === 'box') return part.box(reward.colour);
  if (reward.kind === 'item') return part.item(itemName(reward.item), reward.count);
  // The kinds above have all returned, so only a currency is left. Keys have their words in
  // another section and take the bare amount, while other amounts are grouped first.
  const { currency, amount } = reward;
  return currency === 'keys' ? textCatalogue.progress101.reward.keys(amount) : part[currency](groups(amount));
};

export const passNextLine = ({ tier, tiers, points, perTier }: PassView) => {
  const words = textCatalogue.pass;
  // On the last tier there is no next one to count towards, so the bar is simply full.
  if (tier >= tiers) return { fraction: 1, line: words.allTiers };
  // At tier 3 with 340 points and 100 per tier, tier 4 starts at 400, so 60 are missing.
  const missing = Math.max(0, (tier + 1) * perTier - points);
  // The fraction covers the whole pass, not the way to the next tier: 340 points of 30 tiers at
  // 100 each give about 0.11.
  return { fraction: Math.min(1, points / (perTier * tiers)), line: words.toNext(missing, tier + 1) };
};

/** A theme is named after its time of year, some also with the year: "Christmas 2027". */
export const passThemeName = (name: string) => {
  // "Christmas 2027" splits into "Christmas" and " 2027". The space stays with the year, so the
  // two can be joined again without adding one.
  const [, season, year] = /^(\w+)(.*)$/.exec(name) ?? [];
  const word =
    currentLanguage() === 'fa' && ownEntry(textCatalogue.progressTexts.passThemes, season?.toLowerCase());
  // In other languages, or for a season without a Persian word, the full name goes through the
  // general translation.
  return word ? isolateRtlLines(`${stripIsolates(word)}${year}`) : translateName(name);
};
