import { within } from '../../../base/wait.ts';
import {
  holdStadiumLook,
  shownStadiumModel,
  stadiumSettled,
} from '../../../world/stadium/choice/stadiums.ts';
import { showStadiumCover } from '../../../world/stadium/cover.ts';
import { lookOf } from '../../../world/stadium/looks.ts';

const greenSeats = '#3fa34d';
const practiceStadium = lookOf('classic', greenSeats);

const longestCoverMs = 9000;

const coverTheChange = async () => {
  const cover = showStadiumCover();
  await within(longestCoverMs, stadiumSettled());
  await cover.close();
};

/** Shows the classic stadium, in which practice is played. The returned function brings back the one before. */
export const holdPracticeStadium = () => {
  const changes = shownStadiumModel() !== practiceStadium.model;
  const release = holdStadiumLook(practiceStadium);
  if (changes) void coverTheChange();
  return () => {
    release();
    if (changes) void coverTheChange();
  };
};
