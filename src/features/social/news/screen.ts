/*
 * Builds the news page: filter tabs above a list of story cards, with a reader beside the list.
 * What has loaded is kept in the feed store, and one redraw function makes the badges, the cards
 * and the reader from it, so loads, tab changes and pushed news all come together there. When
 * there is nothing to list, a note replaces both list and reader, and whether the list is attached
 * to the document then tells the loading code which of the two is up. Mounting starts the first
 * load and the subscriptions.
 */
import './news.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { hub } from '../../../net/hub.ts';
import type { NewsItem } from '../../../rules/people/news.ts';
import type { Shell } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { textCatalogue } from '../../../text/index.ts';
import { betweenPresses, button, h, page, rail, sheet, stateNote, tabs } from '../../../ui/index.ts';
import { failureNote, fill, isOffline, loadingNote, offlineNote, tappable } from '../parts.ts';
import { feedCard, storyReader } from './cards.ts';
import { newsFeed } from './feed.ts';
import { NEWS_FILTERS, type NewsFilter, newsCategory } from './story.ts';

/** Up to this width there is no room for the reader beside the feed. */
const narrowPx = 620;

export const newsScreen = ({ api, session, router, nav }: Shell): Screen => {
  const { news101, newsHubTexts, social } = textCatalogue;
  const cleanups = createCleanups();
  // `draw` is a const declared further down, so it is wrapped here; passing it directly would read
  // it before it has a value.
  const news = newsFeed({ api, nav }, cleanups, () => draw());
  let chosen: string | undefined;

  const inFilter = (filter: NewsFilter) =>
    news.items.filter(item => filter === 'all' || newsCategory(item) === filter);

  const entries = rail(
    [
      { label: news101.mail, icon: 'mail' },
      { label: news101.news, icon: 'news' },
    ],
    () => {
      entries.set(1, true);
      nav.open('inbox');
    },
    1,
  );
  const filters = tabs(
    NEWS_FILTERS.map(filter => newsHubTexts.tabs[filter]),
    () => {
      // Must come before `draw`, which puts back the scroll position that it finds.
      feed.scrollTop = 0;
      draw();
      void loadMore();
    },
  );
  filters.el.setAttribute('aria-label', news101.title);
  filters.el.classList.add('nw-filters');
  const feed = h('div', { class: 'so-scroll fades-below nw-feed', role: 'list', 'data-list': true });
  const reader = h('div', { class: 'nw-reader' });
  const frame = page({
    title: news101.title,
    sub: newsHubTexts.sub,
    rail: entries,
    head: filters.el,
    onBack: () => router.back(),
  });
  frame.body.classList.add('nw-body');

  // Returns the note to show instead of the cards, or null only when `shown` has at least one
  // story. The order matters: being offline hides even news that have come, and the state of the
  // older pages counts only once the filter turns out empty.
  const obstacle = (shown: NewsItem[]) => {
    const words = social.news;
    const leave = () => button(words.emptyAction, { onTap: () => router.back() });
    if (isOffline()) return offlineNote(words.offline);
    const { arrival } = news;
    if (arrival.is === 'failed') return failureNote(arrival.failure, words.failed, load, leave());
    if (arrival.is === 'loading') return loadingNote();
    if (news.items.length === 0) return stateNote('news', words.empty, leave());
    if (shown.length > 0) return null;
    if (news.isLoadingOlder) return loadingNote();
    if (news.olderFailure) return failureNote(news.olderFailure, words.failed, loadMore, leave());
    return stateNote(
      'news',
      newsHubTexts.emptyFilter,
      button(newsHubTexts.showAll, { size: 'small', onTap: () => filters.set(0) }),
    );
  };

  // Refills the reader only for another story or when it is empty, so a redraw leaves an open
  // story alone. The marks are set each time because `draw` makes new cards.
  const read = (item: NewsItem) => {
    if (chosen !== item.id || reader.childElementCount === 0) fill(reader, storyReader(item));
    chosen = item.id;
    for (const card of feed.querySelectorAll<HTMLElement>('.nw-card'))
      card.classList.toggle('on', card.dataset.newsId === chosen);
  };

  const pick = (item: NewsItem) => {
    read(item);
    if (innerWidth <= narrowPx) sheet(storyReader(item), { title: news101.title, cls: 'nw-sheet' });
  };

  const draw = () => {
    if (cleanups.done) return;
    for (const [index, filter] of NEWS_FILTERS.entries())
      filters.badge(index, filter === 'all' ? 0 : inFilter(filter).length);
    const shown = inFilter(NEWS_FILTERS[filters.value]);
    const instead = obstacle(shown);
    if (instead) return fill(frame.body, instead);
    const { scrollTop } = feed;
    // Attached only when a note stood in its place, since taking the list out and in again would
    // lose its scroll position.
    if (feed.parentElement !== frame.body) fill(frame.body, feed, reader);
    fill(
      feed,
      shown.map((item, index) => tappable(feedCard(item, index === 0), () => pick(item))),
    );
    feed.scrollTop = scrollTop;
    // `shown` can't be empty here, as `obstacle` would have given a note. The chosen story stays
    // while the filter has it, else the first one is opened.
    read(shown.find(({ id }) => id === chosen) ?? shown[0]);
  };

  /** While nothing is found for the filter, a note stands in place of the feed. */
  const hasEnough = () =>
    feed.isConnected && feed.scrollHeight - feed.scrollTop - feed.clientHeight >= feed.clientHeight;
  // `loadOlder` sets its loading flag before it first waits, so the draw right after the call
  // already sees it. A detached list never has enough, so pages keep coming until a story fits,
  // none are left or a call fails.
  const loadMore = async () => {
    const loading = news.loadOlder(hasEnough);
    if (!feed.isConnected) draw(); // Says that older ones are loading.
    await loading;
    if (!feed.isConnected) draw(); // None of them fit either.
  };
  const load = async () => {
    await news.load();
    void loadMore();
  };
  const loadQuietly = () => void load().catch(() => {}); // The page shows the failure.

  return {
    id: 'news',
    backdrop: 'blur',
    mount(host) {
      feed.addEventListener('scroll', loadMore, { passive: true });
      const follow = betweenPresses(draw, cleanups);
      // A change of session loads again only after a failure and once online; otherwise a redraw
      // is enough to swap the offline note in or out.
      cleanups.add(
        hub.on('news', ({ item }) => {
          // Unlike a load, `add` doesn't call the feed's `changed`, so the redraw has to be asked
          // for here.
          news.add(item);
          follow();
        }),
        session.onChange(() => (news.arrival.is === 'failed' && !isOffline() ? loadQuietly() : draw())),
      );
      loadQuietly();
      host.append(frame.el);
      return cleanups.run;
    },
    shown: draw,
  };
};
