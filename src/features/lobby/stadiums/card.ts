import { cupIconPic, roomCupIcon } from '../../../items/cups/pictures.ts';
import { levelRequired } from '../../../panels/level-required.ts';
import { picture } from '../../../panels/picture.ts';
import type { StadiumEntry } from '../../../rules/people/lobby.ts';
import { nameForText, textCatalogue, translateName } from '../../../text/index.ts';
import {
  bar,
  button,
  type Child,
  clockWords,
  groups,
  h,
  icon,
  on,
  pill,
  priceTag,
  raw,
  setText,
  tag,
} from '../../../ui/index.ts';
import { type CupState, neededLevel } from '../../../world/stadium/choice/rooms.ts';
import { leagueTickets, stadiumPicture } from './parts.ts';

type CardSpec = {
  entry: StadiumEntry;
  /** The player's level. */
  level: number;
  /** Whether the player is in this stadium. */
  here: boolean;
  /** Whether its button is the main one of the screen. */
  main: boolean;
  onChoose(): void;
  onLookAround(): void;
};

const openEnded = 99;

const fact = (name: string, ...value: Child[]) =>
  h('div', { class: 'sd-fact' }, h('span', null, name), h('b', null, value));

const lockedFoot = (entry: StadiumEntry, have: number) => {
  const words = textCatalogue.stadiums101;
  const need = neededLevel(entry);
  const met = have >= need;
  return [
    need > 1 &&
      h(
        'div',
        { class: met ? 'sd-need met' : 'sd-need' },
        raw(icon(met ? 'check' : 'lock')),
        h('b', null, words.level(need)),
        h('small', null, words.you(groups(have))),
        bar(have / need, { color: 'yellow' }).el,
      ),
    (met || entry.locked?.error === 'closed') && h('div', { class: 'sd-soon' }, words.closed),
  ];
};

const explainLock = (entry: StadiumEntry, have: number) => {
  const need = neededLevel(entry);
  if (need <= have) return;
  const { stadium, topArena } = textCatalogue.kit.levelRequired;
  const about = stadium.about(nameForText(entry.name), entry.feeNow ?? entry.fee, entry.prize);
  const promise = entry.id === 'top' ? topArena : { about, perks: stadium.perks };
  void levelRequired({ feature: translateName(entry.name), need, have, ...promise });
};

/** A tap anywhere on a card counts, unless it is meant for one of its buttons. */
const onCardTap = (card: HTMLElement, act: () => void) =>
  on(card, 'tap', event => {
    if (!(event.target as Element).closest('button')) act();
  });

export const stadiumCard = ({ entry, level, here, main, onChoose, onLookAround }: CardSpec) => {
  const words = textCatalogue.stadiums101;
  const { id, open, home } = entry;
  const label =
    (here && tag(words.here, 'good')) ||
    (home && tag(words.homeStadium, 'gold')) ||
    (!open && tag(words.locked, 'dim'));
  const online = h('span', null, groups(entry.online));
  const way = here
    ? ({ words: words.stay, icon: 'check' } as const)
    : ({ words: words.goIn, icon: 'play' } as const);
  const foot = h(
    'div',
    { class: 'sd-foot' },
    open
      ? button(way.words, { icon: way.icon, kind: main ? 'main' : '', onTap: onChoose })
      : lockedFoot(entry, level),
  );
  const lookAround = here && pill(textCatalogue.walk101.open, { icon: 'eye', onTap: onLookAround });
  if (lookAround) {
    lookAround.classList.add('wk-look');
    foot.append(lookAround);
  }

  const el = h(
    'div',
    {
      class: ['sd-card', here && 'here', !open && 'locked'].filter(Boolean).join(' '),
      role: 'listitem',
      'data-stadium': id,
    },
    h(
      'div',
      { class: 'sd-top' },
      stadiumPicture(entry),
      h('div', { class: 'sd-marks' }, picture(roomCupIcon(id), '', 'sd-cup'), label),
      h(
        'div',
        { class: 'sd-title' },
        h('b', null, translateName(entry.name)),
        h('small', null, words.levelBand(entry.minLevel, entry.maxLevel ?? openEnded)),
      ),
    ),
    h(
      'div',
      { class: 'sd-facts' },
      fact(words.fee, priceTag({ gold: entry.feeNow })),
      fact(words.prize, priceTag({ gold: entry.prize })),
      fact(words.leagueTicket, leagueTickets(entry.ticketCost)),
      entry.halfFee && h('div', { class: 'sd-note' }, words.halfTicketCost),
      entry.lower && h('div', { class: 'sd-note' }, words.balancedStats),
      open && fact(words.online, h('i', { class: 'kit-pill-dot' }), online, raw(icon('friends'))),
    ),
    foot,
  );
  onCardTap(el, () => {
    if (open) return onChoose();
    foot.classList.remove('sd-nudge');
    void foot.offsetWidth; // Makes the browser notice that the class was gone, so that the animation starts again.
    foot.classList.add('sd-nudge');
    explainLock(entry, level);
  });
  return {
    el,
    setOnline(count: number) {
      online.textContent = groups(count);
    },
  };
};

/** The card of the weekly cup, beside the title. `tick` moves its clock. */
export const cupCard = (cup: CupState, { onEnter, onSee }: { onEnter(): void; onSee(): void }) => {
  const words = textCatalogue.stadiums101;
  const playing = cup.running && cup.joined;
  const act = playing ? onEnter : onSee;
  const line = h('small');
  const el = h(
    'div',
    { class: cup.running ? 'sd-cupcard running' : 'sd-cupcard' },
    picture(cupIconPic(cup.model), '', 'sd-cup'),
    h(
      'div',
      { class: 'sd-cupcard-words' },
      h('b', null, cup.name ? translateName(cup.name) : words.cupName),
      line,
    ),
    button(playing ? words.goIn : words.cupSee, {
      icon: playing ? 'play' : 'right',
      size: 'small',
      onTap: act,
    }),
  );
  onCardTap(el, act);
  return {
    el,
    tick(now: number) {
      const leftMs = (cup.until ?? now) - now;
      setText(
        line,
        leftMs <= 0 ? words.cupOver : (cup.running ? words.cupOn : words.cupOpens)(clockWords(leftMs)),
      );
    },
  };
};
