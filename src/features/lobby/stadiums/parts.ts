// What the list of stadiums and the way into one have in common.
import './stadiums.css';
import { bottomBar } from '../../../panels/bottom-bar.ts';
import { picture } from '../../../panels/picture.ts';
import type { Shell } from '../../../shell/context.ts';
import { textCatalogue } from '../../../text/index.ts';
import { button, h } from '../../../ui/index.ts';
import type { KnownStadium } from '../../../world/stadium/looks.ts';
import { stadiumIconPath } from '../../../world/stadium/rooms.ts';

/** How long the list took to come last time; both screens show it as the ping. */
export const listTiming: { ms: number | null } = { ms: null };

/** A room's picture under a scrim, over a floodlit sky in the room's colour for as long as it is missing. */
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
export const stadiumsBar = ({ session, nav }: Pick<Shell, 'session'> & Partial<Pick<Shell, 'nav'>>) => {
  const locker = button(textCatalogue.lobbyHome.locker, {
    kind: 'buy',
    icon: 'shirt',
    onTap: () => nav?.open('locker'),
  });
  const bar = bottomBar({ session, end: locker, onPlus: nav && (() => nav.open('bank')) });
  bar.setPing(listTiming.ms);
  return bar;
};

/** Fails when the server doesn't let the player in; the phone then keeps its choice as it was. */
export const saveStadiumChoice = async ({ api, session, prefs }: Shell, stadium: string) => {
  if (session.flag('lobbyWhere')) await api.call('POST /lobby/where', { body: { stadium } });
  prefs.stadium = stadium;
  prefs.save();
};
