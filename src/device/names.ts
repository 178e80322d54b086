// What reports call this device and its network.
import { networkInformation } from './profile.ts';

const MOST_CHARACTERS = 40;

/** Only characters that are safe in a report's short fields. */
const clean = (text: string) => {
  const plain = text
    .trim()
    .replace(/\s+/g, '_')
    .replace(/[^A-Za-z0-9_.-]/g, '')
    .replace(/^[_.-]+|[_.-]+$/g, '');
  return plain.slice(0, MOST_CHARACTERS) || 'unknown';
};

const gpuFamilies: [name: string, pattern: RegExp][] = [
  ['Adreno', /adreno(?:\s*\(tm\)\s*|\s+)([a-z0-9]+)/i],
  ['Mali-', /mali-([a-z0-9]+)/i],
  ['Xclipse', /xclipse\s*([a-z0-9]+)/i],
  ['PowerVR_', /powervr\s+([a-z0-9]+)/i],
];

/** The GPU's family and model in one word; empty for any other family. */
export const gpuShortName = (gpu: string): string => {
  for (const [name, pattern] of gpuFamilies) {
    const model = pattern.exec(gpu)?.[1];
    if (model) return name + model;
  }
  return '';
};

const browsers = [
  ['Edg/', 'Web_Edge'],
  ['Chrome/', 'Web_Chrome'],
  ['Firefox/', 'Web_Firefox'],
  ['Safari/', 'Web_Safari'],
] as const;

/** What kind of device reports: a phone's model where the browser tells it, else its GPU or the browser. */
export const deviceModel = (userAgent: string, gpu: string): string => {
  const gpuName = gpuShortName(gpu);
  if (/android/i.test(userAgent)) {
    const named = /android[^;)]*;\s*([^;)]+?)\s+build\//i.exec(userAgent)?.[1];
    if (named) return clean(named);
    const part = /android[^;)]*;\s*([^;)]+)\)/i.exec(userAgent)?.[1]?.trim();
    if (part && !/^(k|wv|mobile)$/i.test(part)) return clean(part);
    return clean(gpuName ? `Android_${gpuName}` : 'Android');
  }
  if (/ipad/i.test(userAgent)) return 'iPad';
  if (/iphone|ipod/i.test(userAgent)) return 'iPhone';
  if (gpuName) return clean(`Web_${gpuName}`);
  return browsers.find(([token]) => userAgent.includes(token))?.[1] ?? 'unknown';
};

export type NetworkKind = 'wifi' | 'mobile' | 'other';

export const networkKind = (connection = networkInformation()): NetworkKind => {
  const { type = '', effectiveType = '' } = connection ?? {};
  if (type === 'wifi' || type === 'ethernet') return 'wifi';
  if (type === 'cellular' || type === 'wimax') return 'mobile';
  return ['slow-2g', '2g', '3g'].includes(effectiveType) ? 'mobile' : 'other';
};
