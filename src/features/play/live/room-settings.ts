import { numberOr } from '../../../base/loose-numbers.ts';
import { matchLinkConfig } from '../../../net/match/config.ts';
import type { MatchConfig } from '../../../rules/match/messages.ts';
import { keeperRunUpSeconds } from '../../../rules/match/shootout.ts';
import { swipeLimits } from '../../../sim/index.ts';
import { textCatalogue } from '../../../text/index.ts';

/**
 * A match's number of kicks, its times and the limits of its swipes, as the welcome to its room says them. `configOf`
 * (server/play/shootout/views.ts) has put them there. The usual ones stand in where it doesn't.
 */
export const readRoomSettings = (config: Partial<MatchConfig> = {}) => {
  const { match, limits = {}, matchTiming, flags = {} } = config;
  return {
    kicksEach: numberOr(match?.kicksEach, matchLinkConfig.fallbackKicksEach),
    shootSeconds: numberOr(config.shootSeconds, matchLinkConfig.fallbackShootSeconds),
    comebacks: numberOr(config.comebacksPerMatch, matchLinkConfig.fallbackComebacks),
    reconnectSeconds: numberOr(config.reconnectSeconds, matchLinkConfig.fallbackReconnectSeconds),
    noPause: config.noPause === true,
    emojiCount: flags.emoji?.on === true ? numberOr(config.emojiCount, textCatalogue.online.emoji.length) : 0,
    split: flags.matchSplit?.on === true,
    /** Seconds from the keeper's first sight of a shot to the foot at the ball. */
    keeperRunUpSeconds: numberOr(matchTiming?.keeperKickSeconds, keeperRunUpSeconds),
    limits: {
      ...swipeLimits,
      maxPoints: numberOr(config.maxPoints, numberOr(limits.maxPoints, swipeLimits.maxPoints)),
      maxRelease: numberOr(limits.maxRelease, swipeLimits.maxRelease),
      maxDiveSide: numberOr(limits.maxDiveSide, swipeLimits.maxDiveSide),
      minDiveHeight: numberOr(limits.minDiveHeight, swipeLimits.minDiveHeight),
      maxDiveHeight: numberOr(limits.maxDiveHeight, swipeLimits.maxDiveHeight),
    },
  };
};

export type RoomSettings = ReturnType<typeof readRoomSettings>;
