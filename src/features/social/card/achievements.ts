/*
 * Builds the achievements tab of a player's card. load fetches the signed-in player's tracks,
 * keeps them in tracks and calls redraw; draw turns them into rows and joins them with what is
 * known of the card's player. It also works before the tracks have come, from the profile alone.
 * collect claims a reward, updates the wallet and forces a new load, so that the row shows its
 * next step.
 */
import { itemIconBox } from '../../../items/pictures/box.ts';
import { api } from '../../../net/api.ts';
import { cacheFor, invalidateCaches } from '../../../net/cache.ts';
import { session } from '../../../net/session.ts';
import { achievementText } from '../../../panels/goal-words.ts';
import { achievementRows } from '../../../panels/player-facts.ts';
import { achievementArt } from '../../../panels/rewards/pictures.ts';
import { type AchievementTrack, isDone, stepProgress } from '../../../rules/progress/achievements.ts';
import { dotted, textCatalogue } from '../../../text/index.ts';
import { bar, busy, button, groups, h, icon, priceOf, priceTag, raw } from '../../../ui/index.ts';
import { heading, tabElement } from './cells.ts';
import type { CardData } from './data.ts';

const keptMs = 45_000;

const loadTracks = (force: boolean) =>
  cacheFor(api).getOrLoad('achievements:list', () => api.call('GET /achievements'), { ttlMs: keptMs, force });

const toRow = (track: AchievementTrack) => {
  const { claimable, claimableReward, next } = stepProgress(track);
  // With every step reached there is no next one, so the last step stands in and its reward is
  // still shown.
  const step = next ?? track.steps.at(-1);
  const { name, text: task } = achievementText(track);
  // What can be collected now goes before the reward of the coming step. If there is neither, gold
  // and cash stay undefined.
  const { gold, cash } = (claimable > 0 ? claimableReward : step?.reward) ?? {};
  return {
    id: track.id,
    name,
    task,
    reward: { gold, cash },
    progress: next && { value: track.value, target: next.target },
    claimable: claimable > 0,
    finished: isDone(track),
  };
};

/**
 * On every card the achievements' names come from the signed-in player's own list, which also has their progress.
 */
export const createAchievements = (card: CardData, redraw: () => void) => {
  let tracks: AchievementTrack[] | null = null;

  const collect = async (id: string, pressed: Element) => {
    const claimed = await busy(pressed, () => api.call('POST /achievements/claim', { body: { id } }));
    // A failed claim leaves the wallet, the caches and the row as they were.
    if (!claimed.ok) return;
    session.patchMe({ wallet: claimed.value.wallet });
    // The cached shop and pass answers date from before the claim too, so they go along with the
    // achievements.
    invalidateCaches(api, 'achievements:', 'shop:', 'pass:');
    // Without force, load would return at once, because tracks is already filled.
    await load(true);
  };

  const load = async (force = false) => {
    if ((tracks && !force) || session.state !== 'ready') return;
    // If this fails, the tab asks again when it is next shown.
    const list = await loadTracks(force).catch(() => null);
    // A failed load gives null and keeps the earlier tracks.
    tracks = list?.items ?? tracks;
    redraw();
  };

  const rowElement = (row: ReturnType<typeof toRow> & { done: boolean | null }) => {
    const words = textCatalogue.cards.achievements;
    const { self } = card.subject;
    // The progress belongs to the signed-in player, so it would be wrong on anyone else's card.
    // The collect button below is held back for the same reason.
    const progress =
      self &&
      !row.done &&
      row.progress &&
      words.progress(groups(row.progress.value), groups(row.progress.target));
    // done has three cases: true gets a check, false a question mark, and null, when it isn't
    // known, no mark.
    const mark = row.done ? raw(icon('check')) : row.done === false && '?';
    return h(
      'div',
      { class: row.done ? 'so-row pc-goal done' : 'so-row pc-goal' },
      h(
        'span',
        { class: 'pc-goal-badge' },
        itemIconBox(achievementArt(row.id)),
        mark && h('i', { class: 'pc-goal-mark' }, mark),
      ),
      h('span', { class: 'so-lines' }, h('b', null, row.name), h('small', null, dotted(row.task, progress))),
      self && row.claimable
        ? button(words.collect, {
            kind: 'good',
            size: 'small',
            icon: 'gift',
            onTap: pressed => collect(row.id, pressed),
          })
        : priceOf(row.reward) && priceTag(row.reward),
    );
  };

  const draw = () => {
    const words = textCatalogue.cards.achievements;
    const { self } = card.subject;
    const own = tracks?.map(toRow);
    // The player's own tracks, brought into the form that a profile's achievements have, so that
    // achievementRows can take either.
    const mine = own && { done: own.filter(row => row.finished).map(row => row.id), total: own.length };
    const { rows, done, total, pct } = achievementRows(
      self && mine ? { achievements: mine } : card.profile,
      own,
    );
    // A profile may tell only a percentage. Then that is shown in place of the count, and nothing
    // if it is missing as well.
    const count =
      done === null
        ? pct !== null && words.pct(pct)
        : h('span', { class: 'es-run' }, h('b', { class: 'yellow' }, done), total && ` ${words.of(total)}`);
    const note = () => {
      if (rows.length === 0) return words.empty;
      if (self) return words.noteYours;
      return done === null ? words.unknown : words.noteHis;
    };
    // The bar takes a share: 12 of 40 gives 0.3, and a bare 45 percent gives 0.45. A total of 0
    // isn't divided by, and with nothing known the bar is empty.
    return tabElement(
      'achievements',
      heading(
        words.title,
        h('bdi', { class: 'es-prose' }, count),
        !self && mine && h('small', { class: 'cyan' }, words.you(mine.done.length, mine.total)),
      ),
      bar(done !== null && total ? done / total : (pct ?? 0) / 100, { color: 'yellow' }).el,
      h(
        'div',
        { class: 'so-scroll', 'data-keep': 'achievements' },
        rows.map(rowElement),
        h('div', { class: 'row small soft' }, raw(icon('mail')), note()),
      ),
    );
  };

  return { load, draw };
};
