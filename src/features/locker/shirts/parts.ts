// What the pages that make a better shirt have in common.
import './shirts.css';
import { dayMs } from '../../../rules/calendar.ts';
import type { LockerCopy } from '../../../rules/locker.ts';
import type { ShirtMark } from '../../../rules/people.ts';
import { playSound } from '../../../sound/sounds.ts';
import { spaced, textCatalogue } from '../../../text/index.ts';
import { localItemName } from '../../../text/item-names.ts';
import { itemBadge } from '../../../ui/badges.ts';
import { button } from '../../../ui/button.ts';
import { h } from '../../../ui/element.ts';
import { revealCard } from '../collection/reveal-card.ts';
import { shirtPrintSpec } from '../model/shirts.ts';
import { STAT_KEYS } from '../model/stats.ts';
import { oneAtATime } from '../room/buying/actions.ts';
import type { RoomController } from '../room/controller.ts';

export type MarkTier = ShirtMark['tier'];

const TIER_BADGE = { plain: 'silver', legend: 'legend', captain: 'captain' } as const;

export const tierBadge = (tier: MarkTier, big = false) => itemBadge(TIER_BADGE[tier], { big });

export const numberTag = (mark?: ShirtMark | null) =>
  mark && h('span', { class: 'lk-number-tag' }, textCatalogue.locker.number(mark.number));

/** Our idea of the server's clock may lag: ten days just given must not read as eleven. */
const clockSlackMs = 60_000;

/** `now` is the server's. */
export const timeLeft = ({ expired, expiresAt }: Pick<LockerCopy, 'expired' | 'expiresAt'>, now: number) => {
  const { combine, daysLeft } = textCatalogue.locker;
  if (expired) return combine.ranOut;
  return expiresAt === null
    ? combine.forever
    : daysLeft(Math.max(1, Math.ceil((expiresAt - now - clockSlackMs) / dayMs)));
};

type WonShirt = {
  copy: LockerCopy;
  tier: MarkTier;
  again: { label: string; onTap(): void } | null;
  redraw(): void;
};

/** The shirt that has come of it, which the figure tries on at once. */
export const wonShirtCard = (room: RoomController, { again, redraw, ...won }: WonShirt) => {
  const words = textCatalogue.locker;
  const copy = room.locker?.copies.find(({ id }) => id === won.copy.id) ?? won.copy;
  const tier = copy.mark?.tier ?? won.tier;
  const name = localItemName(copy.item, copy.name);
  const wear = async (tapped: Element) => {
    if (!(await room.wear(copy, tapped))) return;
    playSound('buy');
    room.tryOff();
    redraw();
  };
  const line = (...parts: (string | false | null | undefined)[]) =>
    h(
      'div',
      { class: 'cl-lines' },
      parts.map(part => part && h('span', null, part)),
    );

  if (!copy.worn) room.tryOn([copy.item], name, copy.id, shirtPrintSpec(copy));
  return revealCard({
    tier,
    name,
    picture: h(
      'span',
      { class: 'cl-frame' },
      room.pic(copy.item),
      tierBadge(tier, true),
      numberTag(copy.mark),
      h('span', { class: 'cl-frame-word' }, words.tiers[tier]),
    ),
    facts: [
      line(
        words.tiers[tier],
        copy.mark && words.number(copy.mark.number),
        timeLeft(copy, room.game.session.serverNow()),
      ),
      line(...STAT_KEYS.map(key => spaced(words.statName[key], String(copy.stats[key])))),
    ],
    actions: [
      !copy.worn &&
        button(words.combine.wear, { kind: 'buy', size: 'small', icon: 'shirt', onTap: oneAtATime(wear) }),
      again && button(again.label, { kind: 'main', size: 'small', icon: 'swap', onTap: again.onTap }),
      button(words.combine.done, { kind: 'plain', size: 'small', onTap: () => room.back() }),
    ],
  });
};
