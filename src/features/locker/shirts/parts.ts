// What the pages that improve shirts share.
import './shirts.css';
import { dayMs } from '../../../rules/calendar.ts';
import type { LockerCopy } from '../../../rules/items/locker.ts';
import type { ShirtMark } from '../../../rules/people/people.ts';
import { statKeys } from '../../../sim/player-stats.ts';
import { playSound } from '../../../sound/sounds.ts';
import { spaced, textCatalogue } from '../../../text/index.ts';
import { localItemName } from '../../../text/item-names.ts';
import { h } from '../../../ui/element.ts';
import { itemBadge } from '../../../ui/widgets/badges.ts';
import { button } from '../../../ui/widgets/button.ts';
import { revealCard } from '../collection/reveal-card.ts';
import { oneAtATime } from '../frame/buying/actions.ts';
import type { RoomController } from '../frame/controller.ts';
import { shirtPrintSpec } from '../model/shirts.ts';

export type MarkTier = ShirtMark['tier'];

const TIER_BADGE = { plain: 'silver', legend: 'legend', captain: 'captain' } as const;

export const tierBadge = (tier: MarkTier, big = false) => itemBadge(TIER_BADGE[tier], { big });

export const numberTag = (mark?: ShirtMark | null) =>
  mark && h('span', { class: 'lk-number-tag' }, textCatalogue.locker.number(mark.number));

/** The page may believe that the server's time is a little earlier. Ten days just given mustn't read as eleven. */
const clockSlackMs = 60_000;

/** How long a shirt still lasts, in words. `now` is the server's time. */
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

/** The card of the new shirt. The figure tries it on at once. */
export const wonShirtCard = (room: RoomController, { again, redraw, ...won }: WonShirt) => {
  const words = textCatalogue.locker;
  const copy = room.locker?.copies.find(({ id }) => id === won.copy.id) ?? won.copy;
  const tier = copy.mark?.tier ?? won.tier;
  const name = localItemName(copy.item, copy.name);
  const wear = async (tapped: Element) => {
    if (!(await room.till.wear(copy, tapped))) return;
    playSound('buy');
    room.stage.tryOff();
    redraw();
  };
  const line = (...parts: (string | false | null | undefined)[]) =>
    h(
      'div',
      { class: 'cl-lines' },
      parts.map(part => part && h('span', null, part)),
    );

  if (!copy.worn) room.stage.tryOn([copy.item], name, copy.id, shirtPrintSpec(copy));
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
      line(...statKeys.map(key => spaced(words.statName[key], String(copy.stats[key])))),
    ],
    actions: [
      !copy.worn &&
        button(words.combine.wear, { kind: 'buy', size: 'small', icon: 'shirt', onTap: oneAtATime(wear) }),
      again && button(again.label, { kind: 'main', size: 'small', icon: 'swap', onTap: again.onTap }),
      button(words.combine.done, { kind: 'plain', size: 'small', onTap: () => room.back() }),
    ],
  });
};
