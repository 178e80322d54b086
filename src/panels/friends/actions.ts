// Asking, answering and blocking. Each returns the new relation to the player, or null when nothing changed.
import { api } from '../../net/api.ts';
import type { PlayerRef, Relation } from '../../rules/people/friends.ts';
import { friendsStore } from '../../stores/friends.ts';
import { textCatalogue } from '../../text/index.ts';
import { busy, dialog, type ToastKind, toast } from '../../ui/index.ts';

type Outcome = (relation: Relation) => [text: string, tone: ToastKind];

const change = async (
  player: PlayerRef,
  button: Element,
  call: () => Promise<{ relation: Relation }>,
  outcome: Outcome,
) => {
  const result = await busy(button, call);
  if (!result.ok) return null;
  const { relation } = result.value;
  toast(...outcome(relation));
  friendsStore.setRelation(player, relation);
  void friendsStore.reload();
  return relation;
};

const post = (action: 'request' | 'remove' | 'block' | 'unblock', player: string) => () =>
  api.call(`POST /friends/${action}`, { body: { player } });

const words = () => textCatalogue.social.done;

const asked =
  (name: string): Outcome =>
  relation => [relation === 'friend' ? words().friends(name) : words().asked(name), 'good'];

export const askFriend = (player: PlayerRef, button: Element) =>
  change(player, button, post('request', player.id), asked(player.name));

/** Sends a request to a player of whom only the id is known. */
export const askFriendById = async (id: string, button: Element) => {
  const result = await busy(button, post('request', id));
  if (!result.ok) return null;
  const { relation } = result.value;
  toast(...asked(id)(relation));
  void friendsStore.reload();
  return relation;
};

export const answerFriend = (player: PlayerRef, accept: boolean, button: Element) =>
  change(
    player,
    button,
    () => api.call('POST /friends/answer', { body: { player: player.id, accept } }),
    () => (accept ? [words().friends(player.name), 'good'] : [words().declined, 'info']),
  );

export const removeFriend = (player: PlayerRef, button: Element) =>
  change(player, button, post('remove', player.id), () => [words().cancelled, 'info']);

export const unblockPlayer = (player: PlayerRef, button: Element) =>
  change(player, button, post('unblock', player.id), () => [words().unblocked(player.name), 'info']);

export const blockPlayer = async (player: PlayerRef, button: Element) => {
  const { card } = textCatalogue.social;
  const sure = await dialog({
    title: card.blockTitle(player.name),
    text: card.blockText,
    icon: 'block',
    actions: [
      { label: card.no, value: false },
      { label: card.yesBlock, value: true, kind: 'buy' },
    ],
  });
  if (!sure) return null;
  return change(player, button, post('block', player.id), () => [words().blocked(player.name), 'info']);
};
