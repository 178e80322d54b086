import type { MatchMessages } from '../../../../rules/match/messages.ts';
import { textCatalogue } from '../../../../text/index.ts';
import type { KickFlow } from '../kick/kick-flow.ts';
import type { MatchDesk } from '../state.ts';

/** When one of these is refused, the player isn't told: they can do nothing about it. */
const refusedInSilence = ['emoji', 'pong', 'shown', 'done'];

const refusalText = (reason: string): string => {
  const { online, itemFx } = textCatalogue;
  const texts: Record<string, string> = { ...itemFx.problems, ...online.refused };
  return Object.hasOwn(texts, reason) ? texts[reason] : online.refusedOther;
};

export const onRefused = (
  { state, hud, items }: MatchDesk,
  flow: KickFlow,
  { type, reason }: MatchMessages['refused'],
) => {
  const role = state.kick?.role;
  if (type === 'useItem') items.dock?.refused();
  if (type === 'shotInput' && role === 'shooter') {
    flow.takeShotBack();
    if (reason !== 'funChipOnly' && reason !== 'funCurveOnly') return;
  }
  if (refusedInSilence.includes(type) || (type === 'diveInput' && role === 'keeper')) return;
  // A chip begins with a pull at the ball.
  hud.refuse(refusalText(reason), reason === 'funChipOnly' ? 'pull' : 'swipe');
};

/** Shows that an item has been used, and what it changes about the keeper that the ball will meet. */
export const onItemUsed = ({ state, play, sounds, items }: MatchDesk, used: MatchMessages['itemUsed']) => {
  items.used(used);
  const { kick } = state;
  if (kick?.kick !== used.kick || kick.result) return;
  kick.onItemUsed(used);
  play.setKeeperScale(kick.keeper.scale);
  if (used.side !== state.you || state.sitsOut) return;
  sounds.humItem(used.item);
  if (kick.role !== 'keeper' || !used.stats) return;
  kick.setDefence(used.stats.defence);
  play.setDive(play.inGoal.dive, used.stats.defence);
};
