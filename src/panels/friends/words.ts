// Where a friend is, and for how long.

import { ownEntry } from '../../base/own-entry.ts';
import { dayMs, hourMs, minuteMs } from '../../rules/calendar.ts';
import { isWatching, type Presence } from '../../rules/people/hub.ts';
import { textCatalogue } from '../../text/index.ts';
import { stadiumName } from '../../world/stadium/choice/rooms.ts';

export const agoWords = (at: number, now: number) => {
  const { when } = textCatalogue.social;
  const age = now - at;
  if (age < minuteMs) return when.now;
  if (age < hourMs) return when.min(Math.floor(age / minuteMs));
  if (age < dayMs) return when.hours(Math.floor(age / hourMs));
  return age < 2 * dayMs ? when.yesterday : when.days(Math.floor(age / dayMs));
};

export const presenceWhere = (presence: Presence | null, now: number) => {
  if (!presence) return '';
  const { where, modes } = textCatalogue.social;
  const { state, mode, lastOnline } = presence;
  const stadium = presence.stadium && stadiumName(presence.stadium);
  if (state === 'free') return where.free;
  if (state === 'busy') return stadium ? where.searching(stadium) : where.busy;
  if (state !== 'match') return lastOnline ? where.offlineSince(agoWords(lastOnline, now)) : where.offline;
  const label = ownEntry(modes, mode) ?? stadium;
  return label ? where.matchAt(label) : where.match;
};

export const watchingText = (presence: Presence | null | undefined) =>
  isWatching(presence) ? textCatalogue.spectate.watching : null;
