// What the page makes of a piece of news: its words, its category, its pictures and where it leads.

import { ownEntry } from '../../../base/own-entry.ts';
import { dayMs } from '../../../rules/calendar.ts';
import { lockerNews, type Story } from '../../../rules/people/news.ts';
import { twoDigits } from '../../../text/digits.ts';
import {
  currentLanguage,
  isolateLtr,
  isolateRtlLines,
  stripIsolates,
  textCatalogue,
  translateName,
} from '../../../text/index.ts';
import type { Fields } from '../../../text/twin.ts';

/**
 * The order is that of the tabs: the page finds the filter by the tab's index, and its button to
 * show everything picks index 0, so 'all' must stay first.
 */
export const NEWS_FILTERS = ['all', 'events', 'matches', 'updates'] as const;
export type NewsFilter = (typeof NEWS_FILTERS)[number];
type Category = Exclude<NewsFilter, 'all'>;

/**
 * A parameter that is missing or no string reads as '', so callers can test and join it without a
 * check.
 */
const param = ({ params }: Story, name: string) => (typeof params[name] === 'string' ? params[name] : '');
/**
 * Only the parameter is put in lower case, so `word` must be given in lower case.
 */
const mentions = (story: Story, name: string, word: string) =>
  param(story, name).toLowerCase().includes(word);

const leagueKeys = ['news.game.leagueWinner', 'news.leagueTop'];
const streakKeys = ['news.game.topArenaStreak', 'news.streak'];
const openingKeys = ['news.game.cupSoon', 'news.cupOpen'];
const eventKeys = [...openingKeys, 'news.game.cupCancelled', 'news.collectionFind'];
const resultKeys = [...leagueKeys, ...streakKeys, 'news.cupWinner', 'news.clash', 'news.knockoutChampion'];

/**
 * The first match wins, and a story that nothing recognises counts as an event. The kind and the
 * key are joined so that one pattern looks at both: kind 'update' with 'news.passOpen' is an
 * update although its key doesn't say so.
 */
export const newsCategory = (story: Story): Category => {
  const { kind, textKey } = story;
  if (/update|maintenance/.test(`${kind} ${textKey}`)) return 'updates';
  // Must stand before the test for results: 'news.game.cupSoon' also begins with 'news.game.' and
  // would end up among the matches.
  if (kind === 'event' || eventKeys.includes(textKey) || mentions(story, 'cup', 'christmas')) return 'events';
  const isResult = /^(news\.game|fun)\./.test(textKey) || resultKeys.includes(textKey);
  return kind === 'cup' || kind === 'knockout' || isResult ? 'matches' : 'events';
};

/**
 * Names the place that a story leads to, or null when it leads nowhere. Christmas cups come first,
 * because their keys and their kind would otherwise send them to 'cup'.
 */
export const newsTarget = (story: Story) => {
  const { kind, textKey } = story;
  if (mentions(story, 'cup', 'christmas')) return 'pass';
  if (kind === 'update' && (mentions(story, 'title', 'locker') || textKey.includes('sample.update')))
    return 'locker';
  if (textKey === 'news.passOpen') return 'pass';
  if (leagueKeys.includes(textKey)) return 'league';
  if (streakKeys.includes(textKey)) return 'ranks';
  if (textKey.startsWith('news.game.cup')) return 'cup';
  // These two kinds are also the names of their targets.
  if (kind === 'cup' || kind === 'knockout') return kind;
  if (textKey.startsWith('news.cup')) return 'cup';
  return textKey.startsWith('news.knockout') ? 'knockout' : null;
};

/**
 * Picks background, emblem and tone, from the most special case to the plainest. The tone is that
 * of the category unless a scene sets its own. A result of a Night Cup, for example, gets the
 * night stadium, the 'rank-1' emblem and the tone 'matches'.
 */
export const newsVisual = (story: Story) => {
  const { kind, textKey } = story;
  const category = newsCategory(story);
  const scene = (stadium: string, cup: string, tone = category) => ({
    bg: `icons/stadiums/${stadium}.webp`,
    emblem: `icons/cups/${cup}.webp`,
    tone,
  });
  const cupIs = (word: string) => mentions(story, 'cup', word);

  if (cupIs('christmas')) return scene('christmas', 'champions-team', 'events');
  if (category === 'updates' || mentions(story, 'title', 'locker'))
    return { bg: 'brand/splash.webp', emblem: 'icons/boxes/box-yellow.webp', tone: 'updates' as const };
  if (kind === 'knockout' || textKey.includes('knockout'))
    return scene('knockout', 'knockout-cup', 'matches');
  if (streakKeys.includes(textKey)) return scene('toparena', 'top-arena', 'matches');
  if (leagueKeys.includes(textKey)) return scene('classic', 'league-master', 'matches');
  if (cupIs('night'))
    return scene(
      textKey === 'news.game.cupChampion' ? 'fireworks' : 'night',
      textKey === 'news.game.cupResult' ? 'rank-1' : 'champions-team',
    );
  if (cupIs('morning')) return scene('day', 'cup-01');
  if (cupIs('evening')) return scene('arena', 'cup-02');
  // The opening of a cup gets here only when its name matched nothing above, so an opening Night
  // Cup keeps its night scene.
  if (cupIs('weekend') || openingKeys.includes(textKey)) return scene('bigfinal', 'cup-01', 'events');
  return scene('bigfinal', 'champions-team');
};

/** The game's own text for a story; null when it has none, or when the server's parameters don't fit it. */
const worded = <Words>(table: Record<string, (params: Fields) => Words>, { textKey, params }: Story) => {
  try {
    // The key comes from the server. With a plain index, a key like 'constructor' would find what
    // every object inherits.
    return ownEntry(table, textKey)?.(params) ?? null;
  } catch {
    return null;
  }
};

/**
 * Takes the words that came with the story: first those in the player's language, then the game's
 * own Persian ones for the known locker story, then the ones without a language. An empty title
 * gives way to a general one, while the text may stay empty.
 */
const writtenWords = (story: Story) => {
  const { social, newsHubTexts } = textCatalogue;
  const persian = currentLanguage() === 'fa';
  const known = persian && param(story, 'title') === lockerNews.title ? newsHubTexts.lockerStory : null;
  const [title, text] = (['title', 'text'] as const).map(part =>
    isolateRtlLines(param(story, part + (persian ? 'Fa' : 'En')) || known?.[part] || param(story, part)),
  );
  return { title: title || social.news.fallbackTitle, text };
};

/** Translates the names of cups and leagues, which the server sends in English. */
const withLocalNames = (story: Story): Story => {
  // `name` is the name of a cup only in 'news.cupOpen'; in other stories it is left as it was
  // sent.
  const named = ['cup', 'league', ...(story.textKey === 'news.cupOpen' ? ['name'] : [])];
  const local = named
    .filter(name => param(story, name))
    .map(name => [name, stripIsolates(translateName(param(story, name)))]);
  // Makes a copy, so the story in the feed keeps the names as they were sent. Names that are
  // missing were filtered out above and don't get added as empty ones.
  return { ...story, params: { ...story.params, ...Object.fromEntries(local) } };
};

/**
 * Tries three sources in turn: the sentences for game news, the texts with translated names, and
 * the words sent along. The first source has no title, so its title is '' and callers must cope
 * with that.
 */
export const newsTitleText = (story: Story) => {
  const text = worded(textCatalogue.news101.game, story);
  return text
    ? { title: '', text }
    : (worded(textCatalogue.social.news.texts, withLocalNames(story)) ?? writtenWords(story));
};

/**
 * Gives a headline and a line of context for the keys listed here; for others the caller uses its
 * own pair. The whole table is built at each call, also for stories without a cup or league, so
 * the names are checked first. An empty name makes an empty headline, which `newsStory` then
 * replaces.
 */
const gameAngle = (story: Story, cup: string, league: string, round: string) => {
  const { headlines, context } = textCatalogue.newsHubTexts;
  const aboutCup = (name: 'cupSoon' | 'cupCancelled' | 'cupFinal' | 'cupSudden') => [
    cup && headlines[name](cup),
    context[name],
  ];
  return ownEntry(
    {
      'news.game.cupSoon': aboutCup('cupSoon'),
      'news.game.cupCancelled': aboutCup('cupCancelled'),
      'news.game.cupFinal': aboutCup('cupFinal'),
      'news.game.cupSudden': aboutCup('cupSudden'),
      'news.game.cupResult': [cup && round ? headlines.cupResult(cup, round) : cup, context.cupResult],
      'news.game.cupChampion': [
        cup && headlines.cupChampion(cup),
        story.params.winner ? context.cupChampionWin : context.cupChampionNone,
      ],
      'news.game.leagueWinner': [league && headlines.leagueWinner(league), context.leagueWinner],
      'news.game.topArenaStreak': [headlines.topArenaStreak, context.topArenaStreak],
    },
    story.textKey,
  );
};

export const newsStory = (story: Story) => {
  const { rounds, context: usual } = textCatalogue.newsHubTexts;
  const { title, text } = newsTitleText(story);
  const { goals, against } = story.params;
  const [cup, league] = ['cup', 'league'].map(name => stripIsolates(translateName(param(story, name))));
  // Rounds count from 1: round 2 reads index 1. Without a round the index is NaN, which finds
  // nothing and gives ''.
  const round = stripIsolates(rounds[Number(story.params.round) - 1] ?? '');
  const facts = [cup, league, round].filter(Boolean).map(isolateRtlLines);
  // Checks the type and not the value, so that a score of 0 – 0 is shown too.
  if (typeof goals === 'number' && typeof against === 'number')
    facts.push(isolateLtr(`${goals} – ${against}`));
  const [headline, context] = gameAngle(story, cup, league, round) ?? [
    title,
    newsCategory(story) === 'updates' && newsTarget(story) !== 'pass'
      ? usual.updateLocker
      : usual.defaultEvent,
  ];
  return { headline: isolateRtlLines(headline) || text || title, lead: text, context, facts };
};

/**
 * The start of the day in the time zone of the device.
 */
const localDay = (moment: number) => new Date(moment).setHours(0, 0, 0, 0);

export const newsTime = (at: number, now: number) => {
  const words = textCatalogue.social.news;
  // Rounded because a day on which the clocks change has 23 or 25 hours: 23 / 24 is about 0.96 and
  // still counts as one day. A moment ahead of the local clock counts as today.
  const days = Math.max(0, Math.round((localDay(now) - localDay(at)) / dayMs));
  const day = stripIsolates([words.today, words.yesterday][days] ?? words.date(at));
  const clock = [new Date(at).getHours(), new Date(at).getMinutes()].map(twoDigits).join(':');
  return currentLanguage() === 'fa' ? isolateRtlLines(`${day} · ${isolateLtr(clock)}`) : `${day} · ${clock}`;
};
