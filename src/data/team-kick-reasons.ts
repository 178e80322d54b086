/** What a team may tell a member that it removes, in the order offered. */
export const TEAM_KICK_REASONS = ['inactive', 'rude', 'cheat', 'noMatches', 'other'] as const;
export type TeamKickReason = (typeof TEAM_KICK_REASONS)[number];
