/*
 * Holds the words for the weekly cup, the daily wheel, and the mail, news and notices about them.
 * Plain strings are ready to show, while functions put values into a sentence and choose between
 * singular and plural. Nothing here fetches or works out a value: callers bring counts, names and
 * times already prepared. Mail texts put neutral words such as "the weekly cup" or "?" where a
 * field is missing or empty. The body of 'cup.prize' joins the result of `shirtLine` straight
 * after its full stop, so any space between them has to come from there.
 */
import { shirtLine } from '../prize-shirt.ts';
import type { Value } from '../twin.ts';

/** What the server's mail says about a cup; any of it may be missing. */
export type CupMail = { cup?: string; place?: Value; team?: string; part?: string; tier?: string };

/**
 * The pieces of a reward line: one text per kind of prize, `and` to stand between them, and
 * `nothing` for an empty reward. Joining them is left to the caller.
 */
const cupReward = {
  gold: (n: Value) => `${n} gold`,
  cash: (n: Value) => `${n} cash`,
  xp: (n: Value) => `${n} XP`,
  // Takes a plain number, unlike its neighbours, because it is compared with 1 to choose the
  // singular.
  cupTickets: (n: number) => (n === 1 ? '1 cup ticket' : `${n} cup tickets`),
  // With the name "Boots", a count of 1 and 7 days give "Boots for 7 days"; a count of 3 gives
  // "Boots ×3".
  item: (name: string | null | undefined, count: number, days?: number | null) => {
    const thing = name || (count > 1 ? 'items' : 'an item');
    // Checked before the days, so a stack of items shows its count and leaves out how long they
    // last.
    if (count > 1) return `${thing} ×${count}`;
    // Null, undefined and 0 days all give the bare name, with no "for 0 days".
    return days ? `${thing} for ${days} days` : thing;
  },
  and: ' · ',
  nothing: 'Nothing',
};

export const events = {
  reward: cupReward,
  cup: {
    title: 'Weekly cup',
    // Only the kicks are inflected; the tickets stay plural whatever their number.
    sub: (tickets: Value, kicks: number) =>
      `Points cup · ${tickets} tickets · ${kicks === 1 ? 'one kick each' : `${kicks} kicks each`}`,
    startsIn: 'Starts in',
    endsIn: 'Ends in',
    nextIn: 'Next cup in',
    loading: 'Loading…',
    failed: 'Could not load the cup. Try again.',
    offline: 'The cup needs a connection. Practice works offline.',
    retry: 'Try again',
    off: 'The weekly cup is switched off for now. Try again later.',
    board: {
      tabs: { group: 'My group', all: 'Everyone', team: 'My team' },
      empty: 'Nobody has points yet. Be the first!',
      emptyAnnounced: 'The board fills when the cup opens.',
      emptyOver: 'Nobody played this cup.',
      notJoined: 'Join the cup to get on the board.',
      notRanked: 'Play a cup match to get on this board.',
      refresh: 'Refresh',
      more: 'Show more',
      teamPoints: (n: Value) => `${n} pts`,
    },
    me: {
      title: 'You in this cup',
      points: (n: Value) => `${n} points`,
      place: (place: Value) => `Place ${place}`,
      noPlace: 'No place yet',
      // Won and lost need no plural form, so only `opponents` has to be a number: 3, 1 and 1 give
      // "3 won · 1 lost · 1 opponent".
      counts: (won: Value, lost: Value, opponents: number) =>
        `${won} won · ${lost} lost · ${opponents} ${opponents === 1 ? 'opponent' : 'opponents'}`,
      team: (name: string) => `Team ${name}`,
      prizeReady: 'Your place wins a prize if you keep it.',
      // `n` is what is still lacking, not the total needed. At 0 it would read "Play 0 more", so
      // `prizeReady` is the text for that case.
      prizeNeeds: (n: number) =>
        n === 1
          ? 'Play 1 more new opponent to win a place prize.'
          : `Play ${n} more new opponents to win a place prize.`,
      notJoined: 'You are not in this cup yet.',
    },
    tickets: {
      title: 'Tickets',
      left: (n: Value, of: Value) => `${n} of ${of} left`,
      note: 'A cup match with a ticket costs no fee and counts for points.',
      none: 'No tickets left. You can still play: with the normal fee and no points.',
    },
    rules: {
      title: 'Rules',
      start: (n: Value) => `Everyone starts with ${n} points.`,
      // A plus is added for 0 and above, while a negative number brings its own minus: 3 reads
      // "+3" and -1 reads "-1".
      win: (n: number) => `A win: ${n >= 0 ? '+' : ''}${n} points.`,
      // The amount is signed, so a loss that costs points must come in as a negative number; -1
      // reads "-1 points". Zero stays without a sign here, unlike in `win`.
      loss: (n: number) => `A loss: ${n > 0 ? '+' : ''}${n} points.`,
      tickets: (n: Value) => `${n} tickets: one for each cup match.`,
      // The tie rule is the same in both forms; only the number of kicks changes the wording.
      kicks: (n: number) =>
        n === 1
          ? 'One kick each; a tie goes to sudden death.'
          : `${n} kicks each; a tie goes to sudden death.`,
      opponents: (n: Value) => `A place prize needs ${n} different opponents.`,
      level: (level: Value) => `From level ${level}.`,
      sameOpponent: 'The same opponent counts once.',
      ties: 'Same points: more wins first, then who got there first.',
    },
    prizes: {
      title: 'Prizes',
      // A range with equal ends shrinks to one place: 1 and 1 give "Place 1", 4 and 10 give
      // "Places 4–10". The comparison is strict, so both ends should come in the same form.
      place: (from: Value, to: Value) => (from === to ? `Place ${from}` : `Places ${from}–${to}`),
      treat: 'Everyone who plays',
      teamBonus: 'Best team, each player',
      perGroup: 'Places are counted in your group.',
    },
    teams: {
      title: 'Pick your side',
      note: 'Your points count for your team too.',
      pickFirst: 'Pick a team first.',
      picked: (name: string) => `Team ${name}`,
    },
    bar: {
      join: 'Join',
      // The cup's name goes in as it is, here and in the other texts of the bar, so it must read
      // well both at the start and inside a sentence.
      joinTitle: (cup: string) => `Join ${cup}`,
      joinNote: (n: Value) => `You get ${n} tickets for this cup.`,
      free: 'Free',
      play: 'Play',
      playNoPoints: 'Play without points',
      ticketsLeft: (n: number) => (n === 1 ? '1 ticket left' : `${n} tickets left`),
      playNote: 'One kick each, in your home stadium.',
      announced: (cup: string) => `${cup} opens soon`,
      announcedNote: 'Read the rules and the prizes: joining opens when the cup starts.',
      over: (cup: string) => `${cup} is over`,
      champion: (name: string) => `Champion: ${name}`,
      topNoPrize: (name: string) => `Place 1: ${name} · no place prize`,
      // `reward` stands in the middle of the text and a full stop follows it, so it must come
      // without one of its own.
      myPrize: (reward: string) => `Your prize: ${reward}. It waits in your inbox.`,
      noPrize: 'No prize this time. The next cup is yours!',
      // `when` is finished text; no date is formatted here.
      next: (when: string) => `Next: ${when}`,
      inbox: 'To the inbox',
      overLock: 'The cup is over. The next one starts soon.',
      overButton: 'Cup over',
      ringTickets: (n: Value, of: Value) => `${n} of ${of} tickets left`,
    },
    joined: (cup: string) => `You joined ${cup}. Good luck!`,
    card: {
      running: (cup: string) => `${cup} is on`,
      announced: (cup: string) => `${cup} soon`,
      // Shorter than `ticketsLeft` of the bar, which adds "left" to the same count.
      tickets: (n: number) => (n === 1 ? '1 ticket' : `${n} tickets`),
      join: 'Join the cup',
    },
  },
  wheel: {
    title: 'Daily wheel',
    sub: 'One free spin a day · the odds are always shown',
    rail: { daily: 'Daily', history: 'History' },
    odds: 'The odds',
    // Only the sign is added, so the caller passes 12.5 for "12.5%", not 0.125.
    chance: (percent: Value) => `${percent}%`,
    free: 'Spin for free',
    freeNext: 'Next free spin in',
    // `time` is a length of time in words, since "in" stands before it.
    freeUsed: (time: string) => `Your free spin is used. The next one comes in ${time}.`,
    paid: 'Spin again',
    loadingOdds: 'Loading the odds…',
    oddsFirst: 'The odds show before any spin.',
    oddsFailed: 'The odds could not load, so the wheel cannot spin. Try again.',
    spinning: 'The wheel is spinning…',
    won: (prize: string) => `You won ${prize}!`,
    fixed: 'Each prize is fixed by the server before you spin: leaving and coming back does not change it.',
    loading: 'Loading…',
    failed: 'Could not load the wheel. Try again.',
    offline: 'The wheel needs a connection.',
    retry: 'Try again',
    off: 'The wheel is switched off for now. Try again later.',
    historyEmpty: 'No spins yet. Today’s is free.',
    toDaily: 'To the wheel',
    historyFree: 'Free spin',
    historyPaid: 'Paid spin',
    wheelLabel: 'The prize wheel',
    short: {
      // The days become part of the name, as in "7-day item"; null, undefined or 0 gives just
      // "Item".
      item: (days?: number | null) => (days ? `${days}-day item` : 'Item'),
      items: (n: Value) => `Item ×${n}`,
    },
  },
  mail: {
    'cup.prize': ({ cup, place }: CupMail) => `Cup prize: ${cup || 'weekly cup'}, place ${place || '?'}`,
    'cup.treat': ({ cup }: CupMail) => `Thanks for playing ${cup || 'the weekly cup'}`,
    'cup.teamBonus': ({ cup, team }: CupMail) =>
      `Best team in ${cup || 'the weekly cup'}: ${team || 'your team'}`,
  },
  mailBody: {
    'cup.prize': (mail: CupMail) =>
      `You finished place ${mail.place || '?'} in ${mail.cup || 'the weekly cup'}. Here is your prize.${shirtLine(mail)}`,
    'cup.treat': ({ cup }: CupMail) =>
      `You played in ${cup || 'the weekly cup'}. A small treat for everyone who played.`,
    'cup.teamBonus': ({ cup, team }: CupMail) =>
      `Team ${team || '?'} scored the most points in ${cup || 'the weekly cup'}. A bonus for each of its players.`,
  },
  news: {
    'news.cupOpen': ({ name }: { name?: string }) => ({
      title: `${name || 'The weekly cup'} is open`,
      text: 'Join the weekly cup and play your tickets before it ends.',
    }),
  },
  notice: {
    // Starts with the cup's name, so unlike the news entry above, which has a fallback, it needs a
    // name that is not empty.
    cupOpen: (cup: string) => `${cup} is open. Join the weekly cup!`,
    // A player without a place gets only the first sentence. Null, undefined and 0 all count as no
    // place.
    cupOver: (cup: string, place?: Value | null) =>
      place ? `${cup} is over. You finished place ${place}.` : `${cup} is over.`,
  },
};
