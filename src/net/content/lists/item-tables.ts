import { defaultLookItems } from '../../../rules/items/basics.ts';
export const starterGearItems = ['kit-001', 'kit-022', 'boot-001', 'glove-001'];

/** These items come with the app: the default look, and what the Coach and the practice robots wear. */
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
