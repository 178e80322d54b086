/*
 * Draws the podiums of finished seasons as cards in a scroller, or a note if there are none.
 * `pastSeasonPodiums` filters the hall of fame reply by the calendar's current season, then makes
 * a card for each season left and a row for each player in its `top`. It keeps no state, so a call
 * builds new elements from the reply and the time it is given.
 */
import { season as seasonCalendar } from '../../../rules/calendar.ts';
import type { HallOfFameReply } from '../../../rules/competitions/boards.ts';
import { isolateLtr, spaced, textCatalogue } from '../../../text/index.ts';
import { flag, groupedNumber, signedText, spacer, stateNote } from '../../../ui/index.ts';
import {
  bold,
  classes,
  div,
  fittedName,
  rankBadge,
  scroller,
  showPlayerMenu,
  sign,
  span,
  tappable,
  toneChip,
} from '../frame/parts.ts';

type Season = HallOfFameReply['pastSeasons'][number];

const { boards, cards, leagueScreenTexts, result101 } = textCatalogue;

/**
 * Four weeks from "W05" to "W08" give the text the count 4 with "05" and "08". If either end lacks
 * a W and digits at its close, the two labels are joined as they are. A single week is returned
 * unchanged, and an empty list gives an empty string.
 */
export const seasonWeeks = (weeks: readonly string[]) => {
  if (weeks.length < 2) return weeks.join();
  const ends = [weeks[0], weeks[weeks.length - 1]];
  const [first, last] = ends.map(week => /W(\d+)$/i.exec(week)?.[1]);
  return first && last ? leagueScreenTexts.seasonWeeks(weeks.length, first, last) : ends.join(' – ');
};

const podiumRow = ({ place, player, medals, gd }: Season['top'][number]) => {
  const rank = Math.max(1, place);
  const cls = classes('tr-row', rank <= 3 && `podium-${rank}`);
  const cells = [
    rankBadge(rank),
    flag(player.nation),
    fittedName(player.name),
    span('bd-level', sign('star'), player.level),
    spacer(),
    toneChip('dim', spaced(groupedNumber(medals), result101.medals)),
    toneChip(
      gd === 0 ? 'dim' : gd > 0 ? 'green' : 'magenta',
      spaced(boards.cols.gd, isolateLtr(signedText(gd))),
    ),
  ];
  // The menu needs a player id, so a player without one gets a plain row that can't be tapped.
  return player.id === null
    ? div(cls, cells)
    : tappable({ class: cls }, row => showPlayerMenu(player, row), cells);
};

const seasonCard = ({ season, weeks, top }: Season) =>
  div(
    'tr-card',
    div(
      'row yellow',
      sign('crown'),
      bold(cards.trophies.season(season)),
      weeks.length > 0 && toneChip('dim', seasonWeeks(weeks)),
    ),
    top.map(podiumRow),
  );

/** Leaves out the season that is still being played, which has a board of its own. */
export const pastSeasonPodiums = ({ pastSeasons }: HallOfFameReply, now: number) => {
  // Compares as numbers, so season 9 comes before season 10. A label that isn't a number would
  // become NaN and leave no season at all.
  const ended = pastSeasons.filter(({ season }) => season < Number(seasonCalendar.at(now).label));
  return ended.length > 0 ? scroller('', ended.map(seasonCard)) : stateNote('podium', boards.empty);
};
