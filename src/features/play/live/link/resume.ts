import type { MatchResume, RoundResult } from '../../../../rules/match/messages.ts';
import { type Side, swapSide } from '../../../../rules/match/seats.ts';
import type { Aftermath } from '../kick/aftermath.ts';
import type { KickFlow } from '../kick/kick-flow.ts';
import type { TeamPlay } from '../screen/team-play.ts';
import { closeInput, type MatchDesk } from '../state.ts';

type Parts = { live: MatchDesk; flow: KickFlow; team: TeamPlay; aftermath: Aftermath };
type WithShooter = MatchResume & { shooter: Side };

const rejoinAiming = ({ live, flow }: Parts, resume: WithShooter, msLeft: number) =>
  flow.roundStart({ ...resume, deadline: live.game.session.serverNow() + Math.max(0, msLeft) });

/** Sets the pitch up as it is before this kick. What has happened in the kick since then is added afterwards. */
const reopen = ({ live, flow }: Parts, resume: WithShooter) => {
  const kick = flow.begin({ ...resume, keeperDefence: resume.shot?.keeperDefence ?? resume.keeperDefence });
  live.hud.hideHint();
  return kick;
};

/** To be called before the ball flies, because the keeper's size must be right from its first tick. */
const restoreKeeperItems = ({ state, play }: MatchDesk, { kick, shooter, kickItems = [] }: WithShooter) => {
  if (!state.kick) return;
  const side = swapSide(shooter);
  const used = kickItems.filter(use => use.side === side).map(({ item }) => item);
  state.kick.onItemUsed({ kick, side, used });
  play.setKeeperScale(state.kick.keeper.scale);
};

const rejoinFlight = (parts: Parts, resume: WithShooter) => {
  const { state } = parts.live;
  const { shot, runUp } = resume;
  const kick = reopen(parts, resume);
  restoreKeeperItems(parts.live, resume);
  if (state.sitsOut) return;
  if (shot)
    kick.resumeShot(shot, shot.sinceShotMs / 1000 - (shot.keeperKick ?? state.settings.keeperRunUpSeconds));
  else if (runUp) kick.onRunUp(runUp, runUp.sinceRunUpMs / 1000);
};

/** This screen was done with the kick, but the other one isn't yet. */
const rejoinWait = (parts: Parts, resume: WithShooter, result: RoundResult) => {
  const { live } = parts;
  const { shooter, kick: number } = resume;
  const { you, kick: shown } = live.state;
  const kick = shown?.kick === number ? shown : reopen(parts, resume);
  parts.aftermath.stop();
  closeInput(live);
  kick.resumeShown(result);
  kick.outcome = { word: result.outcome, good: (shooter === you) === result.goal };
  live.hud.hideHint();
  live.state.isAhead = true;
};

/** There is nothing to play until the server sends the next message. */
const standBy = (parts: Parts, resume: MatchResume) => {
  const { live, team, aftermath } = parts;
  const { state, hud } = live;
  const { shooter } = resume;
  // After a reload the pitch still stands as for the first kick, so this kick is set up first.
  if (shooter && state.kick?.kick !== resume.kick) reopen(parts, { ...resume, shooter });
  aftermath.stop();
  team.setActiveSlots(resume);
  state.kick = null;
  closeInput(live);
  hud.hideHint();
};

const rejoin = (parts: Parts, resume: WithShooter) => {
  const { live } = parts;
  const { phase, paused, shootMsLeft, lastResult } = resume;
  if (phase === 'shoot' && !paused && shootMsLeft !== undefined && Number.isFinite(shootMsLeft)) {
    rejoinAiming(parts, resume, shootMsLeft);
    restoreKeeperItems(live, resume);
  } else if (phase === 'dive') {
    rejoinFlight(parts, resume);
  } else if ((phase === 'show' || phase === 'celebrate') && lastResult) {
    const kick = reopen(parts, resume);
    closeInput(live);
    // Without its review, so that the other player needn't wait.
    kick.resumeResult({ ...lastResult, varCheck: undefined });
  } else if (lastResult && (phase === 'hold' || (phase === 'over' && lastResult.over))) {
    rejoinWait(parts, resume, lastResult);
  } else {
    standBy(parts, resume);
  }
};

/** Sets the kick up again, as far as the server says that it has come. */
export const resumeMatch = (parts: Parts, resume: MatchResume) => {
  const { live, team, flow } = parts;
  const { shooter, phase, lastResult } = resume;
  // Whoever has the last kick on the screen goes on seeing how it ends.
  if (phase === 'over' && lastResult?.over && live.state.kick?.kick === resume.kick) {
    return flow.roundResult(lastResult);
  }
  live.state.goOn(resume);
  live.items.fx.reset();
  for (const slot of resume.goneSlots ?? []) team.markGone(slot);
  if (shooter) rejoin(parts, { ...resume, shooter });
  else standBy(parts, resume);
  live.items.resume(resume);
};
