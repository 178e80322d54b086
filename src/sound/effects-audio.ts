import { Howler } from 'howler';
import { soundStats } from './sounds.ts';

export type EffectsAudio = { ctx: AudioContext; gain: number };

/** The audio device, for sounds that are computed while they play. null while effects can't be heard. */
export const effectsAudio = (): EffectsAudio | null => {
  const { suspended, volumes } = soundStats();
  const ctx: AudioContext | null = Howler.ctx;
  if (suspended || volumes.effects <= 0.001 || !ctx || ctx.state === 'closed') return null;
  if (ctx.state === 'suspended') ctx.resume().catch(() => {}); // The next tap wakes it.
  return { ctx, gain: Math.min(1, volumes.effects) };
};
