import type { LobbyPerson, LobbyState } from '../../rules/people/lobby.ts';

export const isRobotPerson = ({ id }: LobbyPerson) => id === null;

/** A key that stays the same for a person, even if something about them changes. */
export const personKey = ({ id, robotId, robotSeed, name }: LobbyPerson) =>
  id === null ? `r:${robotId ?? robotSeed ?? name}` : `p:${id}`;

export const personState = (person: LobbyPerson): LobbyState =>
  isRobotPerson(person) ? 'available' : person.state;

const poseClips = { stand: 'idle', cup: 'idle', sit: 'player_no_medal', streak: 'player_streak' };

export const poseOf = ({ pose }: LobbyPerson) => (pose && Object.hasOwn(poseClips, pose) ? pose : 'stand');
export const clipForPose = (pose: keyof typeof poseClips) => poseClips[pose];

type Circumstances = { online: boolean; gold: number | null; fee: number | null };

/** Whether the player could play now, as far as the phone itself knows. */
export const personAvailability = ({ online, gold, fee }: Circumstances): LobbyState => {
  if (!online) return 'offline';
  return gold !== null && fee !== null && gold < fee ? 'busy' : 'available';
};

/**
 * The server knows more than the phone. But a player who has just heard from it can't be offline, so they count as
 * busy.
 */
export const ownLobbyState = (local: LobbyState, server: LobbyState | null): LobbyState => {
  if (local !== 'available' || !server) return local;
  return server === 'offline' ? 'busy' : server;
};
