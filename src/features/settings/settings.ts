/*
 * Shows the settings page with its sound, game, account and info cards. The controls write
 * straight into shell.prefs, and commit then saves and applies that. A new language redraws the
 * whole page through draw, while a change of the player's record swaps the account card alone. The
 * link to the storage screen is added later, once its module has loaded. What has to stop when the
 * page goes is gathered in cleanups, whose run is what mount returns.
 */
import './settings.css';
import { createCleanups } from '../../base/cleanups.ts';
import { isLowEndDevice } from '../../device/tier.ts';
import type { Shell } from '../../shell/context.ts';
import { fetchWords } from '../../shell/language.ts';
import { resolveLanguage } from '../../shell/prefs.ts';
import type { Screen } from '../../shell/router.ts';
import { setBusVolume } from '../../sound/sounds.ts';
import { currentLanguage, errorText, textCatalogue } from '../../text/index.ts';
import { betweenPresses, dialog, h, on, page, slider, tabs, toast, toggle } from '../../ui/index.ts';
import { card, cardRow } from '../../ui/widgets/cards.ts';
import { aboutScreen, versionLine } from './about.ts';
import { accountCard } from './account-card.ts';
import { comingSoon } from './actions.ts';

export const settingsRoute = (shell: Shell): Screen => ({
  id: 'settings',
  backdrop: 'blur',
  mount: host => settingsScreen(host, shell),
});

const settingsScreen = (host: HTMLElement, shell: Shell) => {
  const { session, router } = shell;
  const cleanups = createCleanups();
  // Always the card of the latest drawing. Both draw and the session listener set it, so that the
  // next swap replaces the card that is on the page.
  let account: HTMLElement;

  const linkStorage = async () => {
    // If it doesn't load, the settings work without the link to the downloaded files.
    const storage = await import('./storage.ts').catch(() => null);
    // The player may have left while the module loaded. Going on would add a listener after the
    // cleanups have run.
    if (!storage || cleanups.done) return;
    const { mountStorageLink, storageScreen } = storage;
    // mountStorageLink looks for the version line inside host, so the page must be in place before
    // this.
    cleanups.add(mountStorageLink(host, () => router.go(storageScreen(() => router.back()))));
  };

  /** Draws the page, and draws it again in another language. */
  const draw = () => {
    account = accountCard(shell);
    const { el, body } = page({ title: textCatalogue.settings.title, onBack: () => router.back() });
    body.append(
      soundCard(shell),
      h(
        'div',
        { class: 'settings-columns' },
        gameCard(shell, draw),
        h('div', { class: 'settings-column' }, account, infoCard(shell)),
      ),
    );
    host.replaceChildren(el);
    // Needed after each drawing, because the new page has a new version line without the link.
    void linkStorage();
  };

  draw();
  cleanups.add(
    session.onChange(
      betweenPresses(() => {
        // Only this card is swapped. A full draw would also rebuild the sliders and tabs that the
        // player may be using.
        const next = accountCard(shell);
        account.replaceWith(next);
        account = next;
      }, cleanups),
    ),
  );
  return cleanups.run;
};

/**
 * Callers change prefs first. This stores the change and makes it take effect.
 */
const commit = ({ prefs, applyPrefs }: Shell) => {
  prefs.save();
  applyPrefs();
};

const soundCard = (shell: Shell) => {
  const words = textCatalogue.settings101;
  // The setting is a share of 1 and is shown in whole percent: 0.456 becomes 46%.
  const volume = (bus: 'music' | 'effects', label: string) => {
    const percent = h('b', { class: 'settings-percent' });
    const show = () => {
      percent.textContent = `${Math.round(shell.prefs[bus] * 100)}%`;
    };
    const control = slider(
      shell.prefs[bus],
      value => {
        // Heard at once but not saved yet, so that trying out volumes doesn't store every value on
        // the way.
        shell.prefs[bus] = value;
        setBusVolume(bus, value);
        show();
      },
      label,
    );
    // The change event marks a settled value, and that is the one to save.
    control.el.addEventListener('change', () => commit(shell));
    show();
    return cardRow({ icon: 'volume', label, end: [control.el, percent], cls: 'settings-volume' });
  };
  return card(
    { title: words.sound, icon: 'volume', cls: 'settings-sound' },
    volume('music', words.music),
    volume('effects', words.sounds),
  );
};

const gameCard = (shell: Shell, redraw: () => void) => {
  const words = textCatalogue.settings101;
  const { prefs, nav } = shell;
  const switchOf = (setting: 'replays' | 'plainBall' | 'watcherFaces', label: string) =>
    toggle(
      prefs[setting],
      on => {
        prefs[setting] = on;
        commit(shell);
      },
      label,
    ).el;
  const facesLabel = textCatalogue.spectate.facesSetting;

  return card(
    { title: words.game, icon: 'star' },
    languageRow(shell, redraw),
    graphicsRow(shell),
    cardRow({ icon: 'tv', label: words.replays, end: switchOf('replays', words.replays) }),
    cardRow({ icon: 'ball', label: words.plainBall, end: switchOf('plainBall', words.plainBall) }),
    cardRow({ icon: 'eye', label: facesLabel, end: switchOf('watcherFaces', facesLabel) }),
    cardRow({ icon: 'target', label: words.hudLayout, onTap: () => nav.open('hudLayout') }),
  );
};

const languageRow = (shell: Shell, redraw: () => void) => {
  const { english, persian } = textCatalogue.settings;
  const languages = ['en', 'fa'] as const;
  // Not the setting: the game speaks English when the Persian words couldn't be loaded, and a tap tries again.
  const current = currentLanguage();
  // The language tapped last. If Persian is tapped and then English while the Persian words still
  // load, the Persian call finds 'en' here and gives up without saving or redrawing.
  let wanted = current;
  const choose = async (index: number) => {
    const chosen = languages[index]!;
    wanted = chosen;
    try {
      // The words come before the setting is touched, so a failed load leaves the saved language
      // as it was.
      await fetchWords(chosen);
      if (wanted !== chosen) return;
      shell.prefs.language = chosen;
      commit(shell);
    } catch {
      toast(errorText({ error: 'noNetwork' }), 'bad');
    }
    // Runs after a failure too, which puts the selected tab back on the language that is really in
    // use.
    redraw();
  };
  // The labels must stand in the same order as languages, since choose gets only the index.
  const choice = tabs([english, persian], choose, languages.indexOf(current));
  // A selected tab takes no taps, but then the next start would speak Persian again.
  if (current !== resolveLanguage(shell.prefs.language))
    on(choice.el.firstElementChild!, 'tap', () => void choose(0));
  // Names the label's language for browsers and screen readers, also while the page is in English.
  choice.el.lastElementChild?.setAttribute('lang', 'fa');
  return cardRow({ icon: 'chat', label: textCatalogue.settings101.language, end: choice.el });
};

const graphicsRow = (shell: Shell) => {
  const words = textCatalogue.settings101;
  const { prefs } = shell;
  const tiers = ['low', 'high'] as const;
  // Says that the quality was picked automatically, until the player makes a choice.
  const note = h('span', { hidden: prefs.graphicsChosen }, words.graphicsAuto);

  const choose = async (tier: (typeof tiers)[number]) => {
    // Asks only when a weak device would go from low to high. Tapping high when it is already set,
    // or choosing low, goes straight through.
    if (tier === 'high' && prefs.graphics !== 'high' && isLowEndDevice() && !(await wantsHighAnyway())) {
      // Back to the first tab, low. Nothing is saved, and graphicsChosen stays as it was.
      choice.set(0, true);
      return;
    }
    prefs.graphics = tier;
    prefs.graphicsChosen = true;
    note.hidden = true;
    commit(shell);
  };
  const choice = tabs(
    [textCatalogue.settings.low, textCatalogue.settings.high],
    index => void choose(tiers[index]!),
    tiers.indexOf(prefs.graphics),
  );
  return cardRow({ icon: 'star', label: words.graphics, note, end: choice.el });
};

/**
 * A dialog closed without an answer gives no true, so it counts as keeping low.
 */
const wantsHighAnyway = () => {
  const { highWarnTitle, highWarnText, highWarnKeepLow, highWarnUseHigh } = textCatalogue.settings101;
  return dialog({
    title: highWarnTitle,
    icon: 'star',
    text: highWarnText,
    actions: [
      { label: highWarnKeepLow, value: false, kind: 'main' },
      { label: highWarnUseHigh, value: true },
    ],
  });
};

/**
 * mountStorageLink finds the version line by its class live-set-version, so the two must change
 * together.
 */
const infoCard = (shell: Shell) => {
  const words = textCatalogue.settings101;
  return card(
    {},
    cardRow({ icon: 'help', label: words.support, onTap: comingSoon }),
    cardRow({ icon: 'news', label: words.about, onTap: () => shell.router.go(aboutScreen(shell)) }),
    h('p', { class: 'small soft es-prose' }, words.persianLine),
    h('p', { class: 'small soft live-set-version' }, versionLine()),
  );
};
