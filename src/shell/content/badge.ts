import './badge.css';
import { onContentProgress, packsProgress } from '../../net/content/assets.ts';
import { percentDone } from '../../net/content/format.ts';
import { textCatalogue } from '../../text/index.ts';
import { h, setText } from '../../ui/index.ts';
import type { Router } from '../router.ts';
import type { MatchContent } from './match-downloads.ts';

/** Shows a player who waits for a match what is still being downloaded for it. */
export const mountDownloadBadge = (match: MatchContent, router: Router, layer: Element) => {
  const words = h('span');
  const badge = h(
    'div',
    { class: 'live-dl-badge', role: 'status', 'aria-live': 'polite', hidden: true },
    h('i', { class: 'live-dl-spin', 'aria-hidden': 'true' }),
    words,
  );
  layer.append(badge);

  const update = () => {
    const { active, done, size, stadium } = packsProgress(match.packs);
    const shows = router.current === 'pairing' && active && size > 0 && done < size;
    badge.hidden = !shows;
    if (!shows) return;
    setText(
      words,
      textCatalogue.content.downloading(stadium ? 'stadium' : 'outfits', percentDone(done, size)),
    );
  };
  router.onChange(update);
  match.onPacks(update);
  match.onPackReady(update);
  onContentProgress(({ pack }) => {
    if (match.packs.includes(pack)) update();
  });
};
