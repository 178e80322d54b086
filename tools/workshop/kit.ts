// Every widget in all its states, drawn by the game's own code: on one sheet in both languages, and in screens as
// the player meets them. `?scene=shop&lang=fa` opens one of these screens at once, and `?whole` shows the sheet at
// its full height for a picture.
import '../../src/persian/learn.ts';
import { session } from '../../src/net/session.ts';
import { createRouter, type Screen } from '../../src/shell/router.ts';
import { setLanguage } from '../../src/text/index.ts';
import { h, pill } from '../../src/ui/index.ts';
import { player } from './kit-props.ts';
import { samples } from './kit-samples.ts';
import { scenes } from './kit-scenes.ts';

const query = new URLSearchParams(location.search);
const layer = h('div', { class: 'ui' });
document.body.append(layer);

const speak = (language: 'en' | 'fa') => {
  setLanguage(language);
  document.documentElement.lang = language;
};

const router = createRouter(layer);

const openScene = (name: string) => scenes[name]?.(router);

const sheet: Screen = {
  id: 'kit',
  mount(element) {
    const drawn = samples.map(({ title, draw }) => {
      // The catalogue has one language at a time, so each half is drawn while its own language is on.
      const halves = (['fa', 'en'] as const).map(language => {
        setLanguage(language);
        return h('div', { class: 'kit-sample', lang: language }, draw());
      });
      return h('section', null, h('h2', null, title), h('div', { class: 'kit-both' }, halves.reverse()));
    });
    const links = Object.keys(scenes).map(name => pill(name, { onTap: () => openScene(name) }));
    const language = pill('English / فارسی', {
      icon: 'swap',
      onTap: () => speak(document.documentElement.lang === 'fa' ? 'en' : 'fa'),
    });
    element.append(
      h(
        'div',
        { class: 'kit-sheet', 'data-keep-scroll': true },
        h('div', { class: 'kit-scenes' }, language, links),
        drawn,
      ),
    );
  },
};

session.me = player().me; // Some widgets ask who plays here.
speak('en');
router.go(sheet);
speak(query.get('lang') === 'fa' ? 'fa' : 'en');
const scene = query.get('scene');
if (scene) openScene(scene);
document.documentElement.classList.toggle('whole', query.has('whole'));
await document.fonts.ready;
setTimeout(() => Object.assign(globalThis, { router, openScene, speak, done: true }), 600);
