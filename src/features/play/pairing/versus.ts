import { createCleanups } from '../../../base/cleanups.ts';
import { askAboutRival, vsCard } from '../../../match/face-off/card.ts';
import { runFaceOff } from '../../../match/face-off/run.ts';
import { predressOnlineMatch } from '../../../match/outfits/online.ts';
import type { MatchLink } from '../../../net/match/link.ts';
import { outfitOf } from '../../../rules/items/outfit-art.ts';
import type { MatchedSeat } from '../../../rules/match/seats.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { PlayerStats } from '../../../sim/stat-curves.ts';
import { myOutfit } from '../../../stores/my-outfit.ts';
import { dotted, textCatalogue } from '../../../text/index.ts';
import { groups, h, tag } from '../../../ui/index.ts';
import { loadedStadiumList } from '../../../world/stadium/choice/list.ts';
import { stadiumName } from '../../../world/stadium/choice/rooms.ts';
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
  { matched: { stadium, mode, prize, fee, ticket }, link: { welcome } }: Versus,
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
    gold === 0 && (fee > 0 || ticket) && h('span', null, dotted(words.prize, words.onlyEntryBack)),
  ];
};

/** Shows the face-off of two players who are seated, with its card. Returns the function that stops it. */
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

  greet();
  if (isCoach) {
    const { name, tag: boss } = textCatalogue.coach101;
    card.setSide({ ...theirs, seat: { ...opponent, name }, boss });
  } else {
    card.setSide({ ...theirs, stats: opponentStats });
    void askAboutRival(game.api, opponent, stadium).then(known => {
      if (known) card.setSide({ ...theirs, team: known.team?.name, stats: known.skills.total });
    });
  }
  host.append(card.el);
  cleanups.add(link.on('welcome', greet));
  const sides = { me: { outfit: myOutfit() }, opponent: { outfit: outfitOf(opponent), plain: isCoach } };
  const nations = [matched.me.nation, opponent.nation];
  cleanups.add(runFaceOff(game, { ...versus, sides, nations, card: card.el }));
  return cleanups.run;
};
