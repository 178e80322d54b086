// In a file of its own: the splash is painted with these, and anew whenever this file changes.
export const brand = {
  name: 'Tavlo Zorv',
  studio: 'Quenloft studio',
};
