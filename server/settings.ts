/**
 * What the server and the texts on the screen both promise. The client reads these from the status, so a figure is
 * changed here alone.
 */
export const settings = {
  account: {
    usernameMin: 3,
    usernameMax: 20,
    usernamePattern: '^[a-z0-9_.]+$',
    passwordMin: 8,
    passwordMax: 128,
  },
  nameChange: { min: 3, max: 20, cost: 100, currency: 'gold' },
  nationChange: { cost: 50, currency: 'gold' },
  coach: { gold: 100 },
};
