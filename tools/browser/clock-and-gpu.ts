// What is changed in a page before its own scripts run. Each function runs in the page, so it can use nothing else from
// this file.

declare global {
  /**
   * Sets how time passes: each frame follows the last at once and counts as this many ms. At 0 the time stands
   * still.
   */
  var hurry: (frameMs: number) => void;
}

/** Installs a clock that can run faster than the real one, and random numbers that are the same on every run. */
export const installClock = () => {
  const frames = new Map<number, FrameRequestCallback>();
  const timers = new Map<number, { dueMs: number; callback: () => void }>();
  const { clearTimeout: clearReal, cancelAnimationFrame: cancelReal } = window;
  const { port1: turn, port2: turned } = new MessageChannel();
  let nextId = 1e9; // Far above the browser's own ids.
  let nowMs = 0;
  let frameMs = 0;

  turned.onmessage = () => {
    if (!frameMs) return;
    nowMs += frameMs;
    // Each of them may cancel another one that is due now.
    for (const [id, { dueMs, callback }] of [...timers]) {
      if (dueMs <= nowMs && timers.delete(id)) callback();
    }
    for (const [id, callback] of [...frames]) {
      if (frames.delete(id)) callback(nowMs);
    }
    turn.postMessage(null);
  };

  const takeOver = () => {
    const startOfTime = Date.now() - performance.now();
    nowMs = performance.now();
    performance.now = () => nowMs;
    Date.now = () => startOfTime + nowMs;
    Object.defineProperty(Event.prototype, 'timeStamp', { get: () => nowMs });
    Object.assign(globalThis, {
      requestAnimationFrame(callback: FrameRequestCallback) {
        frames.set(++nextId, callback);
        return nextId;
      },
      cancelAnimationFrame(id: number) {
        if (!frames.delete(id)) cancelReal.call(window, id);
      },
      setTimeout(callback: (...parts: unknown[]) => void, waitMs = 0, ...parts: unknown[]) {
        timers.set(++nextId, { dueMs: nowMs + waitMs, callback: () => callback(...parts) });
        return nextId;
      },
      clearTimeout(id: number) {
        if (!timers.delete(id)) clearReal.call(window, id);
      },
    });
  };

  globalThis.hurry = wanted => {
    if (!nowMs) takeOver();
    const stood = !frameMs;
    frameMs = wanted;
    if (stood) turn.postMessage(null);
  };

  let luck = 1;
  Math.random = () => {
    luck = (luck * 48271) % 2147483647;
    return luck / 2147483647;
  };
};

/**
 * Tells the page of a good GPU. Without it, the game would see that software draws here, and take it for a very
 * weak phone.
 */
export const installGoodGpu = () => {
  const { getParameter } = WebGL2RenderingContext.prototype;
  const unmaskedRenderer = 0x9246;
  WebGL2RenderingContext.prototype.getParameter = function (name) {
    return name === unmaskedRenderer ? 'Adreno (TM) 740' : getParameter.call(this, name);
  };
};
