import { audioLibrary } from './library.ts';
import { createSounds } from './manager.ts';

export { contactSound, type SoundId } from './catalogue.ts';
export type { LoopHandle } from './loops.ts';

/** The game's one set of sounds. */
export const {
  initSound,
  playSound,
  stopSound,
  startLoop,
  isLoopOn,
  stopEffectLoops,
  setBusVolume,
  setAudioSuspended,
  wakeAudio,
  soundStats,
} = createSounds(audioLibrary);
