import { levelRequired } from '../../../panels/level-required.ts';
import { textCatalogue } from '../../../text/index.ts';

export const showKnockoutLock = (need: number, level: number) => {
  const { knockout, kit } = textCatalogue;
  return levelRequired({
    feature: knockout.title,
    need,
    have: Math.max(1, level),
    ...kit.levelRequired.knockout,
  });
};
