// The knockout's overview, its prizes and the brackets that a player has been in.
import { createRenewal } from '../../../base/renewal.ts';
import { cupPicture, rankPicture } from '../../../panels/boards/pictures.ts';
import { clockText } from '../../../panels/knockout-words.ts';
import type { KnockoutBracket, KnockoutOverview } from '../../../rules/competitions/knockout.ts';
import { tierForValue } from '../../../rules/items/tiers.ts';
import type { MeRecord } from '../../../rules/people/me.ts';
import { dotted, spaced, textCatalogue } from '../../../text/index.ts';
import { button, type Child, setLocked, setText, spacer, stateNote } from '../../../ui/index.ts';
import {
  bold,
  capsLabel,
  div,
  head,
  prose,
  ruleRows,
  scroller,
  sign,
  small,
  span,
  tappable,
  toneChip,
} from '../frame/parts.ts';
import { placeCard, prizeTilesView } from '../frame/tiles.ts';
import { showKnockoutLock } from './level-lock.ts';
import { bracketSizeOf, knockoutPrizes } from './rules.ts';

/** `tick` is called when it is drawn, and then every second. */
export type TickingView = { content: Child; tick?(now: number): void };

type OverviewActions = { enter(button: HTMLElement): void; openPrizes(): void; reload(): void };

const { knockout } = textCatalogue;

export const tierChip = ({ tier, tierMin, tierMax }: Pick<KnockoutBracket, 'tier' | 'tierMin' | 'tierMax'>) =>
  toneChip('gold', knockout.tierRange(tier, tierMin, tierMax));

const alertCard = (title: string, text: Child) => div('tr-card alert', bold(title), text);

const rulesCard = ({ rules }: KnockoutOverview) => {
  const words = knockout.overview;
  const minutes = (seconds: number) => Math.round(seconds / 60);
  const rows = ruleRows([
    words.ruleSearch(rules.entryCash, minutes(rules.searchSeconds), rules.checkInSeconds),
    words.ruleCheckin(rules.checkInSeconds, minutes(rules.blockExternalBeforeSeconds)),
    words.ruleAfk(rules.callSeconds, rules.afkConsecutiveMissedShots),
    words.ruleMatch(bracketSizeOf(rules), rules.kicksEach, rules.itemsOn),
  ]);
  return div('tr-card small', rows);
};

export const overviewView = (
  overview: KnockoutOverview,
  me: MeRecord | null,
  drawnAt: number,
  actions: OverviewActions,
): TickingView => {
  const words = knockout.overview;
  const { rules, minLevel, tierSummary: pool, cooldownUntil = 0 } = overview;
  const level = me?.level ?? 1;
  const band = tierForValue(level, rules.tiers.length > 0 ? rules.tiers : undefined);
  const top = head(
    knockout.title,
    spacer(),
    band
      ? tierChip({ tier: band.id, tierMin: band.min, tierMax: band.max })
      : toneChip('magenta', spaced(textCatalogue.kit.level, String(minLevel))),
  );
  if (!overview.open) return { content: [top, alertCard(words.closedTitle, prose(words.closedText))] };

  const locked = overview.locked || level < minLevel;
  const cooling = cooldownUntil > drawnAt;
  /** Nobody can join the pool any more once its check-in has begun. */
  const poolClosesAt = (pool?.startsAt ?? 0) - rules.checkInSeconds * 1000;
  let time = drawnAt;
  const renewal = createRenewal(() => time);
  renewal.endsAt(Math.min(...[cooldownUntil, poolClosesAt].filter(end => end > drawnAt)));
  const [cooldown, poolClock] = [prose('', 'small'), toneChip('gold')];
  const enter = button(words.enterCta(rules.entryCash), {
    kind: 'main',
    icon: 'cup',
    price: { cash: rules.entryCash },
    onTap: actions.enter,
  });
  if (locked) setLocked(enter, words.lockedText(minLevel), () => showKnockoutLock(minLevel, level));
  else if ((me?.wallet?.cash ?? 0) < rules.entryCash) setLocked(enter, words.needCash(rules.entryCash));

  const poolCard =
    pool && pool.state !== 'idle' && pool.humans > 0
      ? div(
          'tr-card accent',
          div('tr-chips', capsLabel(words.poolTitle), poolClock),
          span('tr-figure', words.openPool(pool.humans, pool.size)),
        )
      : div(
          'tr-card',
          capsLabel(words.poolTitle),
          prose(words.noOpenPool(clockText(rules.searchSeconds * 1000)), 'small'),
        );
  const preview = tappable(
    { class: 'tr-card accent', 'aria-label': words.allPrizes },
    actions.openPrizes,
    div('row', capsLabel(words.prizesPreview), spacer(), span('tr-more', words.allPrizes, sign('right'))),
    prizeTilesView(knockoutPrizes(rules)[0], 'mini'),
  );
  return {
    content: [
      top,
      scroller(
        'tr-fill',
        locked && alertCard(words.lockedTitle, prose(words.lockedText(minLevel), 'small')),
        cooling && alertCard(words.cooldownTitle, cooldown),
        div('tr-two', !locked && poolCard, preview),
        rulesCard(overview),
      ),
      div('tr-foot', button(knockout.tabs.prizes, { icon: 'gift', onTap: actions.openPrizes }), enter),
    ],
    tick(now) {
      time = now;
      setText(
        poolClock,
        pool?.startsAt ? words.startsIn(clockText(pool.startsAt - now)) : knockout.bracket.phaseCheckin,
      );
      if (cooling) {
        const wait = words.cooldownText(clockText(cooldownUntil - now));
        setText(cooldown, wait);
        if (!locked) setLocked(enter, wait);
      }
      if (renewal.isDue()) actions.reload();
    },
  };
};

export const prizesView = ({ rules }: KnockoutOverview): TickingView => {
  const words = knockout.prizes;
  const size = bracketSizeOf(rules);
  const titles = [words.place1, words.place2, words.place34];
  const cards = knockoutPrizes(rules).map((parts, index) =>
    placeCard(index + 1, index === 0 ? cupPicture('knockout') : rankPicture(index + 1), parts, titles[index]),
  );
  return {
    content: [
      head(words.title, spacer(), toneChip('cyan', words.playersLabel(size))),
      scroller(
        'tr-fill',
        capsLabel(words.subtitle(size)),
        div('tr-three', cards),
        prose(words.formulaNote, 'soft small'),
      ),
    ],
  };
};

export const historyView = (
  { recent }: KnockoutOverview,
  inspect: (id: string, button: HTMLElement) => void,
): TickingView => {
  const words = knockout.history;
  const rows = recent.map(entry =>
    div(
      'tr-card across',
      div(
        'col grow',
        div(
          'tr-chips',
          tierChip(entry),
          bold(words.place(entry.place)),
          entry.prizeCash > 0 && toneChip('green', words.prizeCash(entry.prizeCash)),
        ),
        small(dotted(words.players(entry.size), entry.championName && words.champion(entry.championName))),
      ),
      button(words.inspect, { size: 'small', onTap: pressed => inspect(entry.id, pressed) }),
    ),
  );
  return {
    content: [head(words.title), rows.length > 0 ? scroller('', rows) : stateNote('clock', words.empty)],
  };
};
