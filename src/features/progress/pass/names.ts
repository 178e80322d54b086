import { ownEntry } from '../../../base/own-entry.ts';
import { passRewardText } from '../../../panels/pass/words.ts';
import { progressItemName } from '../../../panels/rewards/names.ts';
import type { PassItem, PassReward, PassView } from '../../../rules/progress/pass.ts';
import { textCatalogue } from '../../../text/index.ts';
import { itemDescription } from '../../../text/item-names.ts';

export const passItemName = ({ items }: PassView, id: string) =>
  ownEntry(textCatalogue.pass.names, id) ??
  progressItemName(id, () => items.find(item => item.id === id)?.name ?? null) ??
  id;

export const passRewardWords = (view: PassView, rewards: PassReward[]) =>
  rewards.map(reward => passRewardText(reward, id => passItemName(view, id)));

export const passItemAbout = ({ id, desc, descFa }: PassItem) =>
  itemDescription({ id, desc: desc ? [desc] : null, descFa: descFa ? [descFa] : null }) ?? undefined;
