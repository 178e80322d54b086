/** The arguments for opening a feature that matter here. */
export type OpenArgs = {
  mode?: string;
  /** True when the game opens the feature by itself, without a tap. */
  auto?: boolean;
  lesson?: string;
};

export type GateState = 'open' | 'coach' | 'quiet' | 'shut';

const alwaysOpen = new Set(['coach', 'settings', 'accountForms', 'maintenance', 'daily', 'match']);

/** Decides whether a feature may open. `held` means that the player must beat the Coach first. */
export const tutorialGate = (feature: string, args: OpenArgs | undefined, held: boolean): GateState => {
  if (!held || alwaysOpen.has(feature)) return 'open';
  if (feature === 'pairing' || feature === 'play') return args?.mode === 'coach' ? 'open' : 'coach';
  return args?.auto ? 'quiet' : 'shut';
};
