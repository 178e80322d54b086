// A story in the feed, and in the reader.
import { ownAddress } from '../../../net/content/versions.ts';
import { session } from '../../../net/session.ts';
import { chatImage, isRtlText } from '../../../panels/chat/words.ts';
import type { NewsItem } from '../../../rules/people/news.ts';
import { nav } from '../../../shell/nav.ts';
import { currentLanguage, oneLine, textCatalogue } from '../../../text/index.ts';
import { button, h } from '../../../ui/index.ts';
import { newsStory, newsTarget, newsTime, newsTitleText, newsVisual } from './story.ts';

const image = (path: string, cls: string) => chatImage(ownAddress(path), '', cls);

/** An English story runs from left to right, even with a Persian name in it. */
const prose = (cls: string, text: string) =>
  h('p', { class: cls, dir: currentLanguage() === 'fa' && isRtlText(text) ? 'rtl' : 'ltr' }, text);

const meta = (item: NewsItem, { featured = false, unread = false } = {}) => {
  const { newsHubTexts, news101, social } = textCatalogue;
  const { tone } = newsVisual(item);
  return h(
    'span',
    { class: 'nw-meta' },
    featured && h('span', { class: 'ui-tag gold' }, newsHubTexts.featured),
    h('span', { class: `ui-tag nw-chip ${tone}` }, newsHubTexts.catBadge[tone]),
    h('small', { class: 'cyan' }, news101.tag),
    unread && h('i', { class: 'nw-dot', role: 'img', 'aria-label': social.news.unread }),
    h('small', { class: 'soft' }, newsTime(item.at, session.serverNow())),
  );
};

export const feedCard = (item: NewsItem, featured: boolean) => {
  const { bg, emblem, tone } = newsVisual(item);
  const { title, text } = newsTitleText(item);
  return h(
    'button',
    {
      class: ['so-row nw-card', tone, item.unread && 'unread', featured && 'featured']
        .filter(Boolean)
        .join(' '),
      type: 'button',
      'data-news-id': item.id,
      'data-news-cat': tone,
    },
    h('span', { class: 'nw-thumb' }, image(bg, 'nw-bg'), image(emblem, 'nw-emblem')),
    h(
      'span',
      { class: 'col grow' },
      meta(item, { featured, unread: item.unread }),
      prose('nw-words marks-fit', oneLine([title, text], ': ')),
    ),
  );
};

const wayOn = (item: NewsItem) => {
  const { news101, newsHubTexts } = textCatalogue;
  const [seed, target] = [item.player, newsTarget(item)] as const;
  const look = { kind: 'main', size: 'small', end: 'right' } as const;
  if (seed) return button(news101.openPlayer, { ...look, onTap: () => nav.open('playerCard', { seed }) });
  return target && button(newsHubTexts.cta[target], { ...look, onTap: () => nav.open(target) });
};

export const storyReader = (item: NewsItem) => {
  const { bg, emblem } = newsVisual(item);
  const { headline, lead, context, facts } = newsStory(item);
  return h(
    'article',
    { class: 'nw-story' },
    h(
      'div',
      { class: 'nw-hero' },
      image(bg, 'nw-bg'),
      meta(item),
      h('div', { class: 'row' }, image(emblem, 'nw-emblem'), prose('nw-headline grow', headline)),
    ),
    h(
      'div',
      { class: 'nw-text so-scroll fades-below' },
      lead !== headline && prose('', lead),
      prose('soft small', context),
    ),
    h(
      'div',
      { class: 'nw-foot' },
      facts.map(fact => h('span', { class: 'ui-tag dim' }, fact)),
      wayOn(item),
    ),
  );
};
