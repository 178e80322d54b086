// The texts of mails. The server sends only a mail's kind and its numbers and names.

import { ownEntry } from '../base/own-entry.ts';
import type { Mail } from '../rules/money/inbox.ts';
import { timeAgo } from '../text/durations.ts';
import {
  currentLanguage,
  dotted,
  isolateRtlLines,
  stripIsolates,
  textCatalogue,
  translateName,
} from '../text/index.ts';
import { ENGLISH_MAIL_TEXTS, PERSIAN_MAIL_TEXTS } from '../text/known-mails.ts';
import type { Fields } from '../text/twin.ts';
import { achievementText } from './goal-words.ts';
import { translateTeamName } from './team-emblem.ts';

/** The texts by kind of mail. As functions they are read anew, in the present language, for each mail. */
export type MailTexts = Record<string, (params: Fields) => string>;

const registered = { title: {} as MailTexts, body: {} as MailTexts };

/** Adds texts for a feature's own mails. They never replace the game's general ones, or earlier additions. */
export const registerMailTexts = (titles: MailTexts, bodies: MailTexts = {}) => {
  registered.title = { ...titles, ...registered.title };
  registered.body = { ...bodies, ...registered.body };
};

/**
 * Turns a section of texts into mail texts that are looked up only when a mail is shown, as a change of language
 * replaces the section's texts.
 */
export const mailTextsOf = (section: MailTexts): MailTexts =>
  Object.fromEntries(Object.keys(section).map(kind => [kind, params => section[kind](params)]));

const localName = (name: unknown, translate = translateName) =>
  typeof name === 'string' ? stripIsolates(translate(name)) : name;

/** The mail's values with keys, numbers and English names replaced by words in the player's language. */
const mailParams = ({ title, params = {} }: Mail): Fields => {
  if (title === 'ach.reached' && typeof params.key === 'string')
    return { ...params, name: achievementText({ textKey: params.key }).name };
  if (title === 'league.seasonMail' && typeof params.season === 'number')
    return { ...params, season: stripIsolates(textCatalogue.cards.trophies.season(params.season)) };
  if (title.startsWith('cup.'))
    return { ...params, cup: localName(params.cup), team: localName(params.team) };
  if (/^(champions|teams)\./.test(title))
    return { ...params, team: localName(params.team, translateTeamName) };
  return params;
};

const wordsOfKind = (mail: Mail, part: 'title' | 'body') => {
  const { progress, progress101 } = textCatalogue;
  const [first, last] =
    part === 'title'
      ? [progress.mail, progress101.mail.titles]
      : [progress.mailBody, progress101.mail.bodies];
  const words = ownEntry<string | MailTexts[string]>({ ...last, ...registered[part], ...first }, mail.title);
  return typeof words === 'function' ? words(mailParams(mail)) : words;
};

/** The text that the sender wrote in the player's language, if there is one. */
const wordsOfSender = (mail: Mail, part: 'title' | 'body') => {
  const persian = currentLanguage() === 'fa';
  const field = `${part}${persian ? 'Fa' : 'En'}` as const;
  const known = mail[part] && (persian ? PERSIAN_MAIL_TEXTS : ENGLISH_MAIL_TEXTS).get(mail.title)?.[part];
  const words = [mail[field], mail.params?.[field], known].find(
    text => typeof text === 'string' && text.trim(),
  );
  return words ? isolateRtlLines(String(words)) : undefined;
};

export const mailSender = ({ from }: Mail) => from?.name || textCatalogue.progress.inbox.game;

export const mailTitle = (mail: Mail) =>
  wordsOfKind(mail, 'title') ?? wordsOfSender(mail, 'title') ?? (mail.title || mailSender(mail));

export const mailBody = (mail: Mail) =>
  wordsOfSender(mail, 'body') ?? (mail.body || wordsOfKind(mail, 'body') || '');

export const isTeamInvite = ({ title, from }: Mail) => title === 'teams.invite' && from !== null;

export const mailRowTitle = (mail: Mail) =>
  mail.from && !isTeamInvite(mail) ? mailSender(mail) : mailTitle(mail);

export const mailRowMeta = (mail: Mail, now: number) => dotted(mailSender(mail), timeAgo(mail.at, now));
