// What the list of stadiums and the way into one have in common.
import './stadiums.css';
import { bottomBar } from '../../../panels/bottom-bar.ts';
import { picture } from '../../../panels/picture.ts';
import type { Shell } from '../../../shell/context.ts';
import { textCatalogue } from '../../../text/index.ts';
import { button, h } from '../../../ui/index.ts';
import { stadiumIconPath } from '../../../world/stadium/choice/rooms.ts';
import type { KnownStadium } from '../../../world/stadium/looks.ts';

/** How long the list took to come last time; both screens show it as the ping. */
export const listTiming: { ms: number | null } = { ms: null };

/**
 * A stadium's picture, darkened for the words on it. While it is missing, a floodlit sky in the stadium's colour
 * shows.
 */
export const stadiumPicture = (entry: Omit<KnownStadium, 'name'>) =>
  h(
    'div',
    { class: 'sd-picture', 'data-stadium': entry.id },
    picture({ pack: 'icons.stadiums', path: stadiumIconPath(entry) }, ''),
  );

export const leagueTickets = (count = 1) => [
  picture({ pack: 'icons.goods', path: 'icons/goods/league-ticket.webp' }, '', 'sd-ticket'),
  textCatalogue.stadiums101.ticketsChip(count),
];

/** Without `nav` its buttons lead nowhere. */
export const stadiumsBar = (nav?: Shell['nav']) => {
  const locker = button(textCatalogue.lobbyHome.locker, {
    kind: 'buy',
    icon: 'shirt',
    onTap: () => nav?.open('locker'),
  });
  const bar = bottomBar({ end: locker, onPlus: nav && (() => nav.open('bank')) });
  // Players who come straight from the cup have loaded no list: the bar then measures the connection itself.
  if (listTiming.ms !== null) bar.setPing(listTiming.ms);
  return bar;
};

/**
 * Saves the chosen stadium. This fails when the server doesn't let the player in; the phone then keeps its choice
 * as it was.
 */
export const saveStadiumChoice = async ({ api, session, prefs }: Shell, stadium: string) => {
  if (session.flag('lobbyWhere')) await api.call('POST /lobby/where', { body: { stadium } });
  prefs.stadium = stadium;
  prefs.save();
};
