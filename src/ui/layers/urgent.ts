import { type HapticKind, vibrate } from '../../device/haptics.ts';
import { h, raw } from '../element.ts';
import { type IconName, icon } from '../icons.ts';
import { mountNotice, onNoticesLost } from '../notices/notice-stack.ts';
import { clearToasts } from '../notices/notices.ts';
import { on } from '../taps.ts';

export type UrgentSpec = {
  /** A new banner replaces the one with the same id. */
  id?: string;
  tone?: 'amber' | 'magenta' | 'cyan';
  icon?: IconName;
  text: string;
  actionLabel?: string;
  onAction?: () => void;
  /** 0 keeps the banner until it is closed. */
  ms?: number;
  vibrate?: HapticKind | false;
};

export type UrgentBanner = { el: HTMLElement; dismiss: () => void };

const fadeMs = 180;
const banners = new Map<string, { remove: () => void }>();
let made = 0;

/** A shaking banner for what can't wait, such as an invitation that runs out. */
export const showUrgent = (spec: UrgentSpec): UrgentBanner => {
  const { tone = 'amber', text, actionLabel, ms = 6000 } = spec;
  const id = spec.id ?? `urgent-${++made}`;
  banners.get(id)?.remove();

  const action = actionLabel && h('button', { class: 'ns-urgent-act', type: 'button' }, actionLabel);
  const el = h(
    'div',
    { class: `ns-urgent es-glass-blur es-anim-shake ${tone}`, role: 'alert', 'data-urgent-id': id },
    raw(icon(spec.icon ?? (tone === 'magenta' ? 'horn' : 'bolt'))),
    h('span', { class: 'ns-urgent-text es-prose' }, text),
    action,
  );
  const unmount = mountNotice('urgent', el);
  let stay: ReturnType<typeof setTimeout> | undefined;
  let fade: ReturnType<typeof setTimeout> | undefined;
  const banner = {
    remove() {
      clearTimeout(stay);
      clearTimeout(fade);
      if (banners.get(id) === banner) banners.delete(id);
      unmount();
    },
  };
  const dismiss = () => {
    if (fade) return;
    clearTimeout(stay);
    el.classList.add('out');
    fade = setTimeout(banner.remove, fadeMs);
  };
  banners.set(id, banner);

  on(action || el, 'tap', () => {
    if (action) spec.onAction?.();
    dismiss();
  });
  if (ms > 0) stay = setTimeout(dismiss, ms);
  if (spec.vibrate !== false) vibrate(spec.vibrate ?? 'nudge');
  return { el, dismiss };
};

export const dismissUrgent = (id?: string): void => {
  const chosen = id === undefined ? [...banners.values()] : [banners.get(id)];
  for (const banner of chosen) banner?.remove();
};

export const clearNotices = (): void => {
  clearToasts({ shown: true });
  dismissUrgent();
};

onNoticesLost(() => dismissUrgent());
