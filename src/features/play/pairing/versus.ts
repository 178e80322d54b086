import { createCleanups } from '../../../base/cleanups.ts';
import { vsCard } from '../../../match/face-off/card.ts';
import { runFaceOff } from '../../../match/face-off/run.ts';
import { predressOnlineMatch } from '../../../match/outfits/online.ts';
import type { MatchLink } from '../../../net/match/link.ts';
import type { MatchedSeat } from '../../../rules/match/seats.ts';
import { outfitOf } from '../../../rules/outfit-art.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { PlayerStats } from '../../../sim/stat-curves.ts';
import { myOutfit } from '../../../stores/my-outfit.ts';
import { textCatalogue } from '../../../text/index.ts';
import { groups, h, tag } from '../../../ui/index.ts';
import { loadedStadiumList } from '../../../world/stadium/list.ts';
import { stadiumName } from '../../../world/stadium/rooms.ts';
import { goldAmount } from './board.ts';

type Versus = {
  matched: MatchedSeat;
  link: MatchLink;
  seed: string;
  opponentStats?: PlayerStats;
  onWipe(): void;
  handOver(): void;
};

const stakeOf = (
  { session }: AppContext,
  { matched: { stadium, mode, prize }, link: { welcome } }: Versus,
) => {
  const words = textCatalogue.pairingVs;
  const step = session.me?.league?.step ?? 1;
  const counter = welcome?.counter?.kind === 'league' ? welcome.counter : null;
  const league = counter ? words.vsLeagueCounter(step, counter.n, counter.of) : words.vsLeagueTag(step);
  const kicksEach = loadedStadiumList()?.find(({ id }) => id === stadium)?.kicksEach ?? 5;
  const gold = prize * (welcome?.stake ?? 1);
  return [
    mode === 'league' && tag(league, 'hot'),
    h('b', { class: 'pv-stake-name' }, stadiumName(stadium)),
    h('small', { class: 'soft' }, words.kicksEach(kicksEach)),
    gold > 0 && h('span', { class: 'row' }, words.prize, goldAmount(groups(gold))),
  ];
};

/** The face-off of two who are seated, with its card. Returns what stops it. */
export const showVersus = (game: AppContext, host: HTMLElement, versus: Versus) => {
  const { matched, link, opponentStats } = versus;
  const { stadium, opponent } = matched;
  const isCoach = matched.mode === 'coach';
  const cleanups = createCleanups();
  const card = vsCard();

  const greet = () => {
    const team = game.session.me?.team?.name;
    predressOnlineMatch(link.welcome ?? matched);
    card.setSide({ side: 'left', seat: matched.me, stadium, team, stats: link.welcome?.myStats.counted });
    card.setStake(stakeOf(game, versus));
  };
  const theirs = { side: 'right', seat: opponent, stadium } as const;
  const askAboutOpponent = async () => {
    if (!opponent.id && opponent.robotId === undefined) return; // Bosses and legends have no card.
    const params = { who: opponent.id ?? `robot-${opponent.robotId}` };
    const { team, skills } = await game.api.call('GET /lobby/card/:who', { params, query: { stadium } });
    card.setSide({ ...theirs, team: team?.name, stats: skills?.total ?? opponentStats });
  };

  greet();
  if (isCoach) {
    const { name, tag: boss } = textCatalogue.coach101;
    card.setSide({ ...theirs, seat: { ...opponent, name }, boss });
  } else {
    card.setSide({ ...theirs, stats: opponentStats });
    askAboutOpponent().catch(() => {}); // The card keeps what the seat says.
  }
  host.append(card.el);
  cleanups.add(link.on('welcome', greet));
  const sides = { me: { outfit: myOutfit() }, opponent: { outfit: outfitOf(opponent), plain: isCoach } };
  cleanups.add(runFaceOff(game, { ...versus, sides, card: card.el }));
  return cleanups.run;
};
