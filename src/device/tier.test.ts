/*
 * Pins down how a GPU's name, memory and cores lead to a graphics tier, a render sharpness,
 * texture limits and download budgets, and how reports name a device. Most cases are rows of a
 * table with the expected result last. The GPU's name is passed wherever a rule would otherwise
 * use the stored one, so these results don't hang on what the start has stored.
 */
import { describe, expect, test } from 'vitest';
import { deviceModel } from './names.ts';
import { deviceProfileFor } from './profile.ts';
import {
  anisotropyLevel,
  type DeviceProbe,
  defaultGraphicsTier,
  graphicsPresets,
  isStrongGpu,
  isVeryWeakGpu,
  isWeakGpu,
  ktx2MaxEdge,
  renderPixelRatio,
} from './tier.ts';

describe('GPU classes', () => {
  test.each([
    ['Adreno (TM) 618', 'weak'],
    ['Adreno (TM) 640', 'strong'],
    ['Adreno (TM) 635', 'middling'],
    ['Adreno (TM) 705', 'weak'],
    ['Adreno (TM) 730', 'strong'],
    ['Mali-G57 MC2', 'weak'],
    ['Mali-G76 MC4', 'middling'],
    ['Mali-G76 MC8', 'strong'],
    ['Mali-G78 MP10', 'strong'],
    ['Mali-G710', 'strong'],
    ['Mali-G31 MP2', 'very weak'],
    ['Mali-T830', 'very weak'],
    ['PowerVR Rogue GE8320', 'very weak'],
    ['IMG BXM-8-256', 'weak'],
    ['ANGLE (Google, Vulkan 1.3.0 (SwiftShader Device), SwiftShader driver)', 'very weak'],
    ['Apple GPU', 'strong'],
    ['NVIDIA GeForce GTX 1650', 'middling'],
    ['', 'middling'],
  ])('%s is %s', (gpu, expected) => {
    // The very weak class is asked first because a name can be in both: SwiftShader is very weak
    // here, and further down it gets the low tier through `isWeakGpu`. A name in no class, the
    // empty one included, is middling.
    const found = isVeryWeakGpu(gpu)
      ? 'very weak'
      : isWeakGpu(gpu)
        ? 'weak'
        : isStrongGpu(gpu)
          ? 'strong'
          : 'middling';
    expect(found).toBe(expected);
  });
});

// A strong GPU is held back only below 2 GB, so 3 GB still gives 'high'. The last two rows differ
// only in `mobile`: few cores count against phones alone.
test.each<[string, Partial<DeviceProbe>, 'low' | 'high']>([
  ['no WebGL 2', { webgl2: false }, 'low'],
  ['a software renderer', { gpu: 'SwiftShader' }, 'low'],
  ['a strong GPU with hardly any memory', { gpu: 'Adreno (TM) 650', memoryGb: 1.5 }, 'low'],
  ['a strong GPU with 3 GB', { gpu: 'Adreno (TM) 650', memoryGb: 3, mobile: true }, 'high'],
  ['an unknown phone with 4 cores', { mobile: true, cores: 4 }, 'low'],
  ['an unknown desktop with 4 cores', { cores: 4 }, 'high'],
])('%s starts on its tier', (_, probe, tier) => {
  expect(defaultGraphicsTier({ webgl2: true, mobile: false, ...probe })).toBe(tier);
});

// Each result is the smallest of the screen's ratio, the cap and the height budget divided by the
// window's height, but at least 1. The middling phone gets min(3, 1.75, 900 / 360 = 2.5) = 1.75.
// The desktop window gets 1080 / 1200 = 0.9, raised to 1.
test.each([
  ['strong phone', 'high', 3, 360, true, 'Adreno (TM) 730', 8, 2],
  ['middling phone', 'high', 3, 360, true, 'Adreno (TM) 635', 8, 1.75],
  ['middling phone on the low tier', 'low', 3, 360, true, 'Adreno (TM) 635', 8, 1.5],
  ['tall desktop window', 'high', 2, 1200, false, '', undefined, 1],
] as const)(
  '%s renders at a sharpness it can hold',
  (_, tier, device, height, adaptive, gpu, memory, ratio) => {
    expect(renderPixelRatio(graphicsPresets[tier], device, height, adaptive, gpu, memory)).toBe(ratio);
  },
);

test('textures keep within what the device takes', () => {
  expect(ktx2MaxEdge('high', undefined)).toBeUndefined();
  expect([ktx2MaxEdge('high', 4), ktx2MaxEdge('low', 8), ktx2MaxEdge('high', 3)]).toEqual([1024, 1024, 768]);
  expect(anisotropyLevel('high', 16, 'Apple GPU', 8)).toBe(4);
  expect(anisotropyLevel('low', 16, 'Adreno (TM) 618', 8)).toBe(2);
  // A limit of 0 is read as 1, which then beats the 4 that the tier would allow.
  expect(anisotropyLevel('high', 0, 'Apple GPU', 8)).toBe(1);
});

test('weak phones and slow networks get smaller download budgets', () => {
  // The base is a phone with 8 cores, which is not weak by itself, so a 'weak' comes from the
  // facts that a case adds.
  const downloads = (facts: Partial<Parameters<typeof deviceProfileFor>[0]>) => {
    const { tier, maxParallelDownloads } = deviceProfileFor({ mobile: true, cores: 8, ...facts });
    return `${tier} ${maxParallelDownloads}`;
  };
  expect(downloads({ memoryGb: 3, gpu: 'Adreno (TM) 730' })).toBe('weak 1');
  expect(downloads({ cores: 4 })).toBe('weak 1');
  expect(downloads({ cores: 4, gpu: 'Adreno (TM) 730' })).toBe('normal 2');
  // Data saving wins over '4g'. The tier stays normal and only the budget shrinks.
  expect(downloads({ connection: { saveData: true, effectiveType: '4g' } })).toBe('normal 1');
});

// Where the agent gives just K as the model, the name is built from the GPU. Brackets and spaces
// don't survive in 'moto_g30', nor does the core count in 'Web_Mali-G78'.
test.each([
  ['Mozilla/5.0 (Linux; Android 12; SM-A515F Build/SP1A.210812.016; wv) Chrome/99', '', 'SM-A515F'],
  [
    'Mozilla/5.0 (Linux; Android 10; K) AppleWebKit/537 Chrome/120 Mobile',
    'Adreno (TM) 618',
    'Android_Adreno618',
  ],
  ['Mozilla/5.0 (Linux; Android 11; moto g(30)) Chrome/90', '', 'moto_g30'],
  ['Mozilla/5.0 (X11; Linux x86_64) Chrome/120 Safari/537.36', 'NVIDIA', 'Web_Chrome'],
  ['Mozilla/5.0 (X11; Linux x86_64) Chrome/120 Safari/537.36', 'Mali-G78 MP14', 'Web_Mali-G78'],
  ['Mozilla/5.0 (iPhone; CPU iPhone OS 17_0) Safari', 'Apple GPU', 'iPhone'],
])('reports name the device: %s', (agent, gpu, model) => {
  expect(deviceModel(agent, gpu)).toBe(model);
});
