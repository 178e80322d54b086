import './country-picker.css';
import { textCatalogue } from '../../text/index.ts';
import {
  type Child,
  type Continent,
  closeCurrentModal,
  countryName,
  dialog,
  dismissKeyboard,
  flag,
  h,
  input,
  on,
  tabs,
} from '../../ui/index.ts';
import { cardRow } from '../../ui/widgets/cards.ts';
import { countryChoices, regions } from './names.ts';

type PickerSpec = {
  words: { country: string; search: string; noCountry: string };
  nation: string | null;
  /** The continent that the list opens with; null keeps the one that was shown last. */
  regionAtOpening(nation: string | null): Continent | null;
  /** Shows the chosen country before the others of its continent. */
  chosenFirst?: boolean;
  /** Stands at the end of the button that opens the list. */
  end?: Child;
  onChoose(nation: string): void;
};

const chosenToFront = (codes: string[], nation: string | null) =>
  nation && codes.includes(nation) ? [nation, ...codes.filter(code => code !== nation)] : codes;

/** A button with the chosen country, and the list behind it. */
export const countryPicker = ({
  words,
  nation: initial,
  regionAtOpening,
  chosenFirst = false,
  end,
  onChoose,
}: PickerSpec) => {
  let nation = initial;
  let region: Continent = regions[0]!;
  let open = false;

  const drawOpener = () => {
    const label = nation ? countryName(nation) : words.country;
    return cardRow({ icon: nation ? flag(nation) : 'globe', label, end, onTap: show });
  };

  const grid = h('div', {
    class: 'country-grid',
    role: 'listbox',
    'aria-label': words.country,
    // Keeps the list in sight over the keyboard, because it changes while the player types.
    'data-kb-keep': true,
  });
  const search = input({ kind: 'search', placeholder: words.search, onInput: () => fill() });
  const regionTabs = tabs(
    regions.map(name => textCatalogue.firstRun101.continents[name]),
    index => {
      region = regions[index]!;
      dismissKeyboard();
      search.set('');
      fill();
    },
  );
  const panel = h('div', { class: 'country-picker' }, search.el, regionTabs.el, grid);

  const countryButton = (code: string) => {
    const chosen = code === nation;
    const button = h(
      'button',
      { class: chosen ? 'on' : null, type: 'button', role: 'option', 'aria-selected': String(chosen) },
      flag(code),
      h('span', null, countryName(code)),
    );
    on(button, 'tap', () => choose(code));
    return button;
  };

  const fill = () => {
    const query = search.value;
    const searching = query.trim() !== '';
    const codes = countryChoices(region, query);
    const shown = chosenFirst && !searching ? chosenToFront(codes, nation) : codes;
    regionTabs.el.classList.toggle('dimmed', searching);
    grid.replaceChildren(
      ...(shown.length > 0
        ? shown.map(countryButton)
        : [h('p', { class: 'soft es-prose' }, words.noCountry)]),
    );
    grid.scrollTop = 0;
  };

  const choose = (code: string) => {
    nation = code;
    // The button itself stays, because the keyboard goes back to it when the list closes.
    opener.replaceChildren(...drawOpener().childNodes);
    onChoose(code);
    dismissKeyboard();
    close();
  };

  const show = async () => {
    dismissKeyboard();
    search.set('');
    region = regionAtOpening(nation) ?? region;
    regionTabs.set(regions.indexOf(region), true);
    fill();
    requestAnimationFrame(() => grid.querySelector('.on')?.scrollIntoView({ block: 'center' }));
    open = true;
    await dialog({
      title: words.country,
      extra: panel,
      actions: [{ label: textCatalogue.ui.close, value: true, kind: 'main' }],
    });
    open = false;
  };

  const close = () => {
    if (open) closeCurrentModal();
  };

  region = regionAtOpening(nation) ?? region;
  const opener = drawOpener();
  return { el: h('div', { class: 'country-choice' }, opener), close };
};
