// Who may read and write where.
import { publicChannel, teamChannel } from '../../../src/rules/people/chat.ts';
import { refuse } from '../../frame/refusals.ts';
import { online } from '../../players/online.ts';
import { otherPlayer } from '../../players/refs.ts';
import { membershipOf, playersOf } from '../../teams/roster.ts';

export type Channel = {
  /** What its lines are kept under. */
  key: string;
  /** What the player who asked calls it. */
  name: string;
  /** Only a private talk has one. */
  partner?: string;
  /** Who is to hear a new line. */
  readers(): string[];
};

export const everybodysChannel: Channel = {
  key: publicChannel,
  name: publicChannel,
  readers: online.everybody,
};

export const teamChannelOf = (player: string): Channel | null => {
  const team = membershipOf(player)?.team;
  return team
    ? { key: teamChannel(team.id), name: teamChannel(team.id), readers: () => playersOf(team) }
    : null;
};

/** Refuses a channel that isn't the player's. */
export const channelOf = (player: string, name: string): Channel => {
  const [kind, id = ''] = name.split(':');
  if (name === publicChannel) return everybodysChannel;
  if (kind === 'team') {
    const own = teamChannelOf(player);
    return own?.name === name ? own : refuse('noTeam');
  }
  if (kind !== 'private') return refuse('badRequest', { field: 'channel' });
  const partner = otherPlayer(player, id);
  return { key: `talk:${[player, partner].sort().join()}`, name, partner, readers: () => [player, partner] };
};

export const mayRead = (player: string, key: string) =>
  key === publicChannel ||
  key === teamChannelOf(player)?.key ||
  (key.startsWith('talk:') && key.split(/[:,]/).includes(player));
