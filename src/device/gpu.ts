/** Tells whether a GPU is of a class, by the name that WebGL gives it. An empty name belongs to no class. */
export type GpuClass = (gpu: string) => boolean;

const software = /swiftshader|llvmpipe|softpipe|software|basic render/;
const oldMali = /mali-?(?:4\d\d|t\d)/;
const smallVendors = /powervr|\bimg\b|vivante|videocore/;
const newerImg = /\bimg\b\s*bxm\b/;

const numberIn = (name: string, pattern: RegExp) => {
  const found = pattern.exec(name)?.[1];
  return found === undefined ? null : Number(found);
};

/**
 * `\D*` skips text such as " (tm) ", so "adreno (tm) 640" gives 640.
 */
const adrenoModel = (name: string) => numberIn(name, /adreno\D*(\d{3})/);
const maliGModel = (name: string) => numberIn(name, /mali-?g(\d+)/);
const coreCount = (name: string) => numberIn(name, /\bm[cp](\d+)/);

const weakMaliG = new Set([31, 51, 52, 57, 310]);

export const isWeakGpu: GpuClass = gpu => {
  const name = gpu.toLowerCase();
  if (software.test(name)) return true;
  const adreno = adrenoModel(name);
  // Models 700 to 709 are weak despite their higher numbers: 702 is weak, 650 is not.
  if (adreno !== null) return adreno < 630 || (adreno >= 700 && adreno <= 709);
  if (oldMali.test(name)) return true;
  const mali = maliGModel(name);
  // A name without a core count gets Infinity, so the model alone decides: "mali-g68 mc2" is weak,
  // plain "mali-g68" is not.
  if (mali !== null) return (coreCount(name) ?? Infinity) <= 2 || weakMaliG.has(mali);
  return smallVendors.test(name);
};

export const isVeryWeakGpu: GpuClass = gpu => {
  const name = gpu.toLowerCase();
  if (software.test(name)) return true;
  // This must precede the vendor test, whose `\bimg\b` matches the same names.
  if (newerImg.test(name)) return false;
  return smallVendors.test(name) || oldMali.test(name) || maliGModel(name) === 31;
};

export const isStrongGpu: GpuClass = gpu => {
  // Ruled out first, since the thresholds below would let Adreno 702 or a two-core Mali-G610
  // through.
  if (isWeakGpu(gpu)) return false;
  const name = gpu.toLowerCase();
  const adreno = adrenoModel(name);
  if (adreno !== null) return adreno >= 640;
  if (/immortalis|xclipse|apple/.test(name)) return true;
  const mali = maliGModel(name);
  if (mali === null) return false;
  // Here a missing core count becomes 0, so a Mali-G78 that states none isn't strong.
  return mali >= 610 || (mali >= 76 && mali <= 78 && (coreCount(name) ?? 0) >= 7);
};
