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
