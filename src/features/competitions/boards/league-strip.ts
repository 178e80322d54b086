// Under the player's group: their tickets, whether they can win a prize, and how the league's cap limits their
// skills.
import type { Cleanups } from '../../../base/cleanups.ts';
import { picture } from '../../../panels/picture.ts';
import { currencyIcons } from '../../../panels/rewards/pictures.ts';
import type { LeagueView } from '../../../rules/competitions/boards.ts';
import {
  leagueStadium,
  leagueStatCap,
  type StadiumKey,
  uncapped,
} from '../../../rules/competitions/leagues.ts';
import type { LockerStats } from '../../../rules/items/locker.ts';
import type { Shell } from '../../../shell/context.ts';
import { shopState } from '../../../stores/locker.ts';
import { dotted, textCatalogue, timeUntilWords } from '../../../text/index.ts';
import { bar, type Child, h } from '../../../ui/index.ts';
import { ticking } from '../frame/clock.ts';
import { bold, div, prose, span, tappable, toneChip } from '../frame/parts.ts';
import { capBars, prizeEligibility, statPercent150 } from './league-rules.ts';

const words = textCatalogue.leagueScreenTexts;
/** The drawer doesn't explain a cap this high: the chip that names it is enough. */
const highCap = 99;

/**
 * The colour key `data-stadium` and the text are separate, so a caller can put other words, such
 * as a league's cap, on a chip that still belongs to its stadium.
 */
export const stadiumChip = (stadium: StadiumKey, text: Child = words.stadiums[stadium]) =>
  h('span', { class: 'tr-chip bd-stadium', 'data-stadium': stadium }, text);

export const ticketsChip = (text: Child) =>
  toneChip('dim', picture(currencyIcons.league_tickets, '', 'tr-img'), text);

/**
 * The three parts add up to `raw`, and their widths are percentages of `uncapped`. With 80
 * trained, a raw value of 110 and 90 effective, the parts are 80, 10 from gear and 20 over. Parts
 * of zero are left out, and the cap gets its mark when it lies below `uncapped`.
 */
const skillBar = (line: ReturnType<typeof capBars>[number], cap: number) =>
  div(
    'bd-skill',
    span('', words.stats[line.skill]),
    div(
      'bd-track',
      (['trained', 'gear', 'over'] as const).map(
        part => line[part] > 0 && h('i', { class: part, style: { width: statPercent150(line[part]) } }),
      ),
      cap < uncapped && h('i', { class: 'cap', style: { left: statPercent150(cap) } }),
    ),
    line.capped
      ? h('b', { class: 'yellow' }, `${line.raw} → ${line.effective}`)
      : h('b', { class: 'green' }, `${line.effective} ✓`),
  );

/**
 * Without stats there is just the total of all skills to go by, so the bar is full at three times
 * the cap: 150 counted points under a cap of 100 fill half of it. The `Math.max` keeps a cap of 0
 * from dividing by zero.
 */
const drawerContent = ({ mine, counted }: LeagueView['strength'], stats: LockerStats | null, cap: number) => {
  if (!stats) return [bold(words.strengthFallback(mine, counted)), bar(counted / Math.max(1, 3 * cap)).el];
  const lines = capBars(stats, cap);
  const key = (part: string, text: string) => span('', h('i', { class: part }), text);
  return [
    lines.map(line => skillBar(line, cap)),
    div(
      'bd-key',
      key('trained', words.legendTrained),
      key('gear', words.legendGear),
      lines.some(({ capped }) => capped) && key('over', words.legendCapped),
      cap < highCap && key('cap', words.legendCap(cap)),
    ),
  ];
};

/**
 * A draw rebuilds the strip's contents from scratch, so whatever must outlast it, such as the open
 * drawer, lives in these variables and not in the elements.
 */
export const leagueStrip = ({ api, session }: Pick<Shell, 'api' | 'session'>, cleanups: Cleanups) => {
  const el = div('bd-league');
  let stats = shopState.locker?.stats ?? null;
  let view: LeagueView | null = null;
  let open = false;
  let asking = false;

  const takeStats = (next: LockerStats) => {
    // Stats can arrive after the screen has closed, because `toggle` waits for an answer. They are
    // kept, but nothing is drawn once the cleanups have run.
    stats = next;
    if (!cleanups.done) draw(view);
  };
  const toggle = async () => {
    open = !open;
    draw(view);
    // Training is asked for when the drawer opens and no stats are known. `asking` stops a second
    // request if the player closes and reopens the drawer during the first. After a failure
    // `stats` is still null, so the next opening tries again.
    if (!open || stats || asking) return;
    asking = true;
    // If this fails, the drawer shows only totals.
    const training = await api.call('GET /training').catch(() => null);
    asking = false;
    if (training) takeStats(training.stats);
  };

  const chips = ({ league, tickets, me, strength }: LeagueView, cap: number) => {
    const { left, max, nextAt } = tickets;
    // Handed to `ticking` as a function, so the wait can be worked out anew from the server's
    // time. Full tickets, or no `nextAt`, leave out the refill part.
    const ticketWords = () => {
      const refill = left < max && nextAt && timeUntilWords(nextAt, session.serverNow());
      return dotted(textCatalogue.boards.line.ticketsLeft(left, max), refill);
    };
    const { ready, percent, needMatches, needOpponents } = prizeEligibility(
      me,
      session.status?.config.league,
    );
    // With stats, one skill over the cap is enough. Without them the server's totals decide: 240
    // points of which 220 count means capped.
    const capped = stats ? capBars(stats, cap).some(line => line.capped) : strength.mine > strength.counted;
    return [
      ticketsChip(ticking(ticketWords)),
      toneChip(
        ready ? 'green' : 'dim',
        (ready ? words.prizeReady : words.prizeNeed)(me.matches, needMatches, me.opponents, needOpponents),
        bar(percent / 100, { color: 'yellow' }).el,
      ),
      stadiumChip(leagueStadium(league), words.statCapChip(cap)),
      tappable(
        { class: `tr-chip ${capped ? 'amber' : 'green'}`, 'aria-expanded': String(open) },
        toggle,
        capped ? words.capStatusCapped : words.capStatusFull,
        span('', open ? '▴' : '▾'),
      ),
    ];
  };

  /** Draws the strip; null hides it. */
  const draw = (next: LeagueView | null) => {
    view = next;
    el.hidden = !view;
    if (!view) return;
    const cap = leagueStatCap(view.league);
    el.dataset.stadium = leagueStadium(view.league);
    el.replaceChildren(div('bd-strip', chips(view, cap)));
    if (open)
      el.append(
        div(
          'bd-drawer',
          prose(words.capRule, 'soft small'),
          div('col', drawerContent(view.strength, stats, cap)),
        ),
      );
  };

  // Registered with the cleanups so that the strip stops following the locker when the screen
  // closes.
  cleanups.add(shopState.onLocker(locker => takeStats(locker.stats)));
  return { el, draw };
};
