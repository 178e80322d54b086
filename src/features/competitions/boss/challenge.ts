/*
 * Takes the player on from whatever the boss store holds: a pairing for the coach, a toast once
 * the ladder is done, or a request for a seat against the next boss. A granted seat leads to the
 * pairing scene, and a refusal ends in a message.
 */
import { notEnough } from '../../../panels/not-enough.ts';
import { bossChallengeError } from '../../../rules/competitions/boss.ts';
import type { Shell } from '../../../shell/context.ts';
import { tellOffline } from '../../../shell/guarded.ts';
import { bossStore } from '../../../stores/boss.ts';
import { textCatalogue } from '../../../text/index.ts';
import { toast } from '../../../ui/notices/notices.ts';
import { askForSeat, sayRefusal } from '../frame/seat.ts';

export const challengeBoss = async ({ api, nav, session }: Shell, button?: Element) => {
  const words = textCatalogue.boss101;
  const { view } = bossStore;
  if (!view) return tellOffline(); // The store forgets the boss when the connection is lost.
  if (view.kind === 'coach') return nav.open('pairing', { stadium: 'park', mode: 'coach' });
  if (view.kind === 'done') return toast(words.doneText, 'info');
  if (view.kind !== 'boss') return;

  const { figure, id } = view.boss;
  const asked = await askForSeat({
    key: `boss:${id}`,
    ask: requestId => api.call('POST /boss/challenge', { body: { requestId } }),
    enter(matched) {
      nav.open('pairingScene', { kind: 'direct', matched, opponentStats: figure.stats });
      return nav.opened();
    },
    button,
  });
  if (!asked) return;
  const why = bossChallengeError(asked.refusal);
  if (why === 'gold') {
    // A session without a player or a wallet counts as 0 gold.
    const have = session.me?.wallet?.gold ?? 0;
    await notEnough({ money: 'gold', need: view.match.fee, have, thing: words.challengeName(figure.name) });
    return;
  }
  sayRefusal(asked.refusal);
  // Loads the store again after a refusal the rules recognise, so the screens stop drawing from
  // the view that led to it. A gold shortage has already returned above.
  if (why !== 'other') await bossStore.load(api);
};
