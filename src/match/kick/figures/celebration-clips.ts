export const shooterRoundWinClips = [
  'st_round_win_00',
  'st_round_win_01',
  'st_round_win_02',
  'st_round_win_03',
] as const;
export const keeperRoundWinClips = [
  'gk_round_win_00',
  'gk_round_win_01',
  'gk_round_win_02',
  'gk_round_win_03',
] as const;
export const roundLoseClips = [
  'player_round_lose_00',
  'player_round_lose_01',
  'player_round_lose_02',
] as const;
export const girlGoalCelebrations = ['high_kick', 'cool_sway', 'hello_up_there'] as const;

/** Celebrations that the figure's own model has a clip for, by name. */
export const celebrationAliases: Readonly<Record<string, string>> = {
  hands_on_head: 'st_round_win_00',
  wave_and_stroll: 'st_round_win_01',
  salute_and_go: 'st_round_win_02',
  knee_slide: 'st_round_win_03',
  high_kick: 'st_female_round_win_00',
  cool_sway: 'st_female_round_win_01',
  hello_up_there: 'st_female_round_win_02',
  jump_for_joy: 'trainning_succeed',
  fist_pump: 'buy_succeed',
  crouch_and_rise: 'game_win_00',
  arms_high: 'game_win_01',
  on_my_knees: 'gk_round_win_01',
  point_up: 'gk_round_win_02',
  up_arms_wide: 'gk_round_win_00',
  up_arms_high: 'gk_round_win_03',
  crowd_pleaser: 'player_showup03',
  nod: 'player_showup04',
  flex: 'player_showup_challenge00',
  stretch: 'player_showup_challenge01',
  walk_out_1: 'player_showup00',
  walk_out_2: 'player_showup01',
  sad_1: 'player_round_lose_00',
  sad_2: 'player_round_lose_01',
  sad_3: 'player_round_lose_02',
};

export type HasClip = (clip: string) => boolean;

/** The clip that plays a celebration on a figure, or null when the figure has none for it. */
export const celebrationClip = (name: unknown, has: HasClip): string | null => {
  if (typeof name !== 'string') return null;
  const alias = Object.hasOwn(celebrationAliases, name) ? celebrationAliases[name] : null;
  if (alias && has(alias)) return alias;
  return has(name) ? name : null;
};

/** Picks another entry for each kick, and the same one on every device. */
export const pickByKick = <Item>(list: readonly Item[], kick: number): Item =>
  list[Math.abs(Math.floor(kick)) % list.length];

/** Picks from the clips that the figure has, or from all when it has none of them. */
const pickFrom = (clips: readonly string[], kick: number, has: HasClip): string => {
  const own = clips.filter(has);
  return pickByKick(own.length > 0 ? own : clips, kick);
};

export type KickFigures = {
  kick: number;
  goal: boolean;
  has: { shooter: HasClip; keeper: HasClip };
  /** Whether the shooter is a girl. */
  girl?: boolean;
};

/** What both figures do after a kick when nobody has chosen for them. */
export const usualReactions = ({
  kick,
  goal,
  has,
  girl = false,
}: KickFigures): { shooter: string; keeper: string } => {
  const girlClips = girlGoalCelebrations.flatMap(name => celebrationClip(name, has.shooter) ?? []);
  const girlCheers = goal && girl && girlClips.length === girlGoalCelebrations.length;
  return {
    shooter: girlCheers
      ? pickByKick(girlClips, kick)
      : pickFrom(goal ? shooterRoundWinClips : roundLoseClips, kick, has.shooter),
    keeper: pickFrom(goal ? roundLoseClips : keeperRoundWinClips, kick, has.keeper),
  };
};
