import * as bets from './bets.ts';
import * as boards from './boards.ts';
import * as chance from './chance.ts';
import * as clubs from './clubs.ts';
import * as collection from './collection.ts';
import * as dock from './dock.ts';
import * as errors from './errors.ts';
import * as events from './events.ts';
import * as fun from './fun.ts';
import * as itemDescriptions from './item-descriptions.ts';
import * as knockout from './knockout.ts';
import * as league from './league.ts';
import * as lobby from './lobby.ts';
import * as locker from './locker.ts';
import * as match from './match.ts';
import * as online from './online.ts';
import * as pass from './pass.ts';
import * as people from './people.ts';
import * as playerCards from './player-cards.ts';
import * as profile from './profile.ts';
import * as progress from './progress.ts';
import * as rewards from './rewards.ts';
import * as rivals from './rivals.ts';
import * as shell from './shell.ts';
import * as shop from './shop.ts';
import * as social from './social.ts';
import * as stadiums from './stadiums.ts';
import * as start from './start.ts';
import * as teams from './teams.ts';
import * as tour from './tour.ts';
import * as units from './units.ts';
import * as watching from './watching.ts';
import * as wheels from './wheels.ts';
import * as widgets from './widgets.ts';

/**
 * Every word on the screen, in the language of the moment. A switch rewrites the texts in place and never replaces
 * a section, so a screen may keep a section for good and must read its texts when it draws.
 */
export const textCatalogue = {
  ...shell,
  ...lobby,
  ...widgets,
  ...errors,
  ...match,
  ...online,
  ...dock,
  ...start,
  ...profile,
  ...playerCards,
  ...locker,
  ...shop,
  ...chance,
  ...collection,
  ...rewards,
  ...progress,
  ...pass,
  ...stadiums,
  ...league,
  ...events,
  ...wheels,
  ...boards,
  ...tour,
  ...teams,
  ...clubs,
  ...knockout,
  ...rivals,
  ...bets,
  ...people,
  ...social,
  ...watching,
  ...fun,
  ...units,
  ...itemDescriptions,
};
