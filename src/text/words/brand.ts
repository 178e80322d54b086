// In a file of its own, because the splash is painted with these words and painted anew when this file changes.
export const brand = {
  name: 'Tavlo Zorv',
  studio: 'Quenloft studio',
};
