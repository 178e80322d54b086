import { createSignal } from '../base/signal.ts';
import type { Screen } from '../shell/router.ts';

/** Told with the new top screen each time the shown one changes, before its `shown`. */
export const { on: onTopScreen, tell: tellTopScreen } = createSignal<[screen: Screen | null]>();

/** Told when a navigation to another screen starts. */
export const { on: onPageOpen, tell: tellPageOpen } = createSignal();
