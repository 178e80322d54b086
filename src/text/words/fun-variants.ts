/** Fun-room variants in the news; they keep their English names in every language. */
export const funVariantNames: Record<string, string> = {
  classic: 'Classic',
  crossbar: 'Crossbar',
  chip: 'Chip Only',
  topCorners: 'Top Corners',
  curve: 'Curve Only',
  turbo: 'Turbo',
  windy: 'Windy',
  rugby: 'Rugby',
  giantKeeper: 'Giant Keeper',
};
