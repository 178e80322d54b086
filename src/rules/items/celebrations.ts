/**
 * Holds the list of celebration clips, the body each is made for, and the clips used when a player
 * hasn't chosen any. The `bodies` table is the source of the rest: the clip type, the exported
 * list and both checks are derived from it, so a new clip starts there. A value from outside goes
 * through `isCelebrationClip` first, since `celebrationFitsBody` expects a known clip.
 */
export type CelebrationBody = 'boy' | 'girl';
/**
 * Adding a moment here stops `defaults` from compiling until both bodies have a list for it.
 */
export type CelebrationMoment = 'goal' | 'save' | 'win' | 'entrance';

/** Every celebration that a figure can play. Where it is made for one body only, that body is named. */
const bodies = {
  rocket_jump: null,
  airplane: null,
  robot: null,
  archer: null,
  chicken_dance: null,
  knee_slide_roar: 'boy',
  muscle_flex: 'boy',
  ballerina_twirl: 'girl',
  heart_and_kiss: 'girl',
  cheer_jump: 'girl',
  hands_on_head: 'boy',
  wave_and_stroll: 'boy',
  salute_and_go: 'boy',
  knee_slide: 'boy',
  high_kick: 'girl',
  cool_sway: 'girl',
  hello_up_there: 'girl',
  jump_for_joy: null,
  fist_pump: null,
  crouch_and_rise: null,
  glove_clap: null,
  the_wall: null,
  lazy_wave: null,
  swimming: null,
  arabesque: 'girl',
  on_my_knees: null,
  point_up: null,
  up_arms_wide: null,
  up_arms_high: null,
  trophy_lift: null,
  take_a_bow: null,
  twist: null,
  jumping_jacks: null,
  curtsy_and_kisses: 'girl',
  arms_high: null,
  crowd_pleaser: 'girl',
  flex: null,
  stretch: null,
  boxer_bounce: null,
  come_here: null,
  warm_up: null,
  catwalk: 'girl',
  nod: 'girl',
  walk_out_1: 'boy',
  walk_out_2: 'boy',
  sad_1: null,
  sad_2: null,
  sad_3: null,
} as const satisfies Record<string, CelebrationBody | null>;

export type CelebrationClip = keyof typeof bodies;

/** @public A test compares the figure's clips with this list. */
export const celebrationClips = Object.keys(bodies) as CelebrationClip[];

/**
 * Both bodies share these lists and `wins`, so they may only hold clips whose entry in `bodies` is
 * null.
 */
const saves = ['on_my_knees', 'point_up', 'up_arms_wide', 'up_arms_high'] as const;
const wins = ['crouch_and_rise'] as const;

/** How a player celebrates who hasn't chosen anything. */
const defaults: Record<CelebrationBody, Record<CelebrationMoment, readonly CelebrationClip[]>> = {
  boy: {
    goal: ['hands_on_head', 'wave_and_stroll', 'salute_and_go', 'knee_slide'],
    save: saves,
    win: wins,
    entrance: ['walk_out_1', 'walk_out_2'],
  },
  girl: {
    goal: ['high_kick', 'cool_sway', 'hello_up_there'],
    save: saves,
    win: wins,
    entrance: ['crowd_pleaser', 'nod'],
  },
};

/**
 * Looks at own keys only, so an inherited name such as `toString` is refused.
 */
export const isCelebrationClip = (value: unknown): value is CelebrationClip =>
  typeof value === 'string' && Object.hasOwn(bodies, value);

/**
 * Without a known body every clip fits: `knee_slide` is refused for a girl but accepted when the
 * body is null.
 */
export const celebrationFitsBody = (clip: CelebrationClip, body?: CelebrationBody | null): boolean => {
  const madeFor = bodies[clip];
  return madeFor === null || !body || madeFor === body;
};

/**
 * A missing or null body gets the boy's lists.
 */
export const defaultCelebrations = (
  moment: CelebrationMoment,
  body?: CelebrationBody | null,
): readonly CelebrationClip[] => defaults[body === 'girl' ? 'girl' : 'boy'][moment];
