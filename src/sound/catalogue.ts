/** Every sound file, by name: `sounds/<name>.opus`. */
export const soundFiles = [
  'kick',
  'bar',
  'net',
  'ground',
  'keeper-jump',
  'touch',
  'catch',
  'whistle',
  'cheer-1',
  'cheer-2',
  'groan-1',
  'groan-2',
  'groan-3',
  'win',
  'lose',
  'click',
  'refuse',
  'stadium',
  'chant-1',
  'chant-2',
  'item-fire',
  'item-curve',
  'menu-music',
  'shop-music',
  'level-up',
  'sticker-pop',
  'pairing-tune',
  'bong',
  'wheel',
  'buy',
  'coin',
  'xp-gain',
  'item-fireball',
  'item-hit-fire',
  'item-tomato',
  'item-use',
  'item-firecracker',
  'var-whistle',
  'var-suspense',
  'var-scan',
  'var-goal',
  'var-nogoal',
] as const;

export type SoundFile = (typeof soundFiles)[number];
export type Bus = 'music' | 'effects';

/** Whether a file is music. Music is long, so it is decoded only while it plays. */
export const isMusicFile = (file: SoundFile) => file === 'menu-music' || file === 'shop-music';

export type Variant = { file: SoundFile; rate?: number; gain?: number };

/** `cap` is how many of its voices may sound at once. */
export type OneShot = { variants: readonly Variant[]; cap: number };

const sound = (cap: number, ...files: SoundFile[]): OneShot => ({
  cap,
  variants: files.map(file => ({ file })),
});
const pitched = (cap: number, rate: number, ...files: SoundFile[]): OneShot => ({
  cap,
  variants: files.map(file => ({ file, rate })),
});

export const oneShots = {
  kick: sound(2, 'kick'),
  post: pitched(2, 1.14, 'bar'),
  bar: sound(2, 'bar'),
  net: sound(2, 'net'),
  ground: sound(4, 'ground'),
  keeperJump: sound(2, 'keeper-jump'),
  touch: sound(2, 'touch'),
  catch: sound(2, 'catch'),
  whistle: sound(1, 'whistle'),
  crowdGoal: sound(1, 'cheer-1', 'cheer-2'),
  crowdMiss: sound(1, 'groan-1', 'groan-2', 'groan-3'),
  crowdWow: pitched(1, 0.86, 'cheer-1', 'cheer-2'),
  crowdOoh: pitched(1, 1.16, 'groan-1', 'groan-2', 'groan-3'),
  winSting: sound(1, 'win'),
  loseSting: sound(1, 'lose'),
  button: sound(3, 'click'),
  refuse: sound(2, 'refuse'),
  levelUp: sound(1, 'level-up'),
  pairingTune: sound(1, 'pairing-tune'),
  introCheer: sound(1, 'cheer-1'),
  bong: sound(1, 'bong'),
  wheel: sound(3, 'wheel'),
  stickerPop: sound(2, 'sticker-pop'),
  buy: sound(2, 'buy'),
  coin: sound(2, 'coin'),
  itemUse: sound(2, 'item-use'),
  itemHitFire: sound(2, 'item-hit-fire'),
  itemTomato: sound(2, 'item-tomato'),
  itemFirecracker: sound(3, 'item-firecracker'),
  varWhistle: sound(1, 'var-whistle'),
  varSuspense: sound(1, 'var-suspense'),
  varScan: sound(1, 'var-scan'),
  varGoal: sound(1, 'var-goal'),
  varNoGoal: sound(1, 'var-nogoal'),
} satisfies Record<string, OneShot>;

export type SoundId = keyof typeof oneShots;

/** A chained loop plays each file once and then another; any other repeats its one file. */
export type Loop = { files: readonly SoundFile[]; bus: Bus; chained?: true };

export const loops = {
  stadium: { files: ['stadium'], bus: 'effects' },
  chant: { files: ['chant-1', 'chant-2'], bus: 'effects', chained: true },
  lobbyMusic: { files: ['menu-music'], bus: 'music' },
  shopMusic: { files: ['shop-music'], bus: 'music' },
  xpGain: { files: ['xp-gain'], bus: 'effects' },
} as const satisfies Record<string, Loop>;

export type LoopId = keyof typeof loops | 'item';

/** The hum of a match item in use, by item key. */
export const itemLoopSounds: Record<string, SoundFile> = {
  pu_fire: 'item-fire',
  pu_curve: 'item-curve',
  fireball: 'item-fireball',
  bananaball: 'item-curve',
};

const contactSounds: Record<string, SoundId> = {
  post: 'post',
  crossbar: 'bar',
  net: 'net',
  ground: 'ground',
  'keeper-catch': 'catch',
  'keeper-parry': 'touch',
  'keeper-graze': 'touch',
};

/** What a contact of the ball sounds like, if anything. */
export const contactSound = (kind: string): SoundId | undefined =>
  Object.hasOwn(contactSounds, kind) ? contactSounds[kind] : undefined;
