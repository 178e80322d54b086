import { deviceProfile } from '../../../device/profile.ts';
import { lookOf } from '../../../world/stadium/looks.ts';
import { holdStadiumLook } from '../../../world/stadium/stadiums.ts';

const greenSeats = '#3fa34d';
const practiceStadium = lookOf('classic', greenSeats);

/** Has the stadium at hand for a first match, unless the player's line is slow or his data dear. */
export const fetchPracticeStadium = () => {
  if (deviceProfile().slowNetwork) return;
  const href = `./models/stadium/${practiceStadium.model}/stadium.glb`;
  document.head.append(Object.assign(document.createElement('link'), { rel: 'prefetch', href }));
};

/** Practice is played in the classic stadium; the returned function leads back to the room's. */
export const holdPracticeStadium = () => holdStadiumLook(practiceStadium);
