// Joining the weekly cup, and going into its stadium.
import { invalidateCaches } from '../../../net/cache.ts';
import { levelRequired } from '../../../panels/level-required.ts';
import type { CupView } from '../../../rules/competitions/cup.ts';
import type { AppContext, Shell } from '../../../shell/context.ts';
import { refusalOf } from '../../../stores/loadable.ts';
import { textCatalogue, translateName } from '../../../text/index.ts';
import { callWithRequestId, isHttpError, toast } from '../../../ui/index.ts';
import { stadiumEnterScreen } from '../../lobby/stadiums/enter-screen.ts';
import { saveStadiumChoice } from '../../lobby/stadiums/parts.ts';
import { requestIds, sayRefusal } from '../frame/seat.ts';
import { cupFeeNow } from './rules.ts';

export const showLevelLock = ({ session }: Shell, cup: CupView, level?: number) => {
  const { about, perks } = textCatalogue.kit.levelRequired.cup;
  const feature = translateName(cup.name);
  // `||` also replaces a level of 0, so a missing or zero level falls back to the cup's minimum. A
  // player whose level isn't known counts as level 1.
  const need = level || cup.rules.minLevel;
  void levelRequired({ feature, need, have: session.me?.level || 1, about: about(feature), perks });
};

/** Goes into the cup's stadium, and says whether that worked. */
export const goIntoCup = async (shell: AppContext, cup: CupView, id = cup.stadium.id) => {
  try {
    await saveStadiumChoice(shell, id);
  } catch (failure) {
    // A level refusal gets its dialog and other answers from the server their own message. What
    // isn't an HTTP error is reported as being offline.
    const refusal = refusalOf(failure);
    if (refusal?.error === 'level') showLevelLock(shell, cup, refusal.level);
    else if (isHttpError(failure)) sayRefusal(refusal);
    else toast(textCatalogue.tour.offline, 'bad');
    return false;
  }
  const { prize, online } = cup.stadium;
  // The player may have left the cup while the choice was being saved, and is then not pulled into
  // the stadium. The result is still true, because the choice was saved.
  if (shell.router.current === 'cup')
    shell.router.replace(stadiumEnterScreen(shell), {
      stadium: { id, name: cup.name, feeNow: cupFeeNow(cup), prize, online },
    });
  return true;
};

/** Joins the cup. null when that failed. */
export const joinCup = async (shell: Shell, cup: CupView, team: string | undefined, button: Element) => {
  const { api, session } = shell;
  // The key names the cup by its start along with the team, which keeps attempts for another team
  // or another cup apart.
  const asked = await callWithRequestId(button, requestIds, `cup:${cup.startsAt}:${team}`, requestId =>
    api.call('POST /cup/join', { body: { requestId, team } }),
  );
  if (!asked.ok) {
    const refusal = asked.reason === 'error' ? refusalOf(asked.error) : null;
    if (refusal?.error === 'level') showLevelLock(shell, cup, refusal.level);
    return null;
  }
  const { wallet, repeat } = asked.value;
  // The saved cup and stadium answers date from before joining, so they go before the caller can
  // read them again.
  invalidateCaches(api, 'cup:', 'stadiums:');
  if (wallet) session.patchMe({ wallet });
  session.refreshMe().catch(() => {}); // If this fails, the lobby asks again.
  // A repeated answer belongs to a join that was already made, so it isn't announced again.
  if (!repeat) toast(textCatalogue.tour.cup.joined(translateName(cup.name)), 'good');
  return asked.value;
};
