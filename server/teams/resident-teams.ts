/*
 * Writes the residents' teams into the table of teams from a fixed list. The place in that list,
 * counted from 0, becomes the team's `residents` number and also decides its id, crest and door.
 * Moving a name within the list would therefore give it another identity.
 */
import { nameKey } from '../../src/rules/people/names.ts';
import { crestShapes } from '../../src/rules/people/teams.ts';
import { sql } from '../frame/database.ts';

/** Each name with its emblem. */
const founded = {
  'All Stars': 'vio', 'Red Foxes': 'fox', 'Sky Hawks': 'fal', 'Gold Lions': 'cro', 'Night Owls': 'lan', 'Storm Bulls': 'gal',
  'White Eagles': 'sum', 'Iron Wolves': 'gra', 'Red Lions': 'fla', 'Blue Stars': 'ori', 'North FC': 'nor', 'City Wolves': 'lyn',
  Harbour: 'anc', 'Royal Eagles': 'kin', 'Green Hills': 'fer', 'Iron Bears': 'bad', 'Sun Valley': 'ech', 'River Town': 'dol',
  'Black Hawks': 'rav', 'Golden Bay': 'cor', 'Storm United': 'com', 'Old Bridge': 'bri', 'White Rock': 'cas', 'Silver Foxes': 'arr',
}; // biome-ignore format: a table

export const residentTeamNames = Object.keys(founded);

/** Two in three are open to players. */
export const foundResidentTeams = () => {
  for (const [place, [name, club]] of Object.entries(founded).entries()) {
    // The third team, at place 2, gets the colours 2 and 1 (13 % 12), the id rt3 and a closed
    // door. The two colours never match: they lie 4 * place + 3 apart, an odd number and so no
    // multiple of 12.
    const crest = {
      shape: crestShapes[place % crestShapes.length],
      colours: [place % 12, (place * 5 + 3) % 12],
    };
    sql.run(
      'INSERT INTO teams (id, name, name_key, club, crest, door, residents) VALUES (?, ?, ?, ?, ?, ?, ?)',
      ...[
        `rt${place + 1}`,
        name,
        nameKey(name),
        club,
        JSON.stringify(crest),
        place % 3 === 2 ? 'closed' : 'open',
        place,
      ],
    );
  }
};
