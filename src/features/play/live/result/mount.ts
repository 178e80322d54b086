import { matchClient } from '../../../../net/match/client.ts';
import type { TutorialState } from '../../../../rules/match/calls.ts';
import type { MatchExtra, MatchVerdict, RematchState } from '../../../../rules/match/results.ts';
import type { MatchedSeat } from '../../../../rules/match/seats.ts';
import { funRooms } from '../../../../stores/fun-rooms.ts';
import { textCatalogue } from '../../../../text/index.ts';
import { button } from '../../../../ui/index.ts';
import type { MatchScreenArgs } from '../args.ts';
import type { MatchDesk } from '../state.ts';
import type { WaysOut } from '../ways-out.ts';
import { claimAchievement } from './claim.ts';
import { onlineResultView } from './clash-card.ts';
import { type CardOptions, classicResultCard } from './classic-card.ts';
import { coachAgain } from './coach-again.ts';

export type ResultWays = WaysOut & {
  /** Opens another match in place of this screen. */
  playOn(next: MatchScreenArgs): void;
};

export type ResultView = {
  el: HTMLElement;
  addExtra(extra: MatchExtra): void;
  /** null for a duel between teams, which has no rematch. */
  rematch: { take(state: RematchState): void; seat(matched: MatchedSeat): void } | null;
};

const clashResult = ({ state, game }: MatchDesk, verdict: MatchVerdict, ways: WaysOut): ResultView => {
  const words = textCatalogue.online.result;
  const { you, me, them, marks, welcome } = state;
  const actions = [
    ways.caller && ways.caller !== 'clash'
      ? button(words.back, { icon: 'back', onTap: ways.backToCaller })
      : button(words.lobby, { icon: 'home', onTap: ways.lobby }),
    button(words.backToClash, { kind: 'main', icon: 'back', onTap: () => ways.backTo('clash') }),
  ];
  const knockout = verdict.knockout ?? welcome?.knockout;
  return {
    ...onlineResultView({
      verdict,
      you,
      me: me.name,
      them,
      marks,
      knockout,
      collect: claimAchievement(game),
      actions,
    }),
    rematch: null,
  };
};

const wayOut = ({ mode }: MatchVerdict, beatCoach: boolean, ways: WaysOut): CardOptions['leave'] => {
  const { knockout, online, cards } = textCatalogue;
  // The locker room opens only once the Coach is beaten.
  if (mode === 'fun' || (mode === 'coach' && !beatCoach))
    return { word: online.result.lobby, icon: 'home', onTap: ways.lobby };
  if (mode === 'knockout') {
    return { word: knockout.result.backToBracket, icon: 'cup', onTap: () => ways.backTo('knockout') };
  }
  return { word: cards.locker, icon: 'shirt', onTap: () => ways.locker(beatCoach) };
};

const funRoomOf = (id: string, ways: WaysOut): CardOptions['funRoom'] => {
  void funRooms.fetchRoom(id);
  return {
    onReturn() {
      ways.lobby(); // Otherwise the next match would find this one's screen still open.
      void funRooms.returnToFunRoom(id);
    },
  };
};

const classicResult = (live: MatchDesk, verdict: MatchVerdict, ways: ResultWays): ResultView => {
  const { state, conn, game, cleanups } = live;
  const { you, me, them, welcome, args } = state;
  const { result } = verdict.perPlayer[you];
  const beatCoach = verdict.mode === 'coach' && result === 'win';
  const card = classicResultCard({
    verdict,
    you,
    me,
    them,
    rival: welcome?.opponent ?? them,
    knockout: verdict.knockout ?? welcome?.knockout,
    funRoom: verdict.funRoomId ? funRoomOf(verdict.funRoomId, ways) : undefined,
    collect: claimAchievement(game),
    leave: wayOut(verdict, beatCoach, ways),
    again: coachAgain(live, args.stadium ?? verdict.stadium, ways.playOn),
    rematch: {
      send: wish => conn.send('rematch', wish),
      serverNow: game.session.serverNow,
    },
  });
  let seated = false;
  const noteConnection = () => {
    if (conn.state !== 'open' && !seated) card.connectionLost();
  };
  cleanups.add(card.destroy, conn.onLink(noteConnection));

  const showCoachPrize = ({ rewardPaid, reward }: TutorialState) => {
    if (rewardPaid && !cleanups.done) card.prize(reward.gold, textCatalogue.result101.coachPrize);
  };
  // The prize is in the wallet, whether or not the card gets to show it.
  if (beatCoach) game.api.call('GET /tutorial').then(showCoachPrize, () => {});

  const seat = async (matched: MatchedSeat) => {
    if (seated) return;
    seated = true;
    const next = await matchClient.seat(matched).catch(() => null);
    if (!next) card.connectionLost();
    else if (cleanups.done) void next.leave();
    else game.nav.open('pairingScene', { kind: 'seated', conn: next, matched, mode: args.mode ?? 'normal' });
  };
  const take = (state: RematchState) => {
    card.rematch(state);
    noteConnection(); // It may have been lost while the end was still being shown.
  };
  return { el: card.el, addExtra: card.addExtra, rematch: { take, seat } };
};

/** The view that a match ends with, connected to its room. */
export const mountResult = (live: MatchDesk, verdict: MatchVerdict, ways: ResultWays): ResultView =>
  verdict.mode === 'clash' ? clashResult(live, verdict, ways) : classicResult(live, verdict, ways);
