// The show's sounds are computed as they play: nothing has to load, and the chime can differ from tier to tier.

import { ownEntry } from '../../../base/own-entry.ts';
import { type EffectsAudio, effectsAudio } from '../../../sound/effects-audio.ts';
import { playSound } from '../../../sound/sounds.ts';
import { RARITY_CHIMES } from './tables.ts';

export type SoundPhase = 'land' | 'keyInsert' | 'lockTurn' | 'pop';

type Envelope = { dur: number; peak: number; delay?: number };
type Tone = Envelope & { type: OscillatorType; f0: number; f1?: number };
type Noise = Envelope & { centre: number; q: number };

/** Stands for no sound: an exponential ramp can neither start nor end at 0. */
const silence = 0.0001;
const tailSeconds = 0.02;

const phases: Record<SoundPhase, (Tone | Noise)[]> = {
  land: [
    { type: 'sine', f0: 125, f1: 48, dur: 0.14, peak: 0.28 },
    { type: 'triangle', f0: 420, f1: 260, dur: 0.06, peak: 0.08 },
  ],
  keyInsert: [
    { type: 'triangle', f0: 2380, f1: 2140, dur: 0.085, peak: 0.16 },
    { type: 'sine', f0: 3920, f1: 3540, dur: 0.065, peak: 0.11, delay: 0.015 },
    { centre: 4200, q: 3.2, dur: 0.045, peak: 0.12 },
  ],
  lockTurn: [
    { centre: 2100, q: 2.4, dur: 0.05, peak: 0.18 },
    { type: 'square', f0: 880, f1: 1460, dur: 0.075, peak: 0.11, delay: 0.03 },
    { type: 'sine', f0: 220, f1: 660, dur: 0.24, peak: 0.14, delay: 0.06 },
  ],
  pop: [
    { centre: 1300, q: 1.1, dur: 0.14, peak: 0.22 },
    { type: 'sine', f0: 180, f1: 58, dur: 0.22, peak: 0.3 },
  ],
};

const playTone = ({ ctx, gain }: EffectsAudio, { type, f0, f1 = f0, dur, peak, delay = 0 }: Tone) => {
  const start = ctx.currentTime + delay;
  const [oscillator, volume] = [ctx.createOscillator(), ctx.createGain()];
  oscillator.type = type;
  oscillator.frequency.setValueAtTime(f0, start);
  if (f1 !== f0) oscillator.frequency.exponentialRampToValueAtTime(Math.max(20, f1), start + dur);
  volume.gain.setValueAtTime(silence, start);
  volume.gain.linearRampToValueAtTime(Math.max(silence, peak * gain), start + Math.min(0.014, 0.2 * dur));
  volume.gain.exponentialRampToValueAtTime(silence, start + dur);
  oscillator.connect(volume).connect(ctx.destination);
  oscillator.start(start);
  oscillator.stop(start + dur + tailSeconds);
};

const playNoiseBurst = ({ ctx, gain }: EffectsAudio, { centre, q, dur, peak, delay = 0 }: Noise) => {
  const start = ctx.currentTime + delay;
  const length = Math.max(128, Math.floor(ctx.sampleRate * dur));
  const [source, filter, volume] = [ctx.createBufferSource(), ctx.createBiquadFilter(), ctx.createGain()];
  const buffer = ctx.createBuffer(1, length, ctx.sampleRate);
  const samples = buffer.getChannelData(0);
  for (let i = 0; i < length; i++) samples[i] = (Math.random() * 2 - 1) * Math.exp(-i / (0.35 * length));
  source.buffer = buffer;
  filter.type = 'bandpass';
  filter.frequency.value = centre;
  filter.Q.value = q;
  volume.gain.setValueAtTime(Math.max(silence, peak * gain), start);
  volume.gain.exponentialRampToValueAtTime(silence, start + dur);
  source.connect(filter).connect(volume).connect(ctx.destination);
  source.start(start);
  source.stop(start + dur + tailSeconds);
};

const isGrand = (tier: string) => tier === 'legendary' || tier === 'mythic';

const chimeOf = (tier: string) =>
  (ownEntry(RARITY_CHIMES, tier) ?? RARITY_CHIMES.common).map(
    (note, index): Tone => ({
      type: isGrand(tier) ? 'triangle' : 'sine',
      f0: note,
      dur: ownEntry({ mythic: 0.58, legendary: 0.48 }, tier) ?? 0.34,
      peak: Math.max(0.08, 0.19 - 0.018 * index),
      delay: 0.04 + 0.055 * index,
    }),
  );

export const playBoxShowSound = (phase: SoundPhase, tier: string) => {
  const audio = effectsAudio();
  if (!audio) return;
  for (const part of [...phases[phase], ...(phase === 'pop' ? chimeOf(tier) : [])]) {
    if ('type' in part) playTone(audio, part);
    else playNoiseBurst(audio, part);
  }
  if (phase === 'pop') playSound(isGrand(tier) ? 'levelUp' : 'coin');
};
