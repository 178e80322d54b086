/** What the game passes when it opens a feature, as far as the gate reads it. */
export type OpenArgs = {
  mode?: string;
  /** The game opened it by itself, not the player. */
  auto?: boolean;
  lesson?: string;
};

export type Verdict = 'open' | 'coach' | 'quiet' | 'shut';

const alwaysOpen = new Set(['coach', 'settings', 'accountForms', 'maintenance', 'daily', 'match']);

/** What becomes of opening a feature while the Coach holds the game. */
export const tutorialGate = (feature: string, args: OpenArgs | undefined, held: boolean): Verdict => {
  if (!held || alwaysOpen.has(feature)) return 'open';
  if (feature === 'pairing' || feature === 'play') return args?.mode === 'coach' ? 'open' : 'coach';
  return args?.auto ? 'quiet' : 'shut';
};
