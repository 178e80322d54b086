// The rows of the friends screen's four lists.

import { ownEntry } from '../../../base/own-entry.ts';
import { session } from '../../../net/session.ts';
import { answerFriend, askFriend, removeFriend, unblockPlayer } from '../../../panels/friends/actions.ts';
import { agoWords, watchingText } from '../../../panels/friends/words.ts';
import { personName } from '../../../panels/person-name.ts';
import { canWatch, watchButton } from '../../../panels/watch-button.ts';
import type { FriendList, PlayerRef, RecentOpponent } from '../../../rules/people/friends.ts';
import type { Presence } from '../../../rules/people/hub.ts';
import type { Shell } from '../../../shell/context.ts';
import { nav } from '../../../shell/nav.ts';
import { friendsStore } from '../../../stores/friends.ts';
import { dotted, errorText, textCatalogue } from '../../../text/index.ts';
import { type ButtonSpec, button, type Child, h, iconButton, tag, toast } from '../../../ui/index.ts';
import { lobbyStadium } from '../../../world/stadium/choice/rooms.ts';
import { feeIn, startChallenge } from '../challenge.ts';
import { tappable } from '../parts.ts';

type Friend = FriendList['friends'][number];
/** Makes a row. It is called only when the row comes into view. */
export type Row = () => HTMLElement;

/**
 * Reckoned against the server's clock, since the times in the lists are compared with it and the
 * device's clock may differ.
 */
const ago = (at: number) => agoWords(at, session.serverNow());
const note = (text: string) => h('small', { class: 'live-ellipsis soft' }, text);
const small = (label: string, spec: ButtonSpec) => button(label, { size: 'small', ...spec });

/**
 * The frame shared by all four lists: name and level over `middle`, then `actions`, then an arrow.
 * The name part and the arrow open the same player card. Empty `actions` give the row the class
 * `no-action`, so pass null rather than an empty array, which would count as an action.
 */
const playerRow = (player: RecentOpponent['player'], middle: Child, actions: Child, dim = false) => {
  const openCard = () => nav.open('playerCard', { seed: player });
  const who = h(
    'button',
    { class: 'so-lines fr-who', type: 'button' },
    h('span', { class: 'row' }, personName(player), h('small', { class: 'yellow' }, `★ ${player.level}`)),
    middle,
  );
  return h(
    'div',
    {
      class: ['so-row fr-row', dim && 'dim', !actions && 'no-action'].filter(Boolean).join(' '),
      'data-player': player.id,
    },
    tappable(who, openCard),
    actions,
    iconButton('right', textCatalogue.friends101.open, openCard),
  );
};

/**
 * Stadium and fee are read once, when the button is made. The tap sends the same fee that the
 * button shows as its price, even if the preference has changed since.
 */
const challengeButton = (shell: Shell, { id }: PlayerRef) => {
  const stadium = lobbyStadium(shell.prefs);
  const fee = feeIn(stadium);
  // False for every stadium but the cup, where the text of the error becomes the reason for the
  // lock.
  const onlyByQueue = stadium === 'cup' && errorText({ error: 'forbidden', reason: 'cupQueueOnly' });
  const made = small(textCatalogue.friends101.challenge, {
    kind: 'main',
    icon: 'play',
    price: fee === null ? null : { gold: fee },
    locked: onlyByQueue || null,
    onTap(pressed) {
      // With no known fee the button shows no price, and a tap only reports the failure instead of
      // starting a challenge.
      if (fee === null) toast(textCatalogue.ui.failed, 'bad');
      else void startChallenge(shell, { target: { id }, stadium, fee, button: pressed });
    },
  });
  made.dataset.act = 'challenge';
  return made;
};

/** Why a friend can't be challenged. Of one who looks on at a match, the word beside the name says it already. */
const presenceNote = (presence: Presence) => {
  const { state, lastOnline } = presence;
  const { inMatch, busy } = textCatalogue.friends101;
  // Without a last time online there is nothing to say, and the null leaves the row with no
  // action.
  if (state === 'offline') return lastOnline ? note(ago(lastOnline)) : null;
  return watchingText(presence) ? null : note(state === 'match' ? inMatch : busy);
};

/**
 * Tried in order: a free friend can be challenged, one in a watchable match can be watched, and
 * for the others a short note takes the button's place.
 */
const friendAction = (shell: Shell, { player, presence }: Friend) => {
  if (presence.state === 'free') return challengeButton(shell, player);
  return canWatch(player, presence) ? watchButton(player, 'small') : presenceNote(presence);
};

const isAway = ({ presence }: Friend) => presence.state === 'offline';

/**
 * Sorts a copy, so the store's list keeps its order. Friends who are not offline come first, then
 * those with the later `lastOnline`, then names by alphabet. Of two offline friends last seen at
 * 500 and 300, the first comparison gives 0 and the second 300 - 500 = -200, so the one seen at
 * 500 leads. A missing time counts as 0 and goes last within its group.
 */
export const friendRows = (shell: Shell, { friends }: FriendList): Row[] =>
  friends
    .toSorted(
      (one, other) =>
        Number(isAway(one)) - Number(isAway(other)) ||
        (other.presence.lastOnline ?? 0) - (one.presence.lastOnline ?? 0) ||
        one.player.name.localeCompare(other.player.name),
    )
    .map(friend => () => {
      const { player, presence } = friend;
      // What the friend is watching replaces the plain word for the state, which is why
      // `presenceNote` keeps silent in that case.
      const words = watchingText(presence) ?? textCatalogue.friends101.state[presence.state];
      const state = h(
        'small',
        { class: 'fr-state' },
        h('i', { class: `es-status-dot ${presence.state}` }),
        words,
      );
      return playerRow(player, state, friendAction(shell, friend), isAway(friend));
    });

const acceptButton = (player: PlayerRef) =>
  small(textCatalogue.social.friends.accept, {
    kind: 'good',
    icon: 'check',
    onTap: pressed => answerFriend(player, true, pressed),
  });

const unblockButton = (player: PlayerRef) =>
  small(textCatalogue.social.friends.unblock, { onTap: pressed => unblockPlayer(player, pressed) });

/**
 * Requests that wait for the player's answer come before those the player has sent. The sent ones
 * are dimmed and can only be withdrawn, through the same call that removes a friend.
 */
export const requestRows = ({ incoming, outgoing }: FriendList): Row[] => {
  const { friends101, social } = textCatalogue;
  return [
    ...incoming.map(
      ({ player, at }) =>
        () =>
          playerRow(player, note(dotted(friends101.incoming, ago(at))), [
            acceptButton(player),
            small(social.friends.decline, { onTap: pressed => answerFriend(player, false, pressed) }),
          ]),
    ),
    ...outgoing.map(({ player, at }) => () => {
      const cancel = small(social.friends.cancel, { onTap: pressed => removeFriend(player, pressed) });
      return playerRow(player, note(dotted(friends101.outgoing, ago(at))), cancel, true);
    }),
  ];
};

const recentAction = ({ id, ...rest }: RecentOpponent['player']) => {
  // An opponent without an ID can't be befriended, and neither can the player. Both rows keep only
  // the way to the card.
  if (id === null || id === session.me?.id) return null;
  const { friend, sent, add } = textCatalogue.social.friends;
  // Puts the ID back after the check above, so that its type no longer allows null and the friend
  // actions accept it.
  const player = { id, ...rest };
  // Functions rather than finished elements, so only the button for the actual relation is built.
  const byRelation = {
    friend: () => tag(friend, 'good'),
    requestedByMe: () => tag(sent, 'dim'),
    requestedByThem: () => acceptButton(player),
    blocked: () => unblockButton(player),
    none: () => small(add, { icon: 'addFriend', onTap: pressed => askFriend(player, pressed) }),
  };
  // The relation is looked up when the row is built, not when the list was loaded. An unknown one
  // counts as `none` and offers to add the player.
  return byRelation[friendsStore.relationOf(id) ?? 'none']();
};

export const recentRows = (recent: RecentOpponent[]): Row[] =>
  recent.map(
    ({ player, result, at }) =>
      () =>
        playerRow(
          player,
          note(dotted(ownEntry(textCatalogue.social.friends.result, result), ago(at))),
          recentAction(player),
        ),
  );

export const blockedRows = ({ blocked }: FriendList): Row[] =>
  blocked.map(player => () => playerRow(player, null, unblockButton(player), true));
