import type { MailTexts } from '../../../panels/mail-words.ts';
import { progressItemName } from '../../../panels/rewards/names.ts';
import { spaced, textCatalogue } from '../../../text/index.ts';

const words = textCatalogue.pass.mail;

const figure = (value: unknown) => (typeof value === 'number' ? value : 0);

export const PASS_MAIL_TITLES: MailTexts = {
  'pass.reward': ({ season }) => words.rewardTitle(figure(season)),
  'pass.item': ({ season }) => words.itemTitle(figure(season)),
  'pass.bonus': () => words.bonusTitle,
};

export const PASS_MAIL_BODIES: MailTexts = {
  'pass.reward': ({ season, tier, part, realBox, colour }) =>
    spaced(
      words.rewardBody(figure(season), figure(tier)),
      part === 'box' && realBox === false && words.boxNote(String(colour)),
    ),
  'pass.item': ({ item, tier }) =>
    words.itemBody(progressItemName(String(item)) ?? String(item), figure(tier)),
  'pass.bonus': () => words.bonusBody,
};
