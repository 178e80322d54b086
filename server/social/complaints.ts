import { now } from '../frame/clock.ts';
import { afterCommit } from '../frame/database.ts';
import { writeEvent } from '../frame/event-log.ts';
import { createLimit } from '../frame/limits.ts';

/** Nobody can push the others' complaints out of the log. */
const countComplaint = createLimit({ burst: 10, perSecond: 1 / 60 }, now);

/** For whoever runs the server: it goes into complaints.log in the data folder. */
export const complain = (by: string, complaint: object) => {
  countComplaint(by);
  afterCommit(() => writeEvent('player', { by, ...complaint }, 'complaints'));
};
