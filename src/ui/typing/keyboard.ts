import { isNativeApp } from '../../device/native.ts';
import { onTopScreen } from '../top-screen.ts';
import { startBrowserKeyboard } from './keyboard-browser.ts';
import { startPhoneKeyboard } from './keyboard-phone.ts';
import { forgetPress, isTextField, rememberPress, type TextField, watchPresses } from './text-fields.ts';

let phone: ReturnType<typeof startPhoneKeyboard> | null = null;
let browser: ReturnType<typeof startBrowserKeyboard> | null = null;
let started = false;

const isOwnBar = (node: EventTarget | null) => node instanceof Node && phone?.isOwnBar(node) === true;

const useBrowserMode = () => {
  browser ??= startBrowserKeyboard();
};

/** Starts keeping what is typed in sight. Every text field calls this, and only the first call counts. */
export const startKeyboard = (): void => {
  if (started) return;
  started = true;
  watchPresses(isOwnBar);
  onTopScreen(dismissKeyboard);
  if (!isNativeApp()) {
    useBrowserMode();
    return;
  }
  phone = startPhoneKeyboard();
  phone.listening.catch(useBrowserMode);
};

/** Counts a field as pressed, so that a screen may focus it right after the tap that opened it. */
export const armInput = (field: TextField): void => {
  if (!isOwnBar(field)) rememberPress(field);
};

/** Ends all typing. */
export const dismissKeyboard = (): void => {
  forgetPress();
  const focused = document.activeElement;
  if (isTextField(focused)) focused.blur();
  phone?.dismiss();
  browser?.dismiss();
};
