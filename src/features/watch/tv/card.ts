/*
 * Builds the card of one match, live or recorded, for the TV list. `tvCard` puts the tags and a
 * figure on top, the two players round the score below, and a button that hands the card and
 * itself to `onWatch`. Whether the match is live and whether it counts as private decide the
 * words, icons and classes. Parts that don't apply are passed to `h` as false.
 */
import { leagueStadium } from '../../../rules/competitions/leagues.ts';
import type { MatchMode, Side } from '../../../rules/match/seats.ts';
import type { TvCard, TvTag } from '../../../rules/match/tv.ts';
import { isOfLeague } from '../../../rules/match/watch.ts';
import { dotted, textCatalogue, translateName } from '../../../text/index.ts';
import { button, fitName, flag, h, icon, raw, tag } from '../../../ui/index.ts';
import { leagueWords, tvAgoText, tvModeName } from './words.ts';

export const liveDot = () => h('i', { class: 'tv-dot' });

/**
 * A tag without a text in the catalogue shows its key.
 */
const tvTag = (key: TvTag) =>
  h(
    'span',
    { class: `tv-tag tv-tag-${key}` },
    key === 'live' && liveDot(),
    textCatalogue.tv.tags[key] ?? key,
  );

/** Matches against the game's own figures, whose names are translated. */
const figureModes: readonly MatchMode[] = ['coach', 'boss', 'legend'];

const tvPlayerHeader = (card: TvCard, side: Side) => {
  const { nation, level, rank = 0, ...player } = card[side];
  // A live match has no winner yet, so the crown waits for the recording.
  const [won, isYou] = [card.kind !== 'live' && card.winner === side, card.mySide === side];
  // The viewer's own name stays as it is, even in a mode where the opponent's is translated.
  const name = !isYou && figureModes.includes(card.mode) ? translateName(player.name) : player.name;
  // The name stands in a `bdi`, so that one written from right to left doesn't reorder the flag
  // and badges around it.
  return h(
    'div',
    { class: ['tv-player', side, won && 'won', isYou && 'is-you'].filter(Boolean).join(' ') },
    h(
      'div',
      { class: 'tv-name' },
      flag(nation),
      fitName(h('bdi', { class: 'live-ellipsis' }, name), name),
      isYou && tag(textCatalogue.tv.youBadge, 'official'),
      won && raw(icon('crown')),
    ),
    h('div', { class: 'small soft' }, dotted(textCatalogue.base.chat.level(level), rank > 0 && `#${rank}`)),
  );
};

/**
 * Live cards show how many are watching. Recorded ones show their age, then the views or, for a
 * private match, a lock with a hint. A missing time counts as now and reads as just now.
 */
const statOf = ({ kind, watchers = 0, at, views = 0, isPrivate }: TvCard, now: number) => {
  const words = textCatalogue.tv;
  if (kind === 'live') return [raw(icon('eye')), words.watchers(watchers)];
  const rest = isPrivate ? [raw(icon('lock')), words.privateHint] : [raw(icon('eye')), views];
  return [h('span', null, tvAgoText(at ?? now, now)), '·', rest];
};

type Place = { channel: string; now: number; onWatch(card: TvCard, button: HTMLButtonElement): unknown };

export const tvCard = (card: TvCard, { channel, now, onWatch }: Place) => {
  const words = textCatalogue.tv;
  const { mode, score } = card;
  // Everything in the viewer's own channel is worded and styled as private, whatever the card
  // says. `statOf` sees only the card's own flag, so a card there without it still shows its
  // views.
  const [live, isPrivate] = [card.kind === 'live', channel === 'mine' || card.isPrivate];
  const recorded = isPrivate ? words.watchPractice : words.watchReplay;
  const action = button(live ? words.watchLive : recorded, {
    kind: 'main',
    size: 'small',
    icon: live ? 'eye' : 'play',
    onTap: tapped => onWatch(card, tapped),
  });
  action.classList.add('tv-watch-btn');
  // A private match that is still live keeps the normal button.
  action.classList.toggle('is-practice-cta', isPrivate && !live);
  Object.assign(action.dataset, { matchId: card.id, act: live ? 'watch-live' : 'watch-replay' });
  const stadium = leagueStadium({ id: card.league, stadium: card.stadium });
  // The mode is left out for league matches that aren't private. The league is named only in the
  // `featured` and `mine` channels, since in the others the channel already tells it.
  return h(
    'div',
    {
      class: [`tv-card st-${stadium}`, live && 'is-live', isPrivate && 'is-private']
        .filter(Boolean)
        .join(' '),
      'data-tv-card': card.kind,
    },
    h(
      'div',
      { class: 'tv-top' },
      (isPrivate || !isOfLeague(mode)) &&
        h('span', { class: 'tv-tag tv-mode', 'data-mode': mode }, tvModeName(mode)),
      (channel === 'featured' || channel === 'mine') &&
        h('span', { class: 'tv-tag tv-league' }, leagueWords(card.leagueName)),
      card.tags.map(tvTag),
      h('span', { class: 'tv-stat' }, statOf(card, now)),
    ),
    h(
      'div',
      { class: 'tv-main' },
      tvPlayerHeader(card, 'home'),
      h(
        'div',
        { class: 'tv-score' },
        h('b', null, `${score.home} : ${score.away}`),
        h('small', null, words.kicksCount(card.kicks)),
      ),
      tvPlayerHeader(card, 'away'),
      action,
    ),
  );
};
