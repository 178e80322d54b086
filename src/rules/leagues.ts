/**
 * Describes a league by its step: step 1 reads the first row, so the order of rows matters, and a
 * step outside 1 to 7 gets no stadium or ticket numbers.
 */
const leagues = [
  { stadium: 'park', ticketsPerDay: 10, mostTickets: 16 },
  { stadium: 'pro', ticketsPerDay: 12, mostTickets: 18 },
  { stadium: 'pro', ticketsPerDay: 14, mostTickets: 22 },
  { stadium: 'champion', ticketsPerDay: 16, mostTickets: 24 },
  { stadium: 'champion', ticketsPerDay: 18, mostTickets: 27 },
  { stadium: 'champion', ticketsPerDay: 20, mostTickets: 30 },
  { stadium: 'top', ticketsPerDay: 25, mostTickets: 35 },
];

/** Steps go from 1 to 7. */
export const leagueOf = (step: number) => ({
  id: `league_${step}`,
  step,
  name: `League ${step}`,
  ...leagues[step - 1],
});

export const medalsFor = { win: 3, draw: 1, loss: 0 };
