// The next opponent's card, and the whole ladder.
import './boss.css';
import { bossLine, bossStatBars } from '../../../panels/boss-words.ts';
import { picture, underMask } from '../../../panels/picture.ts';
import { artElement } from '../../../panels/rewards/art.ts';
import { rewardTitle } from '../../../panels/rewards/names.ts';
import { iconArt, rewardArt } from '../../../panels/rewards/pictures.ts';
import { statSign } from '../../../panels/stat-sign.ts';
import {
  type BossLadderRow,
  type BossStep,
  type BossView,
  bossLevels,
  hasBossPrize,
  ladderWindow,
  prizeItemCount,
  prizeMoney,
} from '../../../rules/competitions/boss.ts';
import type { Reward } from '../../../rules/money/rewards.ts';
import { dotted, quoted, textCatalogue, translateName } from '../../../text/index.ts';
import { bar, button, h, priceTag, spacer, tag } from '../../../ui/index.ts';
import {
  bold,
  capsLabel,
  classes,
  div,
  head,
  prose,
  scroller,
  sign,
  small,
  span,
  tappable,
} from '../frame/parts.ts';

const words = textCatalogue.boss101;

type Challenge = (button: HTMLElement) => void;

/**
 * Small chips show money as a price tag, except keys, which go on to be drawn as a picture with
 * their amount. Big chips draw a picture for money too and leave its amount out, as the title
 * beside them names the prize. Without any prize the chip is an empty frame.
 */
export const bossPrizeChip = (prize: Reward, big = false) => {
  const money = prizeMoney(prize);
  const cls = classes('bs-prize', big && 'big');
  if (money && money.money !== 'keys' && !big)
    return span(`${cls} money`, priceTag({ [money.money]: money.amount }));
  if (!hasBossPrize(prize)) return span(`${cls} none`);
  const count = prizeItemCount(prize);
  const art = artElement(
    money?.money === 'keys' ? iconArt('boxes', 'key') : rewardArt(prize),
    rewardTitle(prize),
  );
  // An item count wins over a money amount, so a prize with both shows only the count, such as ×3.
  return h(
    'span',
    { class: cls, title: rewardTitle(prize) },
    art,
    count ? bold(`×${count}`) : !big && money && bold(money.amount),
  );
};

/**
 * The coach costs 0 here because `challengeBoss` opens a pairing for him and never asks for a paid
 * seat.
 */
const challengeButton = (view: BossView, label: string, onTap: Challenge) =>
  button(label, {
    kind: 'main',
    icon: 'play',
    price: { gold: view.kind === 'coach' ? 0 : view.match.fee },
    onTap,
  });

/**
 * A short cut of the ladder for the card. `ladderWindow` picks the rows that fit and counts the
 * rest, and a tap anywhere on the strip opens the full ladder.
 */
const ladderStrip = (rows: BossLadderRow[], of: number, open: () => void) => {
  const { shown, more } = ladderWindow(rows, of);
  const tones = { done: 'green', now: 'gold', later: 'dim' };
  return tappable(
    { class: 'tr-card bs-strip', 'aria-label': words.ladderOpen },
    open,
    shown.map(({ state, name }) =>
      span(
        `tr-chip ${tones[state]}`,
        state !== 'now' && sign(state === 'done' ? 'check' : 'lock'),
        translateName(name),
        state === 'now' && bold(words.now),
      ),
    ),
    more > 0 && span('tr-more', words.more(more)),
  );
};

/**
 * Builds the card for a boss or for the coach. Whatever a boss has and the coach lacks hangs on
 * `boss` being null: the skill bars are left out, and the tag, the quote, the name and the prize
 * come from the coach instead.
 */
export const cardView = (
  view: BossView,
  rows: BossLadderRow[],
  challenge: Challenge,
  openLadder: () => void,
) => {
  const boss = view.kind === 'boss' ? view.boss : null;
  const { name, level } = boss?.figure ?? view.coach;
  const { prize } = boss ?? view.coach;
  // Picks the wording for a female or male opponent. A figure without body data, like the coach,
  // gets the male one.
  const she = boss?.figure.body?.girl ?? false;
  const skills =
    boss &&
    div(
      'tr-card',
      capsLabel(words.skills(she)),
      bossStatBars(boss.figure.stats).map(({ key, label, value, fill }) =>
        div('bs-skill', statSign(key), span('', label), bar(fill, { color: 'yellow' }).el, bold(value)),
      ),
    );
  return [
    head(
      [small(words.challengeOf), translateName(name)],
      spacer(),
      tag(boss ? words.tag(boss.step, view.of) : words.coach, 'gold'),
      bold(words.level(level)),
    ),
    scroller(
      'tr-fill',
      prose(boss ? quoted(bossLine(boss.id)) : textCatalogue.coach101.line, 'bs-quote'),
      div(
        'tr-two',
        skills,
        div(
          'tr-card accent across',
          bossPrizeChip(prize, true),
          div(
            'col',
            capsLabel(words.prize),
            bold(hasBossPrize(prize) ? rewardTitle(prize) : '–'),
            small(words.once(she)),
          ),
        ),
      ),
      ladderStrip(rows, view.of, openLadder),
    ),
    div(
      'tr-foot',
      prose(words.parkLine, 'grow soft small'),
      challengeButton(view, words.challenge, challenge),
    ),
  ];
};

/**
 * The order matters: a beaten last boss gets the check and not the crown. Step 0 is the coach, and
 * the other steps show their number.
 */
const tileMark = ({ state, last, step }: BossLadderRow) => {
  if (state === 'done') return sign('check');
  if (last) return sign('crown');
  return step === 0 ? sign('whistle') : step;
};

/**
 * One tile of the ladder. `row.last` has to be set before this runs, as the screen's `draw` does,
 * because it decides the mark, the heading and whether the cup replaces the prize.
 */
const bossTile = (row: BossLadderRow, outfit: readonly string[] = [], seenFirst = false) => {
  const { step, level, name, last, state, prize } = row;
  const shirt = outfit.find(id => id.startsWith('kit-'));
  // The coach has a fixed picture. A boss is shown by the shirt in the outfit, and a step whose
  // outfit isn't loaded yet gets no picture at all.
  const kit = step === 0 ? iconArt('achievements', 'achievement-17') : shirt && { item: shirt };
  const bossHead = last ? words.lastTile(level) : words.tile(step, level);
  return div(
    classes('bs-tile', state, last && 'last'),
    span('bs-mark', tileMark(row)),
    div(
      'tr-card',
      small(step === 0 ? dotted(words.coach, words.level(level)) : bossHead),
      kit && picture(kit, '', 'bs-kit', underMask(seenFirst)),
      bold(translateName(name)),
      last ? span('bs-prize yellow', sign('cup'), words.slayer) : bossPrizeChip(prize),
    ),
  );
};

/**
 * Builds the whole ladder. `rows` carry names, states and prizes, while `steps` are needed only
 * for the outfits, which are matched by step number.
 */
export const ladderView = (
  view: BossView,
  rows: BossLadderRow[],
  steps: readonly BossStep[],
  challenge: Challenge,
) => {
  const outfits = new Map(steps.map(({ step, figure }) => [step, figure.outfit]));
  // The 1 added is the coach at step 0, who comes on top of the `of` bosses. With 10 bosses and 4
  // rows known, 10 + 1 - 4 = 7 are missing and a note tells so.
  const missing = view.of + 1 - rows.length;
  // The ladder opens at the next opponent, or at the last one once all are beaten.
  const now = rows.find(({ state }) => state === 'now');
  const opensAt = now?.step ?? view.of;
  // Marks the tiles around the opening place as the ones seen first. If the ladder opens at step
  // 6, these are steps 3 to 9.
  const isNear = ({ step }: BossLadderRow) => Math.abs(step - opensAt) < 4;
  // Empty once all are beaten, but then the footer shows the cup in place of the button that would
  // use the name.
  const next = translateName(now?.name ?? '');
  return [
    head(words.ladder, tag(words.beatenOf(view.beaten, view.of), 'gold'), small(words.paysOnce)),
    h(
      'div',
      { class: 'bs-path', 'data-keep-scroll': true },
      rows.map(row => bossTile(row, outfits.get(row.step), isNear(row))),
    ),
    missing > 0 && small(words.moreBosses(missing, bossLevels.last)),
    div(
      'tr-foot',
      prose(words.ladderRule(view.match.fee), 'grow soft small'),
      view.kind === 'done'
        ? div(
            'tr-card accent across',
            span('tr-mark', sign('cup')),
            div('col', bold(words.doneTitle), small(words.doneText)),
          )
        : challengeButton(view, words.challengeName(next), challenge),
    ),
  ];
};
