/** Where a player types, and which of them the player has just pressed. */
export type TextField = HTMLInputElement | HTMLTextAreaElement;

const notTyped = ['checkbox', 'radio', 'range', 'button', 'submit'];
const pressCountsMs = 1000;
const sameClickMs = 300;

let pressed: { field: TextField; at: number } | null = null;
let byMouse = false;

export const isTextField = (node: unknown): node is TextField =>
  node instanceof HTMLTextAreaElement || (node instanceof HTMLInputElement && !notTyped.includes(node.type));

/** Whether a field can be typed into right now. */
export const usable = (field: TextField | null): field is TextField => {
  if (!field?.isConnected || field.disabled || field.readOnly || field.closest('[hidden], .out'))
    return false;
  if (document.body.clientWidth === 0) return true;
  const { visibility, display } = getComputedStyle(field);
  return field.getClientRects().length > 0 && visibility !== 'hidden' && display !== 'none';
};

const fieldAt = (target: EventTarget | null): TextField | null => {
  if (isTextField(target)) return target;
  if (!(target instanceof Element) || target.closest('button, a, [role="button"]')) return null;
  const label = target.closest('label');
  const control = label?.control ?? label?.querySelector('input, textarea');
  return isTextField(control) ? control : null;
};

export const rememberPress = (field: TextField): void => {
  if (usable(field)) pressed = { field, at: performance.now() };
};

export const forgetPress = (): void => {
  pressed = null;
};

/**
 * Whether the player has just pressed this field. When only code focuses a field, the keyboard doesn't come up.
 */
export const pressedRecently = (field: TextField): boolean =>
  usable(field) && pressed?.field === field && performance.now() - pressed.at <= pressCountsMs;

/** Whether the last press was a mouse's. It brings up no keyboard on the screen. */
export const pressedByMouse = (): boolean => byMouse;

export const watchPresses = (isOwnBar: (target: EventTarget | null) => boolean): void => {
  const remember = (event: Event) => {
    if (event.type === 'pointerdown') byMouse = (event as PointerEvent).pointerType === 'mouse';
    if (isOwnBar(event.target)) return;
    const field = fieldAt(event.target);
    if (field && usable(field)) rememberPress(field);
    // A click right after a press belongs to that press, and must not make it forgotten.
    else if (event.type !== 'click' || !pressed || performance.now() - pressed.at >= sameClickMs)
      forgetPress();
  };
  for (const kind of ['pointerdown', 'click']) {
    document.addEventListener(kind, remember, { capture: true, passive: true });
  }
};
