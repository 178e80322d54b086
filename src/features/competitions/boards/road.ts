// All leagues in a row, from the Park to the Top Arena.
import type { Cleanups } from '../../../base/cleanups.ts';
import { leaguePictures } from '../../../panels/boards/pictures.ts';
import { allPrizeTiles, boardPrizeTiles } from '../../../panels/boards/prize-tiles.ts';
import { leagueName } from '../../../panels/boards/words.ts';
import { leagueEmblem } from '../../../panels/league.ts';
import { picture, underMask } from '../../../panels/picture.ts';
import type { Ladder } from '../../../rules/competitions/boards.ts';
import { leagueOf, leagueStatCap, type PrizeBand } from '../../../rules/competitions/leagues.ts';
import type { Shell } from '../../../shell/context.ts';
import { textCatalogue } from '../../../text/index.ts';
import {
  button,
  groupedNumber,
  h,
  iconButton,
  motionOn,
  on,
  type SheetHandle,
  sheet,
  spacer,
} from '../../../ui/index.ts';
import { bold, capsLabel, classes, div, prose, rankBadge, sign, span, toneChip } from '../frame/parts.ts';
import { tileLine, tilePicture } from '../frame/tiles.ts';
import { stadiumChip, ticketsChip } from './league-strip.ts';

type Stadium = Ladder['stadiums'][number];
type League = Stadium['leagues'][number];

const { boards, tour, leagueScreenTexts: words } = textCatalogue;
/** A league that opens at this many players never opens. */
const outOfReach = 100_000;

const cupOf = (league: League) =>
  picture(leaguePictures(leagueOf(league).id).picture, '', 'bd-league-cup', underMask(league.mine));
const emblemOf = (league: League) => leagueEmblem(leagueOf(league).step, { size: 'md' });
const capChip = (league: League) =>
  stadiumChip(leagueOf(league).stadiumId, words.statCapChip(leagueStatCap(league)));

/**
 * The badge takes its rank from the band's position in the list, not from its places: the third
 * band gets rank 3 even if it covers places 4 to 10. The bands must therefore come best first.
 */
const bandCard = (band: PrizeBand, index: number) => {
  const [from, to] = band.places;
  return div(
    'tr-card',
    div('row', rankBadge(index + 1, boards.ladderPlaces(from, to)), bold(words.prizeTierHeading(from, to))),
    div('bd-band-prizes', allPrizeTiles(band).map(tileLine)),
  );
};

const prizeSheet = (league: League) => {
  const { stadiumId, prizes } = leagueOf(league);
  // The close button reads `handle`, which is assigned further down. That works because the
  // callback runs on a tap, when the sheet already exists.
  const top = div(
    'row',
    cupOf(league),
    div(
      'col grow',
      h('h2', null, bold(leagueName(league.id, league.name))),
      div('tr-chips', stadiumChip(stadiumId), emblemOf(league), capChip(league)),
    ),
    iconButton('cross', textCatalogue.ui.close, () => handle.close()),
  );
  const body = div('live-sheet-body col', prose(words.prizesSheetNote, 'soft small'), prizes.map(bandCard));
  const handle = sheet([top, body], { bare: true, cls: 'bd-sheet' });
  return handle;
};

/**
 * Picks what the chip says about access. An open league gives its player count. A closed one with
 * `opensAt` 200 gives that number, while 0 or 100,000 and above falls back to the stadium's lowest
 * level.
 */
const population = ({ open, players, opensAt }: League, stadium: Stadium) => {
  if (open) return tour.teams.players(players);
  return opensAt > 0 && opensAt < outOfReach
    ? words.opensAtPlayers(opensAt)
    : words.unlockAtLevel(stadium.minLevel);
};

/**
 * Takes what can change, such as `mine`, `open` and the player count, from the reply, and the
 * stadium and prizes from the league rules by way of `leagueOf`.
 */
const leagueCard = (league: League, stadium: Stadium, showPrizes: () => void) => {
  const { id, stadiumId, prizes } = leagueOf(league);
  const name = leagueName(league.id, league.name);
  const all = button(words.allPrizesBtn, { size: 'small', onTap: showPrizes });
  // The visible words are the same on all cards, so the label adds the league's name to tell the
  // buttons apart for a screen reader.
  all.setAttribute('aria-label', `${name} — ${boards.prizeInfo}`);
  const here = h(
    'span',
    { class: 'tr-chip gold', 'aria-label': textCatalogue.stadiums101.here },
    words.hereShort,
  );
  // Shows the best band's prizes, four tiles at most. The league must have at least one band, or
  // reading `parts` throws.
  const firstPrize = boardPrizeTiles(prizes[0].parts, 1)
    .slice(0, 4)
    .map(tile =>
      span(
        'tr-tile',
        tilePicture(tile, underMask(league.mine)),
        tile.amount !== null && bold(groupedNumber(tile.amount)),
      ),
    );
  const card = h(
    'div',
    {
      class: classes('bd-stop', league.mine && 'mine', !league.open && 'locked'),
      role: 'listitem',
      'data-stadium': stadiumId,
      'data-league': id,
    },
    div(
      'tr-chips',
      stadiumChip(stadiumId),
      span('small', words.levelBand(stadium.minLevel, stadium.maxLevel)),
      spacer(),
      league.mine ? here : !league.open && toneChip('dim', sign('lock')),
    ),
    div('bd-stop-hero', cupOf(league), bold(name), emblemOf(league)),
    div(
      'tr-chips',
      capChip(league),
      ticketsChip(words.ticketsPerDayChip(league.ticketsPerDay)),
      toneChip('dim', sign('friends'), population(league, stadium)),
    ),
    div('bd-stop-prize', capsLabel(words.topPrizeLabel), span('tr-tiles mini', firstPrize)),
    all,
  );
  // The whole card opens the prizes. Taps on the button are skipped because it calls `showPrizes`
  // itself; otherwise one tap would open the sheet, close it and open it again.
  on(card, 'tap', ({ target }) => {
    if (!(target instanceof Element && target.closest('button'))) showPrizes();
  });
  return card;
};

/** Makes the road and returns the function that draws it. */
export const leagueRoad = ({ session }: Pick<Shell, 'session'>, cleanups: Cleanups) => {
  // One element serves all draws. The screen relies on getting the same one back, as it then
  // leaves it in place.
  const road = h('div', { class: 'bd-road', role: 'list', 'data-keep-scroll': true });
  let openSheet: SheetHandle | null = null;
  let scrolledTo: string | null = null;
  // The sheet is closed together with the screen, so it can't stay open after the road is gone.
  cleanups.add(() => openSheet?.close());

  return ({ stadiums }: Ladder) => {
    // `flatMap` makes a new array, so the sort leaves the order within the reply untouched. The
    // links below need neighbours to be in order of step.
    const stops = stadiums
      .flatMap(stadium => stadium.leagues.map(league => ({ stadium, league })))
      .sort((one, other) => one.league.step - other.league.step);
    const mine = stops.find(({ league }) => league.mine)?.league;
    // If the reply marks no league as the player's, the session's league decides, and without that
    // step 1.
    const myStep = mine ? leagueOf(mine).step : (session.me?.league?.step ?? 1);
    const parts = stops.flatMap(({ league, stadium }, index) => {
      const card = leagueCard(league, stadium, () => {
        // Closes the sheet opened before, so that there is one at a time and the cleanup above
        // knows which to close.
        openSheet?.close();
        openSheet = prizeSheet(league);
      });
      if (index === 0) return [card];
      const [from, to] = [leagueOf(stops[index - 1].league), leagueOf(league)];
      const style = { '--from': `var(--${from.stadiumId})`, '--to': `var(--${to.stadiumId})` };
      // A link stands before every card but the first and runs from the previous stadium's colour
      // to this one's. With `myStep` 3, the links into steps 2 and 3 are reached and the one into
      // step 4 is still to come.
      return [h('i', { class: `bd-link ${to.step <= myStep ? 'reached' : 'future'}`, style }), card];
    });
    road.replaceChildren(...parts);
    // Scrolls once per league, so a refresh doesn't pull the road away from where the player has
    // moved it; a change of league scrolls again. It waits for the next frame because the caller
    // puts the road on the page after this function returns.
    if (mine && mine.id !== scrolledTo) {
      scrolledTo = mine.id;
      const centred = {
        inline: 'center',
        block: 'nearest',
        behavior: motionOn() ? 'smooth' : 'auto',
      } as const;
      requestAnimationFrame(() => road.querySelector('.mine')?.scrollIntoView(centred));
    }
    return road;
  };
};
