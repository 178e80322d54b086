// What is changed in a page to play many matches in little time. Each function runs in the page, so it can use
// nothing else from this file.

declare global {
  /** The most that a frame has drawn so far. */
  var mostDrawn: { calls: number; triangles: number };
  var matchesPlayed: number;
  /** How many shader programs were made. Each is compiled, which holds up the frame that needs it. */
  var programsMade: number;
}

export const countPrograms = () => {
  const { linkProgram } = WebGL2RenderingContext.prototype;
  globalThis.programsMade = 0;
  WebGL2RenderingContext.prototype.linkProgram = function (program) {
    globalThis.programsMade += 1;
    linkProgram.call(this, program);
  };
};

/** From now on, what is drawn is only counted. Drawing it would use the processor, which is being measured. */
export const countDraws = () => {
  const now = { calls: 0, triangles: 0 };
  const most = { calls: 0, triangles: 0 };
  globalThis.mostDrawn = most;
  const count = (mode: number, vertices: number, copies = 1) => {
    now.calls += 1;
    if (mode === WebGL2RenderingContext.TRIANGLES) now.triangles += (vertices / 3) * copies;
  };
  Object.assign(WebGL2RenderingContext.prototype, {
    clear() {},
    drawElements: (mode: number, vertices: number) => count(mode, vertices),
    drawArrays: (mode: number, _: number, vertices: number) => count(mode, vertices),
    drawElementsInstanced: (mode: number, vertices: number, _: number, __: number, copies: number) =>
      count(mode, vertices, copies),
    drawArraysInstanced: (mode: number, _: number, vertices: number, copies: number) =>
      count(mode, vertices, copies),
  });
  const nextFrame = () => {
    most.calls = Math.max(most.calls, now.calls);
    most.triangles = Math.max(most.triangles, now.triangles);
    now.calls = now.triangles = 0;
    requestAnimationFrame(nextFrame);
  };
  nextFrame();
};

/** Swipes from the ball every two seconds, whoever's turn it is, and starts the next match after each. */
export const playOn = () => {
  const canvas = document.querySelector('canvas')!;
  const touch = (kind: string, x: number, y: number) =>
    canvas.dispatchEvent(new PointerEvent(kind, { pointerId: 1, clientX: x, clientY: y }));
  const steps = 5;
  const restMs = 2000;
  let toward = { x: 0, y: 0 };
  let step = 0;
  let restUntil = 0;
  globalThis.matchesPlayed = 0;

  const begin = () => {
    const again = document.querySelector<HTMLElement>('.cr-actions button:last-child');
    if (again) {
      globalThis.matchesPlayed += 1;
      again.click();
    }
    toward = { x: (Math.random() - 0.5) * 0.4 * innerWidth, y: -(0.35 + 0.2 * Math.random()) * innerHeight };
  };
  const frame = (time: number) => {
    requestAnimationFrame(frame);
    if (time < restUntil) return;
    if (step === 0) begin();
    const kind = step === 0 ? 'pointerdown' : step < steps ? 'pointermove' : 'pointerup';
    touch(kind, innerWidth / 2 + (toward.x * step) / steps, 0.74 * innerHeight + (toward.y * step) / steps);
    step += 1;
    if (step <= steps) return;
    step = 0;
    restUntil = time + restMs;
  };
  requestAnimationFrame(frame);
};
