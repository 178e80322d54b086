import { createCleanups } from '../../../base/cleanups.ts';
import { clamp } from '../../../base/numbers.ts';
import type { AppContext } from '../../../shell/context.ts';
import { chatEdge } from '../../../stores/chat/placement.ts';
import { h } from '../../../ui/element.ts';
import { figurePlateModel, type PlateContext } from './content.ts';
import { type Box, edgeFade, overlapFade, plateMargins } from './fades.ts';
import { PlateSlot } from './slot.ts';

type LabelParts = {
  game: Pick<AppContext, 'row' | 'camera' | 'onFrame'>;
  /** The lobby screen; nothing is done while it is hidden. */
  root: HTMLElement;
  /** `fixed` is what no plate may cover, and `bar` what they all stay above. */
  fixed: readonly HTMLElement[];
  bar: HTMLElement;
  context(): PlateContext;
};

const countdownTickMs = 1000;

/** The layer of plates that follow the row's figures. */
export const mountLobbyLabels = ({
  game: { row, camera, onFrame },
  root,
  fixed,
  bar,
  context,
}: LabelParts) => {
  const cleanups = createCleanups();
  const slots = row.items.map(item => new PlateSlot(item));
  const el = h(
    'div',
    { class: 'live-labels lb-plates' },
    slots.map(slot => slot.el),
  );
  /** In the order in which they appeared. Where two overlap, a tap goes to the earlier one. */
  const visible = new Set<PlateSlot>();
  const anchor = { x: 0, y: 0 };
  const placed: PlateSlot[] = [];
  /** The camera and the people for which the plates were last laid out. */
  const seen = { camera: camera.matrixWorld.clone(), peopleStamp: -1 };
  let room: ReturnType<typeof measureRoom> | null = null;
  let contentDue = true;
  let layoutDue = true;

  const measureRoom = () => {
    for (const slot of slots) slot.size = null;
    const { paddingLeft, paddingRight } = getComputedStyle(el);
    const panels = [...fixed, chatEdge() ?? []].flat();
    const obstacles: Box[] = panels
      .map(panel => panel.getBoundingClientRect())
      .filter(({ width }) => width > 0);
    const floor = bar.getBoundingClientRect().top || innerHeight;
    const span = {
      left: Number.parseFloat(paddingLeft),
      right: innerWidth - Number.parseFloat(paddingRight),
    };
    return {
      span,
      obstacles,
      floor,
      centre: innerWidth / 2,
      ...plateMargins(innerWidth, innerHeight, floor),
    };
  };

  const rebuild = () => {
    const now = context();
    for (const slot of slots) {
      if (slot.fill(row.shows(slot.item) ? figurePlateModel(slot.item, now) : null)) layoutDue = true;
    }
  };

  const layOut = () => {
    room ??= measureRoom();
    const { span, obstacles, floor, centre, drop, gap } = room;
    layoutDue = false;
    placed.length = 0;
    for (const slot of slots) {
      const { item, box } = slot;
      slot.opacity = 0;
      // A plate may show before its figure is dressed.
      if (slot.empty || item.fade === 0 || !row.labelAt(item, anchor)) continue;
      const size = slot.measure();
      layoutDue ||= !size;
      if (!size) continue;
      box.left = anchor.x - size.width / 2;
      box.right = box.left + size.width;
      box.top = clamp(anchor.y + drop, 0, floor - size.height - gap);
      box.bottom = box.top + size.height;
      slot.opacity = (item.fade ?? 1) * edgeFade(box, span, obstacles);
      placed.push(slot);
    }
    overlapFade(placed, centre);
    for (const slot of slots) {
      if (slot.write()) visible.add(slot);
      else visible.delete(slot);
    }
  };

  const onEachFrame = () => {
    if (root.hidden) return;
    const peopleChanged = seen.peopleStamp !== row.peopleStamp;
    if (contentDue || peopleChanged) rebuild();
    contentDue = false;
    if (!layoutDue && !peopleChanged && seen.camera.equals(camera.matrixWorld)) return;
    seen.camera.copy(camera.matrixWorld);
    seen.peopleStamp = row.peopleStamp;
    layOut();
  };

  const measureAgain = () => {
    room = null;
    layoutDue = true;
  };
  // The layer is as large as the window, and a plate changes its size when its font arrives.
  const sizes = new ResizeObserver(measureAgain);
  for (const element of [el, bar, ...fixed]) sizes.observe(element);
  document.fonts.addEventListener('loadingdone', measureAgain);
  addEventListener('orientationchange', measureAgain);

  row.pickHook = (x, y) =>
    [...visible].find(({ box }) => x >= box.left && x <= box.right && y >= box.top && y <= box.bottom)?.item
      .index ?? null;

  cleanups.every(countdownTickMs, () => {
    contentDue = true;
  });
  cleanups.add(onFrame(onEachFrame), () => {
    sizes.disconnect();
    document.fonts.removeEventListener('loadingdone', measureAgain);
    removeEventListener('orientationchange', measureAgain);
    row.pickHook = null;
  });

  return {
    el,
    /** Says at once what is new. After a change of stadium the next frame may take seconds. */
    redraw: rebuild,
    measureAgain,
    stop: cleanups.run,
  };
};
