import './scene.css';
import { ownAddress } from '../../../net/content/versions.ts';
import { h } from '../../../ui/element.ts';

/** A flat picture of the stadium on a winter evening, shown until the 3D stadium is built. */
export const winterScene = () => h('div', { class: 'title-scene', 'aria-hidden': 'true' });

/** The two players of the splash in the same places, so that they seem to stay when the splash goes. */
export const titlePlayers = () =>
  h(
    'div',
    { class: 'title-players', 'aria-hidden': 'true' },
    ['shooter', 'keeper'].map(who =>
      h('img', {
        class: who,
        fetchpriority: 'high', // Otherwise they would come after most models. It counts only when set before `src`.
        src: ownAddress(`brand/${who}.webp`),
        alt: '',
        draggable: 'false',
        decoding: 'async',
      }),
    ),
  );

/** Three layers of snow; the nearest has the largest flakes, which fall fastest. */
export const snowfall = () =>
  h('div', { class: 'title-snow', 'aria-hidden': 'true' }, h('i'), h('i'), h('i'));
