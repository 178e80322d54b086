import { within } from '../../../base/wait.ts';
import { stadiumChoice } from '../../../world/stadium/choice/choice.ts';
import { showStadiumCover } from '../../../world/stadium/cover.ts';
import { lookOf } from '../../../world/stadium/looks.ts';

const greenSeats = '#3fa34d';
const practiceStadium = lookOf('classic', greenSeats);

const longestCoverMs = 9000;

const coverTheChange = async () => {
  const cover = showStadiumCover();
  await within(longestCoverMs, stadiumChoice.settled());
  await cover.close();
};

/** Shows the classic stadium, in which practice is played. The returned function brings back the one before. */
export const holdPracticeStadium = () => {
  const changes = stadiumChoice.shown.model !== practiceStadium.model;
  const release = stadiumChoice.playIn(practiceStadium);
  if (changes) void coverTheChange();
  return () => {
    release();
    if (changes) void coverTheChange();
  };
};
