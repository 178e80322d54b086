// The server sends a mail's kind and figures; its words are the page's.
import type { Mail } from '../rules/inbox.ts';
import { timeAgo } from '../text/durations.ts';
import {
  currentLanguage,
  isolateRtlLines,
  isolateUnlessPersian,
  stripIsolates,
  textCatalogue,
  translateName,
} from '../text/index.ts';
import { ENGLISH_MAIL_TEXTS, PERSIAN_MAIL_TEXTS } from '../text/known-mails.ts';
import { ownText } from '../text/own-text.ts';
import type { Fields } from '../text/twin.ts';
import { achievementText } from './goal-words.ts';

/** By kind of mail. They are asked each time a mail is shown, and so follow the language. */
export type MailTexts = Record<string, (params: Fields) => string>;

const registered = { title: {} as MailTexts, body: {} as MailTexts };

/** For a feature with mails of its own. The catalogue's words win, and then whoever came first. */
export const registerMailTexts = (titles: MailTexts, bodies: MailTexts = {}) => {
  registered.title = { ...titles, ...registered.title };
  registered.body = { ...bodies, ...registered.body };
};

/** A change of language rewrites a section in place, so its texts are looked up only when a mail is shown. */
export const mailTextsOf = (section: MailTexts): MailTexts =>
  Object.fromEntries(Object.keys(section).map(kind => [kind, params => section[kind](params)]));

const localName = (name: unknown) => (typeof name === 'string' ? stripIsolates(translateName(name)) : name);

/** With the player's words in place of what the server sends as a key, a number or an English name. */
const mailParams = ({ title, params = {} }: Mail): Fields => {
  if (title === 'ach.reached' && typeof params.key === 'string')
    return { ...params, name: achievementText({ textKey: params.key }).name };
  if (title === 'league.seasonMail' && typeof params.season === 'number')
    return { ...params, season: stripIsolates(textCatalogue.cards.trophies.season(params.season)) };
  if (title.startsWith('cup.'))
    return { ...params, cup: localName(params.cup), team: localName(params.team) };
  return params;
};

const wordsOfKind = (mail: Mail, part: 'title' | 'body') => {
  const { progress, progress101 } = textCatalogue;
  const [first, last] =
    part === 'title'
      ? [progress.mail, progress101.mail.titles]
      : [progress.mailBody, progress101.mail.bodies];
  const words = ownText<string | MailTexts[string]>({ ...last, ...registered[part], ...first }, mail.title);
  return typeof words === 'function' ? words(mailParams(mail)) : words;
};

/** What the sender has written in the player's language. */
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

export const mailRowMeta = (mail: Mail, now: number) => {
  const [sender, when] = [mailSender(mail), timeAgo(mail.at, now)].map(stripIsolates);
  return currentLanguage() === 'fa'
    ? isolateRtlLines(`${isolateUnlessPersian(sender)} · ${when}`)
    : `${sender} · ${when}`;
};
