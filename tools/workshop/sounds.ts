// Shows every sound as the browser decodes it: its wave, its tones from 60 Hz to 16 kHz, and how loud it is.
import { decibels, fourier, loudness, peakOf } from '../../art/tools/sound/sound.ts';
import { soundFiles } from '../../src/sound/catalogue.ts';

const wanted = new URLSearchParams(location.search).get('names')?.split(' ').filter(Boolean) ?? [];
const page = document.querySelector('main')!;
page.classList.toggle('one', wanted.length > 0 && wanted.length < 4);
const size = wanted.length > 0 && wanted.length < 4 ? [1160, 380] : [290, 150];
const device = new OfflineAudioContext(1, 1, 48_000);
const told: Record<string, object> = {};

const waveHeight = 0.22;

const colour = (level: number) => {
  const share = Math.min(1, Math.max(0, (level + 78) / 78));
  return `hsl(${(250 - 210 * share).toFixed(0)} 90% ${(share ** 1.3 * 72).toFixed(0)}%)`;
};

const drawTones = (pen: CanvasRenderingContext2D, sound: Float32Array, width: number, height: number) => {
  const span = 2048;
  for (let x = 0; x < width; x++) {
    const middle = (x / width) * sound.length;
    const real = Float64Array.from({ length: span }, (_, k) => {
      const value = sound[Math.floor(middle - span / 2) + k] ?? 0;
      return value * (0.5 - 0.5 * Math.cos((2 * Math.PI * k) / span));
    });
    const imaginary = new Float64Array(span);
    fourier(real, imaginary, 1);
    for (let y = 0; y < height; y += 2) {
      const hertz = 60 * (16_000 / 60) ** (1 - y / height);
      const next = 60 * (16_000 / 60) ** (1 - (y - 2) / height);
      let strongest = 0;
      const first = Math.round((hertz / 48_000) * span);
      const last = Math.max(first, Math.floor((next / 48_000) * span));
      for (let k = first; k <= last; k++) strongest = Math.max(strongest, Math.hypot(real[k], imaginary[k]));
      pen.fillStyle = colour(decibels(strongest / (span / 4)));
      pen.fillRect(x, y, 1, 2);
    }
  }
};

const drawWave = (
  pen: CanvasRenderingContext2D,
  sound: Float32Array,
  width: number,
  top: number,
  height: number,
) => {
  pen.fillStyle = '#8fe6ff';
  for (let x = 0; x < width; x++) {
    const part = sound.subarray((x / width) * sound.length, ((x + 1) / width) * sound.length);
    const high = peakOf(part) * height * 0.5;
    pen.fillRect(x, top + height / 2 - high, 1, high * 2 + 0.5);
  }
};

for (const name of wanted.length ? wanted : soundFiles) {
  const figure = document.createElement('figure');
  page.append(figure);
  try {
    const answer = await fetch(`/sounds/${name}.opus`);
    const bytes = await answer.arrayBuffer();
    const kilobytes = bytes.byteLength / 1024;
    const sound = (await device.decodeAudioData(bytes)).getChannelData(0);
    const [width, height] = size;
    const canvas = Object.assign(document.createElement('canvas'), { width, height });
    const pen = canvas.getContext('2d')!;
    drawTones(pen, sound, width, height * (1 - waveHeight));
    drawWave(pen, sound, width, height * (1 - waveHeight), height * waveHeight);
    const facts = {
      seconds: +(sound.length / 48_000).toFixed(2),
      peak: +decibels(peakOf(sound)).toFixed(1),
      lufs: +loudness(sound).toFixed(1),
      kilobytes: +kilobytes.toFixed(1),
    };
    told[name] = facts;
    const { seconds, peak, lufs } = facts;
    figure.innerHTML = `${name} <small>${seconds} s · ${lufs} LUFS · peak ${peak} · ${kilobytes.toFixed(0)} KiB</small>`;
    figure.append(canvas);
  } catch (error) {
    figure.innerHTML = `<span class="bad">${name}: ${error}</span>`;
  }
}
Object.assign(window, { told, done: true });
