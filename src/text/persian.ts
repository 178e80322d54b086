/** What `src/persian/` provides. Only the pages of players who read Persian load it. */
export type PersianWords = {
  catalogue: object;
  eventNames: Record<string, string>;
  finalsNames: Record<string, string>;
  teamNames: Record<string, string>;
};

let words: PersianWords | null = null;

export const persianWords = () => words;

export const learnPersian = (learned: PersianWords) => {
  words = learned;
};
