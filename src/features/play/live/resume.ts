import type { MatchResume } from '../../../rules/match/messages.ts';
import { type Side, swapSide } from '../../../rules/match/seats.ts';
import { textCatalogue } from '../../../text/index.ts';
import type { Aftermath } from './aftermath.ts';
import type { KickFlow } from './kick-flow.ts';
import { closeInput, type Live } from './state.ts';
import type { TeamPlay } from './team-play.ts';

type Parts = { live: Live; flow: KickFlow; team: TeamPlay; aftermath: Aftermath };
type WithShooter = MatchResume & { shooter: Side };

const rejoinAiming = ({ live, flow }: Parts, resume: WithShooter, msLeft: number) =>
  flow.roundStart({ ...resume, deadline: live.game.session.serverNow() + Math.max(0, msLeft) });

/** The pitch as it is before this kick, for a kick that is further on. */
const reopen = ({ live, flow }: Parts, resume: WithShooter) => {
  const kick = flow.begin({ ...resume, keeperDefence: resume.shot?.keeperDefence ?? resume.keeperDefence });
  flow.showTurn(kick, resume.round, resume.suddenDeath);
  live.hud.showRoundBanner(null);
  live.hud.hideHint();
  kick.introPassed = true;
  return kick;
};

/** Before the ball flies: the keeper's size must be right from its first tick. */
const restoreKeeperItems = ({ state, play }: Live, { kick, shooter, kickItems = [] }: WithShooter) => {
  const sync = state.kick?.sync;
  if (!sync) return;
  const side = swapSide(shooter);
  sync.onItemUsed({ kick, side, used: kickItems.filter(used => used.side === side).map(({ item }) => item) });
  play.setKeeperScale(sync.keeper.scale);
};

const rejoinFlight = (parts: Parts, resume: WithShooter) => {
  const { state, hud } = parts.live;
  const { shot, runUp } = resume;
  const { sync } = reopen(parts, resume);
  restoreKeeperItems(parts.live, resume);
  if (state.watching) return;
  if (shot) sync.resumeShot(shot, shot.sinceShotMs / 1000 - (shot.keeperKick ?? state.settings.keeperKick));
  else if (runUp) sync.onRunUp(runUp, runUp.sinceRunUpMs / 1000);
  if (sync.role === 'shooter') hud.setFlight(true);
};

/** Nothing to play until the server speaks again. */
const standBy = (parts: Parts, resume: MatchResume) => {
  const { live, team, aftermath } = parts;
  const { state, hud } = live;
  const { shooter } = resume;
  // After a reload the pitch still stands as for the first kick.
  if (shooter && state.kick?.sync.kick !== resume.kick) reopen(parts, { ...resume, shooter });
  aftermath.stop();
  team.setActiveSlots(resume);
  state.kick = null;
  closeInput(live);
  hud.stopTimer();
  hud.hideHint();
};

const rejoin = (parts: Parts, resume: WithShooter) => {
  const { live } = parts;
  const { phase, paused, shootMsLeft, lastResult, shooter } = resume;
  if (phase === 'shoot' && !paused && shootMsLeft !== undefined && Number.isFinite(shootMsLeft)) {
    rejoinAiming(parts, resume, shootMsLeft);
    restoreKeeperItems(live, resume);
  } else if (phase === 'dive') {
    rejoinFlight(parts, resume);
  } else if ((phase === 'show' || phase === 'celebrate') && lastResult) {
    const { sync } = reopen(parts, resume);
    closeInput(live);
    sync.resumeResult({ ...lastResult, varCheck: undefined }); // Whoever comes back doesn't keep the other waiting for a review.
  } else {
    standBy(parts, resume);
    if (phase !== 'hold') return;
    live.state.oldestKick = resume.kick + 1;
    live.hud.setFlight(true);
    live.hud.showWaiting(textCatalogue.matchFlow.waiting);
    if (lastResult)
      live.hud.showOutcome(lastResult.outcome, (shooter === live.state.you) === lastResult.goal);
  }
};

/** Builds the kick anew from where the server says that it stands. */
export const resumeMatch = (parts: Parts, resume: MatchResume) => {
  const { live, team } = parts;
  const { state, hud } = live;
  const { shooter } = resume;
  state.you = resume.you;
  live.items.fx.reset();
  state.takeScore(resume);
  state.cuts = Math.max(0, state.settings.comebacks - resume.comebacksLeft);
  state.oldestKick = resume.kick;
  for (const slot of resume.goneSlots ?? []) team.markGone(slot);
  hud.setWind(resume);
  if (shooter) rejoin(parts, { ...resume, shooter });
  else standBy(parts, resume);
  live.items.resume(resume);
  hud.showScore();
};
