export const itemCategories = [
  'ball',
  'glove',
  'boot',
  'kit',
  'hair',
  'beard',
  'face',
  'accessory',
  'jewelry',
  'pin',
  'eyes',
  'glasses',
  'mouth',
  'makeup',
  'powerup',
  'sticker',
];

export const starterGearItems = ['kit-001', 'kit-022', 'boot-001', 'glove-001'];

/** Who wears nothing of his own looks like this. */
export const defaultLookItems = [
  'kit-006',
  'boot-007',
  'glove-009',
  'hair-003',
  'beard-008',
  'eyes-005',
  'mouth-005',
];

/** Ships with the app: the default look, and what the Coach and the practice robots wear. */
export const inAppLookItems = [
  ...defaultLookItems,
  'beard-006',
  'kit-023',
  'boot-019',
  'glove-018',
  'eyes-007',
  'mouth-003',
  'hair-073',
  'kit-026',
  'eyes-002',
  'mouth-004',
];

/** Kits that cover the whole body. */
export const fullBodyKits = ['kit-104', 'kit-442'];

/** Worn together with a full-body kit. */
export const kitCompanionItems: Record<string, string[]> = { 'kit-442': ['glove-157', 'boot-139'] };

/** Power-ups that show as a picture of an item. */
export const iconPowerups = Array.from(
  { length: 20 },
  (_, index) => `powerup-${String(index + 8).padStart(3, '0')}`,
);
