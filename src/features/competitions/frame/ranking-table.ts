import './ranking-table.css';
import { cupPicture } from '../../../panels/boards/pictures.ts';
import { type BoardPrizeTile, primaryPrize } from '../../../panels/boards/prize-tiles.ts';
import { picture } from '../../../panels/picture.ts';
import type { BoardPlayer, Zone } from '../../../rules/competitions/boards.ts';
import { textCatalogue } from '../../../text/index.ts';
import {
  closePopover,
  flag,
  groupedNumber,
  h,
  openPopover,
  retryNote,
  stateNote,
  waitingNote,
} from '../../../ui/index.ts';
import { bold, classes, div, fittedName, rankBadge, sign, span, tappable } from './parts.ts';
import type { BoardResult, RankingRow } from './ranking-rows.ts';
import { tileLine, tilePicture } from './tiles.ts';

export type TableTheme = 'league' | 'toparena' | 'wincoin' | 'season';
type TableLook = { scoreTitle: string; showGd: boolean; theme?: TableTheme; emptyText?: string };
export type TableNote = 'loading' | 'off' | 'offline' | 'failed';

export const boardNote = (kind: TableNote, retry: () => void) => {
  const words = textCatalogue.boards;
  if (kind === 'loading') return waitingNote(words.loading);
  if (kind === 'off') return stateNote('clock', words.off);
  return retryNote(words[kind], retry);
};

/** The pinned copy of the player's own row goes once this share of the row itself is in sight. */
const wellVisible = 0.9;
const arrows = { up: '↑', down: '↓' };

/** The rows, with a line under the last player to move up a league and one over the first to move down. */
export const withZoneLines = <Row extends { zone: Zone | null }>(
  rows: readonly Row[],
): ({ row: Row } | { line: Zone; count: number })[] => {
  const inZone = (zone: Zone) => rows.filter(row => row.zone === zone);
  const [up, down] = [inZone('up'), inZone('down')];
  return rows.flatMap((row, index) => [
    ...(row === down[0] && index > 0 ? [{ line: 'down' as const, count: down.length }] : []),
    { row },
    ...(row === up.at(-1) && index < rows.length - 1 ? [{ line: 'up' as const, count: up.length }] : []),
  ]);
};

const zoneLine = (zone: Zone, count: number) => {
  const { promoZone, relegZone } = textCatalogue.leagueScreenTexts;
  return div(`bd-zone ${zone}`, span('', (zone === 'up' ? promoZone : relegZone)(count)));
};

const medalCounts = ([gold, silver, bronze]: string[]) => {
  const { team101: titles, leagueScreenTexts } = textCatalogue;
  return h(
    'span',
    {
      class: 'bd-medals',
      role: 'img',
      'aria-label': leagueScreenTexts.medalsBreakdownAria(gold, silver, bronze),
    },
    h('span', { class: 'tr-rank r1', title: titles.gold }, gold),
    h('span', { class: 'tr-rank r2', title: titles.silver }, silver),
    h('span', { class: 'tr-rank r3', title: titles.bronze }, bronze),
  );
};

const infoButton = (tiles: readonly BoardPrizeTile[]) => {
  const { prizeInfo, prizeTitle } = textCatalogue.boards;
  const open = (anchor: HTMLElement) =>
    openPopover({
      anchor,
      align: 'end',
      scroller: anchor.closest('.bd-list'),
      ariaLabel: prizeTitle,
      content: div('bd-rewards', bold(prizeTitle), tiles.map(tileLine)),
    });
  const info = tappable({ class: 'bd-info', 'aria-label': prizeInfo }, open, sign('info'));
  for (const kind of ['pointerdown', 'pointerup', 'click'])
    info.addEventListener(kind, event => event.stopPropagation());
  return info;
};

const prizeCell = ({ note, prize }: RankingRow, theme?: TableTheme) => {
  const { primary } = primaryPrize(prize);
  const medals = theme === 'season' && /^\s*(\d+)\s*\/\s*(\d+)\s*\/\s*(\d+)\s*$/.exec(note ?? '');
  if (medals) return [primary && tilePicture(primary), medalCounts(medals.slice(1))];
  if (note) return span('soft small', note);
  if (!primary) return null;
  const others = theme ? prize.filter(tile => tile !== primary).slice(0, 2) : [];
  return [
    tilePicture(primary),
    primary.amount !== null && bold(groupedNumber(primary.amount)),
    span(
      'bd-others',
      others.map(tile => tilePicture(tile)),
    ),
    infoButton(prize),
  ];
};

const cellsOf = (row: RankingRow, pinned: boolean, theme?: TableTheme) => {
  const { rank, rankText, zone, player, held, score, gd = '0' } = row;
  const words = textCatalogue.boards;
  return [
    span(
      'bd-rank',
      rankBadge(rank, rankText),
      theme && zone && h('b', { class: 'bd-arrow', 'aria-hidden': 'true' }, arrows[zone]),
    ),
    span(
      'bd-player',
      flag(player.nation),
      fittedName(pinned ? words.you(player.name) : player.name),
      held &&
        h('span', { class: 'tr-prize', title: words.held }, picture(cupPicture(held), words.held, 'tr-img')),
    ),
    span('bd-level', sign('star'), player.level),
    span('bd-score', score),
    span(classes('bd-gd', gd.startsWith('+') && 'green', gd.startsWith('-') && 'magenta'), gd),
    span('bd-prize', prizeCell(row, theme)),
  ];
};

const shareInside = (row: Element, list: Element) => {
  const [own, box] = [row.getBoundingClientRect(), list.getBoundingClientRect()];
  return own.height > 0 ? (Math.min(own.bottom, box.bottom) - Math.max(own.top, box.top)) / own.height : 0;
};

/** A board as a table, with the player's own row pinned under it while that is out of sight. */
export const rankingTable = ({ onRow }: { onRow(player: BoardPlayer, row: HTMLElement): void }) => {
  const words = textCatalogue.boards;
  const { cols } = words;
  const scoreHead = span('bd-score');
  const list = h('div', { class: 'bd-list tr-scroll fades-below', 'data-keep-scroll': true });
  const gap = h('div', { class: 'tr-gap', 'aria-hidden': 'true', hidden: true }, '• • •');
  const pin = h('div', { class: 'bd-pin', hidden: true });
  const columns = div(
    'bd-row bd-cols',
    span('bd-rank', cols.rank),
    span('bd-player', cols.player),
    span('bd-level', cols.level),
    scoreHead,
    span('bd-gd', cols.gd),
    span('bd-prize', cols.prize),
  );
  const el = div('bd-table', columns, list, gap, pin);
  let watcher: IntersectionObserver | null = null;

  const rowElement = (row: RankingRow, pinned: boolean, theme?: TableTheme) => {
    const podium = theme && row.rank >= 1 && row.rank <= 3 && `podium-${row.rank}`;
    const cls = classes('bd-row', row.me && 'me', pinned && 'pinned', row.zone && `zone-${row.zone}`, podium);
    const cells = cellsOf(row, pinned, theme);
    if (row.player.id === null) return h('div', { class: cls, role: 'listitem' }, cells);
    return tappable({ class: cls }, element => onRow(row.player, element), cells);
  };

  const clear = () => {
    closePopover();
    watcher?.disconnect();
    pin.replaceChildren();
    pin.hidden = true;
    gap.hidden = true;
  };

  const setColumns = (scoreTitle: string, showGd: boolean) => {
    scoreHead.textContent = scoreTitle;
    el.classList.toggle('with-gd', showGd);
  };

  return {
    el,
    setColumns,
    show({ rows, pinned }: BoardResult, { scoreTitle, showGd, theme, emptyText = words.empty }: TableLook) {
      clear();
      setColumns(scoreTitle, showGd);
      el.classList.toggle('bd-es', theme !== undefined);
      const entries = (theme ? withZoneLines(rows) : rows.map(row => ({ row }))).map(entry =>
        'row' in entry ? rowElement(entry.row, false, theme) : zoneLine(entry.line, entry.count),
      );
      list.replaceChildren(...(rows.length > 0 ? entries : [stateNote('podium', emptyText)]));
      if (!pinned) return;

      pin.append(rowElement(pinned, true, theme));
      const own = list.querySelector('.me');
      const pinUnless = (share: number) => {
        pin.hidden = share >= wellVisible;
        gap.hidden = pin.hidden || rows.length === 0;
      };
      pinUnless(own ? shareInside(own, list) : 0);
      if (!own) return;
      const thresholds = { root: list, threshold: [0, wellVisible, 1] };
      watcher = new IntersectionObserver(reports => pinUnless(reports.at(-1)!.intersectionRatio), thresholds);
      watcher.observe(own);
    },
    /** Shows a note instead of a board. The pinned row of the board that was shown before goes too. */
    note(kind: TableNote, retry: () => void) {
      clear();
      list.replaceChildren(boardNote(kind, retry));
    },
    destroy: clear,
  };
};

export type RankingTable = ReturnType<typeof rankingTable>;
