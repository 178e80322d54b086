import { always } from '../frame/calls.ts';
import type { Family } from '../frame/family.ts';
import { meOf, statusRecord } from '../frame/shares.ts';

export const status: Family = {
  name: 'status',
  calls: {
    'GET /status': always(statusRecord),
    'GET /me': ({ player }) => meOf(player),
  },
};
