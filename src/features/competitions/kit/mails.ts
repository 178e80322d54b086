import type { MailTexts } from '../../../panels/mail-words.ts';

/** A change of language rewrites a section in place, so its texts are looked up only when a mail is shown. */
export const mailTextsOf = (section: MailTexts): MailTexts =>
  Object.fromEntries(Object.keys(section).map(kind => [kind, params => section[kind](params)]));
