/*
 * Makes the texts of the TV screen from times, modes, leagues and channels. The catalogue's own
 * wording comes first, and a name it has no entry for goes through `translateName`.
 */
import { ownEntry } from '../../../base/own-entry.ts';
import { leagueOf, parseLeagueStep } from '../../../rules/competitions/leagues.ts';
import type { TvChannel } from '../../../rules/match/tv.ts';
import { dotted, textCatalogue, translateName } from '../../../text/index.ts';

export const tvAgoText = (at: number, now: number) => {
  const { justNow, minsAgo, hoursAgo, daysAgo } = textCatalogue.tv;
  // Parts of a unit are dropped: 119 minutes read as 1 hour and 47 hours as 1 day. A time slightly
  // ahead of `now` gives a negative number and reads as just now.
  const minutes = Math.floor((now - at) / 60_000);
  const hours = Math.floor(minutes / 60);
  if (minutes < 1) return justNow;
  if (minutes < 60) return minsAgo(minutes);
  return hours < 24 ? hoursAgo(hours) : daysAgo(Math.floor(hours / 24));
};

export const tvModeName = (mode: string): string =>
  ownEntry(textCatalogue.tv.modes, mode) ?? translateName(mode);

export const leagueWords = (name: string) => {
  const step = parseLeagueStep(name);
  return step ? textCatalogue.kit.league(step) : translateName(name);
};

export const tvChannelTitle = ({ id, name }: TvChannel) => {
  const { featured, myMatches } = textCatalogue.tv;
  if (id === 'featured') return featured;
  return id === 'mine' ? myMatches : leagueWords(name);
};

export const tvChannelHeading = (channel: TvChannel) => {
  // Channels without a step have no league to look up, so their heading is just the title. The
  // rest show league and stadium.
  if (!channel.step) return tvChannelTitle(channel);
  const { step, stadium } = leagueOf(channel);
  return dotted(textCatalogue.kit.league(step), translateName(stadium));
};
