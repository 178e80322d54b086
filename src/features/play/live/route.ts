import { predressOnlineMatch } from '../../../match/outfits/online.ts';
import { joinErrorBody, matchClient } from '../../../net/match/client.ts';
import type { AppContext } from '../../../shell/context.ts';
import { errorText } from '../../../text/index.ts';
import { toast } from '../../../ui/index.ts';
import { enterStadium } from '../../../world/stadium/gate.ts';
import { chosenStadium, type MatchRouteArgs, type MatchScreenArgs } from './args.ts';
import { faceOffIntroScreen } from './intro.ts';
import { matchScreen } from './screen.ts';

const termsOf = (args: MatchRouteArgs): Omit<MatchScreenArgs, 'conn'> => {
  if ('matched' in args) return { matched: args.matched, stadium: args.matched.stadium };
  const { funStart } = args;
  const { you, me, opponent, stadium } = funStart;
  return {
    funStart,
    matched: { you, me, opponent, stadium, mode: 'fun', ticket: false },
    stadium: chosenStadium(funStart.stadiumModel) ?? stadium,
  };
};

const takeSeat = (args?: MatchRouteArgs) => {
  if (!args) return matchClient.resumeStored();
  return matchClient.seat('matched' in args ? args.matched : args.funStart);
};

/** The way into a match that is agreed already: its stadium, the seat, and the face-off or the match itself. */
export const openMatchRoute = async (game: AppContext, args?: MatchRouteArgs) => {
  const terms = args ? termsOf(args) : {};
  predressOnlineMatch(terms.matched);
  const gate = terms.stadium ? await enterStadium(terms.stadium) : null;
  const conn = await takeSeat(args).catch(error => {
    toast(errorText(joinErrorBody(error)), 'bad');
    return null;
  });
  if (!conn) {
    gate?.releaseHold();
    return;
  }
  const { matched } = terms;
  const screenArgs = { ...terms, conn, releaseStadiumHold: gate?.releaseHold };
  // Any other match has had its face-off on the way here.
  const facesOff =
    matched && (matched.mode === 'fun' || matched.mode === 'knockout') && conn.state === 'open';
  game.router.go(
    facesOff ? faceOffIntroScreen(game, { ...screenArgs, matched }) : matchScreen(game, screenArgs),
  );
};
