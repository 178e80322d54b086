import { clamp01 } from '../base/numbers.ts';
import './bottom-bar.css';
import { api } from '../net/api.ts';
import { timeServer } from '../net/latency.ts';
import { session as appSession } from '../net/session.ts';
import type { MeRecord } from '../rules/people/me.ts';
import { onLanguageChange, textCatalogue } from '../text/index.ts';
import { h, raw, setText, spacer } from '../ui/element.ts';
import { followWhileAttached, type PlayerSource, watchAttached } from '../ui/follow.ts';
import { icon } from '../ui/icons.ts';
import { pop } from '../ui/motion.ts';
import { on } from '../ui/taps.ts';
import { onTopScreen } from '../ui/top-screen.ts';
import { bar } from '../ui/widgets/bars.ts';
import { flag } from '../ui/widgets/flags.ts';
import { leagueEmblem, playerLeagueStep } from './league.ts';
import { moneyChips } from './money-chips.ts';

export type BottomBarOptions = {
  session?: PlayerSource;
  onMe?: () => void;
  onLeague?: () => void;
  onPlus?: () => void;
  end?: Node | null;
};

const pingEveryMs = 10_000;
const slowPingMs = 250;
const longNameFrom = 17;

/** How much of the present level the player has completed, from 0 to 1. */
export const xpFraction = (me: Pick<MeRecord, 'progress'> | null | undefined): number => {
  if (!me?.progress) return 0;
  const { xp, levelStartXp, nextLevelXp } = me.progress;
  const span = nextLevelXp - levelStartXp;
  return span > 0 ? clamp01((xp - levelStartXp) / span) : 0;
};

const tappable = (cls: string, onTap: (() => void) | undefined, ...children: Node[]) => {
  const element = h(onTap ? 'button' : 'div', { class: cls, type: onTap && 'button' }, children);
  if (onTap) on(element, 'tap', onTap);
  return element;
};

const levelBlock = () => {
  const value = h('b');
  const word = h('span');
  const el = h('div', { class: 'kit-bar-level' }, value, word);
  let last: number | null = null;
  return {
    el,
    draw(me: MeRecord | null) {
      const level = me?.level ?? me?.progress?.level ?? null;
      value.textContent = level === null ? '–' : String(level);
      if (level !== null && last !== null && level > last) pop(el);
      last = level ?? last;
    },
    translate() {
      setText(word, textCatalogue.kit.level);
      el.setAttribute('aria-label', textCatalogue.kit.level);
    },
  };
};

const playerBlock = (onMe?: () => void) => {
  const country = h('span', { class: 'kit-bar-flag' });
  const name = h('b', { class: 'kit-bar-name live-ellipsis' });
  const xp = bar(0, { color: 'yellow' });
  const el = tappable('kit-bar-me', onMe, h('span', { class: 'row' }, country, name), xp.el);
  return {
    el,
    draw(me: MeRecord | null) {
      country.replaceChildren(flag(me?.nation));
      setText(name, me?.name ?? '');
      name.classList.toggle('long', [...(me?.name ?? '')].length >= longNameFrom);
      xp.set(xpFraction(me));
    },
    translate: () => xp.el.setAttribute('aria-label', textCatalogue.kit.xp),
  };
};

const leagueBlock = (onLeague?: () => void) => {
  const badge = h('span');
  const words = h('span', { class: 'live-chip-text' });
  const el = tappable('ui-chip flat kit-bar-fans kit-bar-league', onLeague, badge, words);
  let step: number | null = null;
  const draw = (me: MeRecord | null) => {
    step = playerLeagueStep(me);
    el.hidden = step === null;
    if (step === null) {
      badge.replaceChildren();
      return;
    }
    const label = textCatalogue.kit.league(step);
    setText(words, label);
    const emblem = leagueEmblem(step, { label, size: 'md', cls: 'kit-bar-league-emblem' })!;
    el.dataset.league = emblem.dataset.league;
    const shown = badge.firstElementChild as HTMLElement | null;
    if (shown?.dataset.league !== emblem.dataset.league) {
      badge.replaceChildren(emblem);
    } else if (shown?.title !== label) {
      shown!.title = label;
      shown!.setAttribute('aria-label', label);
    }
  };
  return {
    el,
    draw,
    translate: () => el.setAttribute('aria-label', textCatalogue.kit.leagueLabel),
  };
};

const pingBlock = () => {
  const words = h('span');
  const el = h('div', { class: 'kit-bar-ping' }, raw(icon('signal')), words);
  /** null without a connection; undefined until it has been measured, which is no reason to say "Offline". */
  let last: number | null | undefined;
  const draw = (ms: number | null) => {
    last = ms;
    el.classList.toggle('off', ms === null);
    el.classList.toggle('slow', ms !== null && ms > slowPingMs);
    setText(words, ms === null ? textCatalogue.kit.offline : textCatalogue.kit.ping(Math.round(ms)));
  };
  return { el, draw, translate: () => last !== undefined && draw(last) };
};

/** The bar at the bottom of most screens: the player, the wallet and the connection. */
export const bottomBar = (options: BottomBarOptions = {}) => {
  const { session = appSession, onMe, onLeague, onPlus, end } = options;
  const level = levelBlock();
  const player = playerBlock(onMe);
  const league = leagueBlock(onLeague);
  const ping = pingBlock();
  const endSlot = h('div', { class: 'kit-bar-end' }, end);
  /** The wallet. It names its amounts when it is made, so a new language needs a new one. */
  let money: HTMLElement = h('div');
  const el = h(
    'div',
    { class: 'kit-bar' },
    level.el,
    player.el,
    league.el,
    money,
    ping.el,
    spacer(),
    endSlot,
  );

  const draw = (me: MeRecord | null) => {
    for (const block of [level, player, league]) block.draw(me);
  };
  const translate = () => {
    for (const block of [level, player, league, ping]) block.translate();
    league.draw(session.me);
    const translated = moneyChips({ session, ...(onPlus && { onPlus }) });
    money.replaceWith(translated);
    money = translated;
  };

  const watch = watchAttached(el);
  let polling: ReturnType<typeof setInterval> | undefined;
  let byHand = false;
  const stopPolling = () => clearInterval(polling);

  const poll = async () => {
    if (byHand || watch.hasLeft()) return stopPolling();
    if (!el.isConnected) return;
    if (appSession.state !== 'ready') return ping.draw(null);
    const ms = await timeServer(api);
    if (!byHand && el.isConnected) ping.draw(ms);
  };

  const dropLanguage = onLanguageChange(translate);
  const dropScreens = onTopScreen(() => {
    if (!watch.hasLeft()) return;
    stopPolling();
    dropLanguage();
    dropScreens();
  });

  translate();
  draw(session.me);
  followWhileAttached(el, session, draw);
  if (!options.session) {
    polling = setInterval(poll, pingEveryMs);
    requestAnimationFrame(() => {
      if (el.isConnected) void poll();
      else stopPolling();
    });
  }

  return {
    el,
    /** Shows a ping time. From the first call on, the bar no longer measures the connection itself. */
    setPing(ms: number | null) {
      byHand = true;
      stopPolling();
      ping.draw(ms);
    },
    setEnd: (node: Node | null) => endSlot.replaceChildren(...(node ? [node] : [])),
  };
};
