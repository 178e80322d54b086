/**
 * Runs in the page. A processor draws too slowly for what goes by the server's clock, so the game runs at full speed
 * unseen: `drawAndFreeze()` draws one frame and holds it for a picture, until `thaw()`.
 */
export const drawOnRequest = () => {
  const context = WebGL2RenderingContext.prototype;
  const nextFrame = requestAnimationFrame.bind(window);
  let draws = false;
  let held: FrameRequestCallback[] | null = null;
  for (const name of [
    'clear',
    'drawArrays',
    'drawElements',
    'drawArraysInstanced',
    'drawElementsInstanced',
  ] as const) {
    const draw = context[name];
    context[name] = function (...args: unknown[]) {
      if (draws) Reflect.apply(draw, this, args);
    };
  }
  window.requestAnimationFrame = callback => nextFrame(time => (held ? held.push(callback) : callback(time)));
  Object.assign(window, {
    async drawAndFreeze() {
      const drawn = Reflect.get(window, '__drawn');
      const [before, until] = [drawn.frames, performance.now() + 400];
      draws = true;
      while (drawn.frames === before && performance.now() < until) await new Promise(nextFrame);
      held = [];
    },
    thaw() {
      for (const callback of held ?? []) nextFrame(callback);
      [draws, held] = [false, null];
    },
  });
};
