import { wait } from '../../../base/wait.ts';
import { showStadiumCover } from '../../../world/stadium/cover.ts';
import { lookOf } from '../../../world/stadium/looks.ts';
import { holdStadiumLook, shownStadiumModel, stadiumSettled } from '../../../world/stadium/stadiums.ts';

const greenSeats = '#3fa34d';
const practiceStadium = lookOf('classic', greenSeats);

const longestCoverMs = 9000;

const coverTheChange = async () => {
  const cover = showStadiumCover();
  await Promise.race([stadiumSettled(), wait(longestCoverMs)]);
  await cover.close();
};

/** Practice is played in the classic stadium; the returned function leads back to the room's. */
export const holdPracticeStadium = () => {
  const changes = shownStadiumModel() !== practiceStadium.model;
  const release = holdStadiumLook(practiceStadium);
  if (changes) void coverTheChange();
  return () => {
    release();
    if (changes) void coverTheChange();
  };
};
