/** One or two sentences about an item, by the item's id. */
export const itemDesc: Record<string, string> = {
  booster: 'Switch it on and your wins give extra gold and experience for a while.',
};
