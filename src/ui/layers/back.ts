type Closer = () => void;

const closers: Closer[] = [];
let listening = false;
let override: (() => void) | null = null;

/** A step in the history that the game itself has started and that hasn't landed yet. */
let ownStep: { to: 'guard' } | { to: 'page'; closes: Closer | null } | null = null;
/** Whether the page has stepped back from its guard entry, which then lies ahead. */
let guardAhead = false;
let reloading = false;

const atGuardEntry = () => (history.state as { uiGuard?: boolean } | null)?.uiGuard === true;

// One extra history entry stands for all open layers, so that the browser's back button closes
// the newest layer instead of leaving the game.
const standOnGuardEntry = () => {
  if (ownStep || reloading || atGuardEntry()) return;
  if (guardAhead) {
    // A new entry would be no guard here: when a page adds one between two presses of the back button, without a touch,
    // the second press skips the whole page.
    ownStep = { to: 'guard' };
    history.forward();
  } else history.pushState({ uiGuard: true }, '');
};

const stepBack = (closes: Closer | null) => {
  ownStep = { to: 'page', closes };
  history.back();
};

// When one layer closes, another often opens a moment later and needs the guard entry again. So this waits: a back
// button pressed between the two steps in the history would leave the game.
const stepOffGuardSoon = () =>
  setTimeout(() => {
    if (closers.length === 0 && atGuardEntry() && !ownStep && !reloading) stepBack(null);
  });

const take = (closer: Closer | null | undefined): boolean => {
  const place = closer ? closers.lastIndexOf(closer) : -1;
  if (place >= 0) closers.splice(place, 1);
  return place >= 0;
};

const historyMoved = () => {
  const step = ownStep;
  ownStep = null;
  if (reloading) {
    location.reload();
    return;
  }
  if (step?.to === 'guard') {
    guardAhead = false;
    if (closers.length > 0) standOnGuardEntry();
    else stepOffGuardSoon();
    return;
  }
  if (atGuardEntry()) {
    if (!step && closers.length === 0) return;
    // A reload in the middle of a step can leave a second guard entry below the first. It becomes an ordinary
    // entry here, since one stands for all layers.
    history.replaceState(null, '');
  }
  guardAhead = step !== null || closers.length > 0;
  const closer = step ? step.closes : closers.at(-1);
  // If the layer has closed by itself meanwhile, the one below it must stay open.
  const closes = take(closer);
  if (closers.length > 0) standOnGuardEntry();
  if (closes) closer?.();
};

// A page that stood still when its step landed, as under a debugger, never hears of it from the browser. So this
// looks for itself.
const noticeLostStep = () => {
  if (ownStep && (ownStep.to === 'guard') === atGuardEntry()) historyMoved();
};

const keyPressed = (event: KeyboardEvent) => {
  if (event.key !== 'Escape' || closers.length === 0) return;
  event.preventDefault();
  pressBack();
};

/**
 * Registers what the player's next step back closes: `const release = onBack(close);`. The returned function takes
 * it off again.
 */
export const onBack = (close: Closer): (() => void) => {
  if (!listening) {
    listening = true;
    // A guard entry from before a reload isn't stood on again: after one in the middle of a step, Chromium no longer
    // steps back from it.
    if (atGuardEntry()) history.replaceState(null, '');
    addEventListener('popstate', historyMoved);
    addEventListener('keydown', keyPressed);
  }
  noticeLostStep();
  const closer = () => close();
  closers.push(closer);
  standOnGuardEntry();
  return () => {
    if (take(closer) && closers.length === 0) stepOffGuardSoon();
  };
};

/** Closes the newest layer; false when there is none. */
export const pressBack = (): boolean => {
  noticeLostStep();
  const closer = closers.at(-1);
  if (!closer) return false;
  if (!ownStep) {
    stepBack(closer);
    return true;
  }
  // Two steps at once could leave the page. So this layer closes now, and the step that is under way closes the next
  // one. But whatever has opened on top of that stays, such as the question that guards a match.
  const step = ownStep;
  const next = closers.at(-2);
  take(closer);
  closer();
  const isNextOnTop = closers.at(-1) === next;
  if (step.to === 'page' && step.closes === closer) step.closes = (isNextOnTop && next) || null;
  return true;
};

/**
 * Reloads the page. A step in the history would make the browser forget the reload, so it waits for one that is
 * under way.
 */
export const reloadPage = (): void => {
  reloading = true;
  if (!ownStep) location.reload();
};

const longestAnswerMs = 8000;

/** Asks for the page as a reload does, and leaves this one as it is. */
export const askForPage = () =>
  fetch(location.href, { cache: 'no-cache', signal: AbortSignal.timeout(longestAnswerMs) });

/** Whether the page could be had again. If not, the browser would show its own error in place of the reloaded game. */
export const pageAnswers = () =>
  askForPage().then(
    ({ ok }) => ok,
    () => false,
  );

/** What the phone's back button does instead of going back a screen (a match asks before leaving). */
export const setBackOverride = (action: (() => void) | null): void => {
  override = action;
};

export type BackSteps = {
  closeTop: () => boolean;
  routerDepth: () => number;
  routerBack: () => void;
  askLeave: () => void;
};

/** What the phone's own back button does. */
export const handleBackButton = ({ closeTop, routerDepth, routerBack, askLeave }: BackSteps): void => {
  if (pressBack() || closeTop()) return;
  if (override) override();
  else if (routerDepth() > 1) routerBack();
  else askLeave();
};
