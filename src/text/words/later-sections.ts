// Which file has a section of `textCatalogue`; its Persian has the same name in src/persian/words/.
// The words of the features behind "Play", which are loaded with them.
export { bet } from './bets.ts';
export { boards } from './boards.ts';
export { chat101, friends101, news101, newsHubTexts } from './chat-friends-news.ts';
export { team101 } from './clubs.ts';
export { collection } from './collection.ts';
export { hudLayout, itemFx, itemLoadout } from './dock.ts';
export { events } from './events.ts';
export { knockout } from './knockout.ts';
export { league } from './league.ts';
export { leagueScreenTexts } from './league-screens.ts';
export { locker } from './locker.ts';
export { pass } from './pass.ts';
export { social } from './people.ts';
export { cards } from './player-cards.ts';
export { profile } from './profile.ts';
export { progress, progress101 } from './progress.ts';
export { leagueTexts, progressTexts, trainingTexts } from './progress-screens.ts';
export { boss101, legend101 } from './rivals.ts';
export { celebrations, firstKit, items, shop } from './shop.ts';
export { stadiums101, walk101 } from './stadiums.ts';
export { teams, teamsRules } from './teams.ts';
export { tour } from './tour.ts';
export { units101 } from './units.ts';
export { chance, chance101 } from './wheels.ts';
