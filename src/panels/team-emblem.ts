// How a team is shown: its emblem, its colour and its name.

import { ownEntry } from '../base/own-entry.ts';
import { textCatalogue, translateName } from '../text/index.ts';
import { persianWords } from '../text/persian.ts';
import { h } from '../ui/element.ts';
import { clubCodes, emblemBackground } from '../ui/widgets/flags.ts';

// biome-ignore format: a list
const crestPalette = ['#ffd23f', '#ff8a3d', '#ef476f', '#b5179e', '#7b61ff', '#3a86ff', '#2ec4f1', '#06d6a0', '#7ac74f', '#f4f1de', '#8d99ae', '#1b263b'];

export const crestColour = (index?: number) => crestPalette[index ?? 0] ?? crestPalette[0];

/** The emblem of a new team, and of a team whose emblem isn't known. */
export const newClub = clubCodes[6];

export const teamClub = ({ club = '' }: { club?: string }) => (clubCodes.includes(club) ? club : newClub);

export const clubEmblem = (club: string, sizeEm = 2.2, label?: string) =>
  h('span', {
    class: 'tm1-emblem',
    'data-club': club,
    role: label && 'img',
    'aria-label': label,
    style: {
      display: 'inline-block',
      flex: 'none',
      width: `${sizeEm}em`,
      height: `${sizeEm}em`,
      background: emblemBackground(teamClub({ club })) ?? 'none',
    },
  });

/** Only the game's own teams have a Persian name. A player's team may be called like a stadium, and stays as typed. */
export const translateTeamName = (name: string) =>
  ownEntry(textCatalogue.team101.builtInNames, name) ??
  (ownEntry(persianWords()?.teamNames ?? {}, name) ? translateName(name) : name);

export const teamClubEmblem = (team: { name: string; club?: string }, sizeEm = 2.2) =>
  clubEmblem(teamClub(team), sizeEm, translateTeamName(team.name));
