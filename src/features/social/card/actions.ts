// A card's buttons: befriend, write, block, challenge, watch, train.
import { session } from '../../../net/session.ts';
import { answerFriend, askFriend, blockPlayer, unblockPlayer } from '../../../panels/friends/actions.ts';
import { challengeState } from '../../../panels/player-facts.ts';
import { canWatch, watchButton } from '../../../panels/watch-button.ts';
import type { PlayerRef, Relation } from '../../../rules/people/friends.ts';
import { isResident } from '../../../rules/people/people.ts';
import { canTrain } from '../../../rules/progress/training.ts';
import type { Shell } from '../../../shell/context.ts';
import { nav } from '../../../shell/nav.ts';
import { hmsText } from '../../../text/durations.ts';
import { errorText, textCatalogue } from '../../../text/index.ts';
import { type ButtonSpec, button, h, icon, raw } from '../../../ui/index.ts';
import { lobbyStadium } from '../../../world/stadium/choice/rooms.ts';
import { feeIn, startChallenge } from '../challenge.ts';
import type { CardData } from './data.ts';

/**
 * Resolves to the relation that now holds, or to null when there is no new one to store on the
 * card.
 */
type FriendAction = (player: PlayerRef, button: Element) => Promise<Relation | null>;

/**
 * Builds the row under a card: befriend, write, and block or unblock. The own card, figures
 * without an id and residents get an empty list, and the info tab then leaves the row out.
 */
export const cardFriendButtons = (card: CardData, reload: () => void) => {
  const { id, self } = card.subject;
  // Residents, the game's own players, take no requests and no messages.
  if (self || id === null || isResident(id)) return [];
  const words = textCatalogue.cards.info;
  const player = { id, name: card.name, nation: card.nation, level: card.level };
  const blocked = card.relation === 'blocked';
  // While the player is blocked, this reason locks adding and writing. The unblock button doesn't
  // get it, since it is the way out of that state.
  const locked = blocked ? words.whyNot.blocked : null;
  const small = (label: string, spec: ButtonSpec) => button(label, { size: 'small', ...spec });
  // Turns an action into a tap handler. The new relation goes into `card.profile`, which the
  // card's `relation` getter reads before the friends' store, so it has to be written before
  // `reload` draws the buttons again. On null the card stays as it is.
  const doing = (action: FriendAction) => async (pressed: Element) => {
    const relation = await action(player, pressed);
    if (!relation) return;
    card.profile.relation = relation;
    reload();
  };

  // Picks the first button by relation: a plain label for friends, a locked button while the own
  // request waits, an accept button for their request, and otherwise the button that sends one.
  const befriending = () => {
    if (card.relation === 'friend')
      return h('b', { class: 'pc-friends green' }, raw(icon('check')), words.friends);
    if (card.relation === 'requestedByMe')
      return small(words.requestSent, {
        kind: 'waits',
        icon: 'clock',
        locked: textCatalogue.social.card.waiting(card.name),
      });
    // Both 'none' and 'blocked' end up here, and for 'blocked' the button is locked.
    if (card.relation !== 'requestedByThem')
      return small(words.addFriend, { icon: 'addFriend', kind: 'good', locked, onTap: doing(askFriend) });
    const accept = doing((asker, pressed) => answerFriend(asker, true, pressed));
    return small(words.accept, { icon: 'check', kind: 'good', onTap: accept });
  };
  return [
    befriending(),
    small(words.mail, {
      icon: 'mail',
      locked,
      onTap: () => nav.open('chat', { tab: 'private', with: player }),
    }),
    small(blocked ? words.unblock : words.block, {
      icon: 'block',
      onTap: doing(blocked ? unblockPlayer : blockPlayer),
    }),
  ];
};

/** null in the cup's stadium, where rivals come only from the queue, and for figures that can't be challenged. */
const challengeButton = (shell: Shell, card: CardData) => {
  // A null target means a figure without any id or seed to ask for, so no button is made.
  const { challenge, whyNot } = textCatalogue.cards.info;
  const stadium = lobbyStadium(shell.prefs);
  const target = card.rival;
  if (stadium === 'cup' || !target) return null;

  // Terms for another stadium are out of date: they were asked for before the cup ended.
  const asked = card.lobbyCard?.challenge;
  // Also null while the lobby's answer hasn't come, because a missing stadium never equals the
  // chosen one.
  const terms = asked?.stadium === stadium ? asked : null;
  // The server's fee for this player goes first. `feeIn` stands in until the terms arrive, and a
  // null fee means that the price isn't known, so no price is shown and `challengeState` is told
  // of no stadium.
  const fee = terms?.fee ?? feeIn(stadium);
  const bar = challengeState({
    online: session.state === 'ready',
    state: card.state,
    relation: card.relation,
    stadium: fee === null ? null : stadium,
  });
  // Too little gold doesn't lock the button, because its tap then opens a dialog that offers gold.
  const refusal = bar !== 'offline' && terms?.refusal?.error !== 'insufficient' && terms?.refusal;
  // A refusal from the server explains the lock before the card's own finding does. When offline,
  // `refusal` is false and the text for 'offline' shows instead of an older refusal.
  const made = button(challenge, {
    kind: 'main',
    size: 'wide',
    icon: 'play',
    price: fee === null ? null : { gold: fee },
    locked: refusal ? errorText(refusal) : bar && whyNot[bar],
    onTap: pressed => startChallenge(shell, { target, stadium, fee: fee ?? 0, button: pressed }),
  });
  made.dataset.act = 'challenge';
  return made;
};

/** Whether the next training is free, and otherwise how long the player has to wait for it. */
export const freeTrainingState = ({ training }: CardData) => {
  // The server's training answer wins once it is loaded. Before that, the session's own record
  // lets the button show something at once.
  const free = training ? { ...training, canTrain: canTrain(training) } : session.me?.training;
  // Compared with false on purpose: while nothing is known `canTrain` is undefined, and that must
  // not count as having reached the top.
  const allAtTop = free?.canTrain === false && !training?.offer;
  // Measured against the server's clock, not the device's. With `nextFreeAt` at 95000 and the
  // server at 90000 the wait is 5000 ms; zero or less means free now.
  const waitMs = free?.nextFreeAt === undefined ? null : free.nextFreeAt - session.serverNow();
  const freeNow = !allAtTop && (free?.freeToday === true || (waitMs !== null && waitMs <= 0));
  return { allAtTop, freeNow, waitMs: freeNow || allAtTop ? null : waitMs };
};

/**
 * A null wait covers both the player at the top and an unknown time, and both get the general
 * note.
 */
export const trainingNote = ({ freeNow, waitMs }: ReturnType<typeof freeTrainingState>) => {
  const { training, info } = textCatalogue.cards;
  if (freeNow) return training.freeReady;
  return waitMs === null ? info.trainingNote : training.nextFreeIn(hmsText(waitMs));
};

const trainingButton = (card: CardData) => {
  const words = textCatalogue.cards.info;
  const state = freeTrainingState(card);
  // Becomes an object keyed by currency, so 50 in gold gives { gold: 50 }. It is null until the
  // training answer has come.
  const price = card.training && { [card.training.price.currency]: card.training.price.amount };
  const atTop = state.allAtTop ? words.trainingMax : null;
  const made = button(words.training, {
    kind: 'main',
    size: 'wide',
    icon: 'whistle',
    sub: trainingNote(state),
    price: state.freeNow ? {} : price,
    locked: session.state === 'ready' ? atTop : words.whyNot.offline,
    onTap: () => nav.open('training'),
  });
  made.dataset.act = 'training';
  made.classList.toggle('free', state.freeNow);
  return made;
};

/**
 * Chooses the one large button: training on the own card, watching when the player can be watched,
 * and a challenge otherwise. Watching is tried first, but never for a blocked player, who falls
 * through to the challenge button. The result may be null.
 */
export const mainButton = (shell: Shell, card: CardData) => {
  const { id, self } = card.subject;
  if (self) return trainingButton(card);
  const seen = { state: card.state, mode: card.presence?.mode };
  if (id !== null && card.relation !== 'blocked' && canWatch({ id }, seen))
    return watchButton({ id, name: card.name }, 'main');
  return challengeButton(shell, card);
};
