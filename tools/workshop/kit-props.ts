/*
 * Supplies the kit's sheet and screens with item pictures built from icons, one fixed moment for
 * countdowns, and a session-like object whose gold can be changed so that its listeners run.
 */
import type { MeRecord } from '../../src/rules/people/me.ts';
import { type IconName, icon } from '../../src/ui/index.ts';

/** A made-up picture of an item: an icon, large and coloured. */
export const itemArt = (name: IconName, colour: string): string => {
  // The namespace is needed because an image loaded from an SVG data URL is parsed as XML.
  const drawing = icon(name)
    .replace('<svg ', '<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" ')
    .replace(
      'aria-hidden="true"',
      `fill="${colour}" stroke="#05102b" stroke-width="1.6" stroke-linejoin="round"`,
    );
  return `data:image/svg+xml,${encodeURIComponent(drawing)}`;
};

export const wallet = { now: Date.UTC(2027, 11, 24, 18) };

const me: MeRecord = {
  id: '48213',
  name: 'Mehrdad',
  nation: 'ir',
  level: 17,
  wallet: { gold: 12_450, cash: 1_250_000, chips: 4, coupons: 12 },
  progress: { level: 17, xp: 640, levelStartXp: 200, nextLevelXp: 900 },
  league: { id: 'league_3', step: 3, name: 'League', stadium: 'pro' },
};

/** A signed-in player whose wallet can be changed. */
export const player = () => {
  let record = me;
  const listeners = new Set<(me: MeRecord | null) => void>();
  return {
    get me() {
      return record;
    },
    onChange(listener: (me: MeRecord | null) => void) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    pay(gold: number) {
      // A new record replaces the old one, so the shared me stays unchanged. The listeners are
      // copied before the calls because one may unsubscribe during them.
      record = { ...record, wallet: { ...record.wallet!, gold: record.wallet!.gold + gold } };
      for (const listener of [...listeners]) listener(record);
    },
  };
};
