/*
 * Builds the result panel of an online match and returns its element together with `addExtra`, for
 * what arrives later. The player's own result goes through `add` first and later extras take the
 * same path, so both fill the same tiles, progress slot and rows. The shared set `seen` lets a
 * reward field in once, and `duelPaid` does the same for the duel prize, so a message that comes
 * twice adds nothing.
 */
import { clamp } from '../../../../base/numbers.ts';
import { resultPanel, resultScoreRow, type Tone } from '../../../../match/result/panel.ts';
import {
  type CollectReward,
  goldTile,
  resultParts,
  resultRow,
} from '../../../../match/result/result-parts.ts';
import { endReasonText, knockoutOutcome, signed } from '../../../../match/result/result-words.ts';
import { modeWord } from '../../../../match/terms.ts';
import { type CardPerson, nameButton } from '../../../../panels/player-card.ts';
import type { MatchExtra, MatchVerdict, PlayerMatchResult } from '../../../../rules/match/results.ts';
import type { KnockoutPlace } from '../../../../rules/match/seats.ts';
import { type Side, swapSide } from '../../../../rules/match/shootout.ts';
import { dotted, spaced, textCatalogue } from '../../../../text/index.ts';
import { type Child, h } from '../../../../ui/index.ts';
import { stadiumName } from '../../../../world/stadium/choice/rooms.ts';

export type ClashCardOptions = {
  verdict: MatchVerdict;
  you: Side;
  me: string;
  them: CardPerson;
  marks: Record<Side, readonly boolean[]>;
  knockout?: KnockoutPlace | null;
  collect?: CollectReward | null;
  actions: Child;
  extra?: MatchExtra | null;
};

/**
 * Tiles beyond this number wrap: five give four columns and a second line.
 */
const mostColumns = 4;
const tones: Record<string, Tone> = { win: 'win', loss: 'lose' };

/**
 * What a player sees at the end of their match in a team clash; any other online match ends with
 * `classicResultCard`. What the server sends later is added to it. It could show a knockout match as well, but none has
 * this card so far.
 */
export const onlineResultView = (options: ClashCardOptions) => {
  const { verdict, you, me, them, marks, collect = null, actions, extra } = options;
  const words = textCatalogue.online.result;
  const other = swapSide(you);
  const mine = verdict.perPlayer[you];
  // A place given in the options goes before the one in the verdict; null and undefined both fall
  // back to the verdict.
  const outcome = knockoutOutcome(verdict, you, options.knockout ?? verdict.knockout);
  const { el, box, rows } = resultPanel({
    caption: words.caption(stadiumName(verdict.stadium), modeWord(verdict.mode)),
    title: outcome?.title ?? (mine.result === 'loss' ? words.lose : words[mine.result]),
    tone: tones[mine.result] ?? 'draw',
    body: resultScoreRow({
      me,
      them: nameButton(them),
      mine: marks[you],
      theirs: marks[other],
      score: `${verdict.score[you]} : ${verdict.score[other]}`,
    }),
    note: noteOf(verdict, you),
    actions,
  });
  box.classList.add('live-result-online');

  const tiles = h('div', { class: 'live-result-tiles', hidden: true });
  const progress = h('div');
  rows.before(tiles);
  // Without a level-up, the progress stands between the tiles and the rows; with one, it comes
  // below the rows.
  if (mine.levelUp) rows.after(progress);
  else rows.before(progress);
  if (outcome) {
    const label = dotted(outcome.label, outcome.note);
    rows.append(resultRow('cup', label, { colour: outcome.tone, strong: true }));
  }

  const addTiles = (more: HTMLElement[]) => {
    tiles.append(...more);
    // The lower bound of 1 keeps the template valid when there are no tiles, since CSS rejects
    // `repeat(0, …)`.
    const columns = clamp(tiles.childElementCount, 1, mostColumns);
    tiles.style.gridTemplateColumns = `repeat(${columns}, 1fr)`;
    tiles.hidden = tiles.childElementCount === 0;
  };
  const add = (result: PlayerMatchResult, main: boolean) => {
    const parts = resultParts(result, main, collect);
    addTiles(parts.tiles);
    // A newer progress takes the place of the old one, while a result without progress leaves it
    // standing.
    if (parts.progress) progress.replaceChildren(parts.progress);
    rows.append(...parts.rows);
  };
  // Starts with the fields that `addExtra` must not pass to `add`: those the player's own result
  // already has, 'fans', and 'clashGold', which goes through `addDuelPrize`.
  const seen = new Set<string>(['fans', 'clashGold', ...Object.keys(mine)]);
  add(mine, true);

  let duelPaid = false;
  const addDuelPrize = (prize: number) => {
    if (duelPaid) return;
    duelPaid = true;
    // The prize is added to the gold already shown: with 40 from the match and a prize of 25, the
    // tile gets `signed(65)`. Without a gold tile, the prize gets one of its own, and in both
    // cases a small line names the prize.
    const gold = tiles.querySelector('.live-result-gold b');
    if (gold) gold.textContent = signed((mine.gold ?? 0) + prize);
    else addTiles([goldTile(prize)]);
    tiles
      .querySelector('.live-result-gold')!
      .append(h('span', { class: 'small soft' }, words.duelPrize(prize)));
  };

  const addExtra = (more: MatchExtra) => {
    if (more.clashGold) addDuelPrize(more.clashGold);
    // A null value is passed over without being marked as seen, so the same field can still arrive
    // later with a real value.
    const fresh = Object.entries(more).filter(([key, value]) => value != null && !seen.has(key));
    for (const [key] of fresh) seen.add(key);
    if (fresh.length > 0) add({ ...Object.fromEntries(fresh), result: mine.result }, false);
  };
  if (extra) addExtra(extra);
  return { el, addExtra };
};

const noteOf = (verdict: MatchVerdict, you: Side): string | null => {
  const knownFromTitle = verdict.mode === 'knockout' && ['afk', 'noShow'].includes(verdict.endReason);
  // Both the match and this player's part in it must count, or the note says that it did not.
  const counted = verdict.counts && verdict.perPlayer[you].counts;
  const parts = [
    knownFromTitle ? null : endReasonText(verdict, you),
    counted ? null : textCatalogue.online.result.notCounted,
  ].filter(Boolean);
  return spaced(...parts) || null;
};
