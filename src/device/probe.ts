import { type DeviceProbe, deviceMemoryGb, isMobileDevice } from './tier.ts';

/** The GPU's name as the WebGL context tells it; empty when it won't. */
export const gpuNameOf = (gl: WebGLRenderingContext | WebGL2RenderingContext): string => {
  try {
    const info = gl.getExtension('WEBGL_debug_renderer_info');
    return String(gl.getParameter(info ? info.UNMASKED_RENDERER_WEBGL : gl.RENDERER) ?? '');
  } catch {
    return '';
  }
};

/** Finds out what the device can do, before the game's own renderer exists. */
export const probeDevice = (): DeviceProbe => {
  const probe: DeviceProbe = { mobile: isMobileDevice(), webgl2: false };
  try {
    const memoryGb = deviceMemoryGb();
    if (memoryGb !== undefined) probe.memoryGb = memoryGb;
    if (navigator.hardwareConcurrency > 0) probe.cores = navigator.hardwareConcurrency;

    const canvas = document.createElement('canvas');
    canvas.width = canvas.height = 1;
    const gl = canvas.getContext('webgl2');
    if (gl) {
      probe.webgl2 = true;
      probe.gpu = gpuNameOf(gl);
      // Phones allow only a few live contexts; the game needs this one for itself.
      gl.getExtension('WEBGL_lose_context')?.loseContext();
    }
  } catch {
    // What was learnt so far is enough to choose a tier.
  }
  return probe;
};
