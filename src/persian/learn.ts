// Importing this file lets the game speak Persian: from then on `setLanguage('fa')` switches to it.
import { residentTeamNamesFa } from '../rules/people/resident-teams.ts';
import { learnPersian } from '../text/persian.ts';
import { persianOverlay } from './catalogue.ts';
import { eventNamesFa, finalsNamesFa } from './names.ts';

learnPersian({
  catalogue: persianOverlay,
  eventNames: eventNamesFa,
  finalsNames: finalsNamesFa,
  teamNames: residentTeamNamesFa,
});
