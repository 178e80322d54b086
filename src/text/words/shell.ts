/*
 * Groups the English texts of the general screens: shared buttons, loading and title, settings,
 * connection, downloads and account. Fixed texts are plain strings, while a line that depends on a
 * runtime value is a function that builds it from a template. Those functions keep no state and
 * insert what they get, without rounding, range checks or unit conversion, so the caller decides
 * how a number or size looks. One word, `closeWord`, is shared with other sections so that it is
 * worded once.
 */
import type { Value } from '../twin.ts';

/** Stands in several sections. */
export const closeWord = 'Close';

/**
 * `close` reads the shared constant, so a new wording there also reaches the chat tab in
 * widgets.ts.
 */
export const ui = {
  close: closeWord,
  back: 'Back',
  help: 'Help',
  chat: 'Chat',
  noAnswer: 'No answer. Try again.',
  failed: 'Something went wrong. Try again.',
  empty: 'Nothing here yet.',
  soon: 'Coming soon',
  online: 'Comes with online play',
  later: 'Comes later',
  rotate: 'Rotate your phone',
  connectionLost: 'Connection lost · Reconnecting…',
  connectionRetry: 'Retry',
  connectionBack: 'Back online',
};

/**
 * The annotation widens the type from this exact text to string, so code typed from it can hold
 * another text.
 */
export const loading: string = 'Loading…';

export const title = {
  logoHere: 'The logo goes here',
  loading: 'Loading the stadium…',
  // The number is not rounded: 42 gives "42%", but 41.7 would show as "41.7%".
  percent: (percent: Value) => `${percent}%`,
  tip: 'Tip: a longer, faster swipe is a stronger shot.',
  play: 'Play',
  failed: 'The game could not load.',
  noGraphics: 'This browser shows no 3D graphics. Open the game in another one.',
  retry: 'Try again',
  // Adds the "v" itself, so the version has to come without one: 1.2 gives "v1.2".
  version: (version: Value) => `v${version}`,
  language: (language: string) => `Language: ${language}`,
  haveAccount: 'I have an account',
};

/**
 * The keys of `textSizes` are the percentages themselves, so a chosen size finds its label by
 * lookup. A new size needs an entry here, or the lookup gives undefined.
 */
export const settings = {
  title: 'Settings',
  sound: 'Sound',
  music: 'Music',
  effects: 'Effects',
  vibration: 'Vibration',
  game: 'Game',
  graphics: 'Graphics',
  low: 'Low',
  high: 'High',
  language: 'Language',
  // Takes a language name ready to show: "English" gives "Auto (English)".
  auto: (language: string) => `Auto (${language})`,
  english: 'English',
  persian: 'فارسی',
  // Carries no percent sign, unlike `title.percent`: 80 gives "80". The template only turns the
  // value into text.
  percent: (value: Value) => `${value}`,
  textSize: 'Text size',
  textSizes: { 90: '90%', 100: '100%', 115: '115%' },
  persianNote: 'Persian changes the words. Everything keeps its place.',
  graphicsNote: 'Low draws fewer pixels and no shadows: better for an older phone.',
  version: (version: Value, build: Value) => `Version ${version} (build ${build})`,
};

export const platform = {
  leaveTitle: 'Leave the game?',
  leave: 'Leave',
  stay: 'Stay',
};

export const connect = {
  connecting: 'Connecting…',
  connectingText: 'Getting you back online.',
  failedTitle: 'No connection',
  failedText: 'Check your internet, then try again. Practice works offline.',
  retry: 'Retry',
  practice: 'Practice offline',
};

export const connecting = {
  title: 'Connecting…',
  hints: [
    'Aim for the corners: the keeper owns the middle.',
    'One quick, long swipe beats a careful one.',
    'In goal, start your swipe on the keeper and pull him to the ball.',
    'No network? Practice against the robots works anywhere.',
    'Daily tasks pay gold. Have a look before you play.',
    'New boots? The shop shows what they add before you buy.',
  ],
  failed: 'Could not connect',
  retry: 'Try again',
  offline: 'Play offline',
  back: 'Back',
};

/** What a download line can be about. */
export type DownloadKind = 'stadium' | 'outfits';

/**
 * The 200 MB in `full` is written into the sentence, so a different storage limit has to be
 * changed here by hand.
 */
export const content = {
  // `what` goes into the sentence unchanged, so the members of DownloadKind double as visible
  // words: "stadium" at 40 gives "Downloading stadium… 40 %". Renaming a member changes the
  // screen.
  downloading: (what: DownloadKind, percent: Value) => `Downloading ${what}… ${percent} %`,
  percent: (percent: Value) => `${percent} %`,
  loadingPreview: 'Loading the preview…',
  // Tests for undefined and null instead of truthiness, because 0 is a real progress value: 0
  // gives "Downloading… 0%", and only a missing percentage drops the number.
  loadingItem: (percent?: Value) =>
    percent === undefined || percent === null ? 'Downloading…' : `Downloading… ${percent}%`,
  storageTitle: 'Storage',
  // `size` must already contain its unit: "35 MB" gives "Storage: 35 MB ›".
  storageLink: (size: string) => `Storage: ${size} ›`,
  space: 'Space used',
  used: (used: string, total: string) => `${used} of ${total}`,
  // `size` is the total for all downloads, not for those on the phone: 3, 8 and "120 MB" give "3
  // of 8 downloads on this phone (all: 120 MB)." The two counts share a type, so the compiler does
  // not notice them swapped.
  packs: (onPhone: Value, all: Value, size: string) =>
    `${onPhone} of ${all} downloads on this phone (all: ${size}).`,
  downloadingAll: (onPhone: Value, all: Value) => `Downloading… ${onPhone} of ${all}`,
  allOnPhone: 'Everything is on this phone.',
  noContent: 'Nothing to download: everything is in the app.',
  notLasting: 'This page keeps downloads only until it closes.',
  downloadAll: 'Download all',
  clear: 'Clear downloads',
  clearTitle: 'Clear downloads?',
  clearText:
    'What you wear, your home stadium and a match in play stay. The rest downloads again when it is needed.',
  clearYes: 'Clear',
  cancel: 'Cancel',
  cleared: 'Downloads cleared',
  allDone: 'Everything is downloaded',
  full: 'Storage is full (200 MB). Clear downloads to make room.',
  failed: 'Some downloads failed. Try again later.',
};

export const account = {
  welcome: 'Welcome!',
  welcomeSub: 'Pick a name and a flag, and you are in.',
  title: 'Name and flag',
  sub: 'How other players see you',
  name: 'Your name',
  namePlaceholder: 'Your name',
  country: 'Your country',
  search: 'Search a country',
  noCountry: 'No country by that name.',
  checking: 'Checking…',
  free: 'Free ✓',
  fine: 'OK ✓',
  firstFree: 'Your first name change is free.',
  // The length limits are passed in, but the allowed characters are spelled out in the text and
  // must be kept in step with the name check by hand.
  nameRules: (min: Value, max: Value) => `Use ${min} to ${max} letters, digits, spaces or _ . -`,
  costs: 'A later name change costs gold.',
  // `time` is a finished duration that reads well after "in", such as "3 days".
  nextChange: (time: string) => `Next name change in ${time}.`,
  guestTitle: 'Guest now, account later',
  guestText:
    'A guest lives on this phone only. Make an account any time in Settings to keep your player safe.',
  start: 'Start',
  save: 'Save',
  saved: 'Saved',
  offline: 'No connection: your name and flag can be set once you are online.',
  settingsGroup: 'Player',
  settingsName: 'Name and flag',
  change: 'Change',
  guestLine: 'You play as a guest',
  accountButton: 'Log in or create',
  offlineLine: 'Offline: your player shows here once you are connected.',
  accountLine: (name: string) => `Account: ${name}`,
  accountText: 'Your player is kept safe on your account. Log in with it on any phone.',
};
