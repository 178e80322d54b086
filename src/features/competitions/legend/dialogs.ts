// Asks for a Legend Match, and shows the dialogs about badges and revenge after a match.
import './legend.css';
import { secondsUntil } from '../../../base/wait.ts';
import { notEnough } from '../../../panels/not-enough.ts';
import { artElement } from '../../../panels/rewards/art.ts';
import { iconArt } from '../../../panels/rewards/pictures.ts';
import {
  type BadgeExtra,
  type LegendRematch,
  type LegendTeam,
  type LegendView,
  legendRules,
} from '../../../rules/competitions/legend.ts';
import type { Shell } from '../../../shell/context.ts';
import { textCatalogue, translateName } from '../../../text/index.ts';
import { dialog, toast } from '../../../ui/index.ts';
import { bold, classes, div, small, span, toneChip } from '../frame/parts.ts';
import { askForSeat, sayRefusal } from '../frame/seat.ts';
import { badgesCountedTo } from './rules.ts';
import { legendStore } from './store.ts';

type Wish = { team: string; practice?: true; rematch?: true };

const words = textCatalogue.legend101;

export const badgeArt = (won: boolean) =>
  span(classes('lg-badge', won && 'won'), artElement(iconArt('achievements', 'achievement-01')));

/** Asks for the match and opens it. Returns the refusal, if there is one. */
const askToPlay = ({ api, nav }: Shell, wish: Wish, button?: Element) =>
  askForSeat({
    key: `legend:${JSON.stringify(wish)}`,
    ask: requestId => api.call('POST /legend/play', { body: { ...wish, requestId } }),
    enter(matched) {
      nav.open('pairingScene', { kind: 'direct', matched });
      return nav.opened();
    },
    button,
  });

const tooPoor = ({ session }: Shell, money: 'gold' | 'cash', need: number, thing: string) =>
  void notEnough({ money, need, have: session.me?.wallet?.[money] ?? 0, thing });

/** Starts a Legend Match, or says why it can't start. The result says whether the view should be loaded again. */
export const playLegend = async (
  shell: Shell,
  view: LegendView,
  team: LegendTeam,
  button: Element,
  kind: Omit<Wish, 'team'> = {},
): Promise<boolean> => {
  const failed = await askToPlay(shell, { team: team.id, ...kind }, button);
  if (!failed) return false;
  const { error, currency } = failed.refusal ?? {};
  const name = translateName(team.name);
  if (error === 'notOwned' && !kind.practice && !view.mustWear) {
    const practise = await dialog({
      title: words.practiceTitle,
      text: words.practiceText(name),
      actions: [
        { label: words.notNow, value: false },
        { label: words.practice, value: true, kind: 'main', icon: 'play' },
      ],
    });
    return (
      practise === true &&
      shell.router.current === 'legend' &&
      playLegend(shell, view, team, button, { practice: true })
    );
  }
  if (error === 'wearTeamShirt') toast(words.wearToPlay(name), 'bad');
  else if (error === 'insufficient' && currency === 'gold')
    tooPoor(shell, 'gold', view.match.fee, words.title);
  else if (error === 'insufficient' && currency === 'cash')
    tooPoor(shell, 'cash', view.rematch?.cash ?? legendRules.rematchCash, words.title);
  else sayRefusal(failed.refusal);
  return true;
};

export const offerLegendRematch = async (shell: Shell, { team, cash, until }: LegendRematch) => {
  const seconds = secondsUntil(until, shell.session.serverNow());
  if (seconds === 0) return;
  const { title, text, lobby, revenge } = words.lost;
  const wanted = await dialog({
    title,
    text: text(cash),
    extra: div('lg-dialog', toneChip('amber', words.revengeLeft(seconds))),
    actions: [
      { label: lobby, value: false },
      { label: revenge, value: true, kind: 'main', icon: 'again' },
    ],
  });
  const failed = wanted && (await askToPlay(shell, { team, rematch: true }));
  if (!failed) return;
  const { error, currency } = failed.refusal ?? {};
  if (error === 'insufficient' && currency === 'cash') tooPoor(shell, 'cash', cash, revenge);
  else sayRefusal(failed.refusal);
};

export const showBadgeMove = async ({ before, after, max, how, from = '' }: BadgeExtra) => {
  const { badge } = words;
  const told = () => {
    if (how === 'claimed') return { title: badge.claimedTitle, text: badge.claimed(from) };
    if (how === 'robbed') return { title: badge.robbedTitle, text: badge.robbed(from) };
    return { title: badge.earnedTitle, text: badge.earned(Math.max(1, after - before)) };
  };
  const gained = how !== 'robbed';
  const extra = div(
    `lg-dialog ${how}`,
    badgeArt(gained),
    bold(badge.now(after, max ?? badgesCountedTo(after, legendStore.view ?? legendRules))),
    gained && max !== undefined && after >= max && small(badge.full(max)),
  );
  await dialog({
    ...told(),
    extra,
    actions: [{ label: badge.ok, value: true, kind: 'main', icon: 'check' }],
  });
};
