import type { MatchMessages } from '../../../rules/match/messages.ts';
import { textCatalogue } from '../../../text/index.ts';
import type { KickFlow } from './kick-flow.ts';
import type { Live } from './state.ts';

/** Nothing that the player did, or could do anything about. */
const refusedInSilence = ['emoji', 'pong', 'shown', 'done'];

const refusalText = (reason: string): string => {
  const { online, itemFx } = textCatalogue;
  const texts: Record<string, string> = { ...itemFx.problems, ...online.refused };
  return Object.hasOwn(texts, reason) ? texts[reason] : online.refusedOther;
};

export const onRefused = (
  { state, hud, items }: Live,
  flow: KickFlow,
  { type, reason }: MatchMessages['refused'],
) => {
  const role = state.kick?.sync.role;
  if (type === 'useItem') items.dock?.refused();
  if (type === 'shotInput' && role === 'shooter') {
    flow.takeShotBack();
    if (reason !== 'funChipOnly' && reason !== 'funCurveOnly') return;
  }
  if (refusedInSilence.includes(type) || (type === 'diveInput' && role === 'keeper')) return;
  hud.refuse(refusalText(reason));
};

/** Shows a use, and what it changes about the keeper that the ball will meet. */
export const onItemUsed = ({ state, play, sounds, items }: Live, used: MatchMessages['itemUsed']) => {
  items.used(used);
  const sync = state.kick?.sync;
  if (sync?.kick !== used.kick || sync.result) return;
  sync.onItemUsed(used);
  play.setKeeperScale(sync.keeper.scale);
  if (used.side !== state.you || state.watching) return;
  sounds.humItem(used.item);
  if (sync.role !== 'keeper' || !used.stats) return;
  sync.setDefence(used.stats.defence);
  play.setDive(play.inGoal.dive, used.stats.defence);
};
