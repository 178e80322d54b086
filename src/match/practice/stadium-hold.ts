import { lookOf } from '../../world/stadium/looks.ts';
import { holdStadiumLook } from '../../world/stadium/stadiums.ts';

const greenSeats = '#3fa34d';
const practiceStadium = lookOf('classic', greenSeats);

/** Practice is played in the classic stadium; the returned function leads back to the room's. */
export const holdPracticeStadium = () => holdStadiumLook(practiceStadium);
