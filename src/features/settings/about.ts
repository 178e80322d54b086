/*
 * Builds the about screen: credits beside a column with support, the player's id and the legal
 * texts. The words are read from textCatalogue when the screen is mounted, so they are in the
 * language of that moment. versionLine is shared with the settings page, which shows the same line
 * at its foot.
 */
import { displayVersion } from '../../net/version.ts';
import { titleMark } from '../../panels/title-mark.ts';
import type { Shell } from '../../shell/context.ts';
import type { Screen } from '../../shell/router.ts';
import { textCatalogue } from '../../text/index.ts';
import { chip, h, page } from '../../ui/index.ts';
import { card, cardRow } from '../../ui/widgets/cards.ts';
import { myIdRow } from './account-card.ts';
import { comingSoon } from './actions.ts';

const BUILD_NUMBER = 1;

/**
 * Kept a function, since a constant would hold on to the words of the language that was in use
 * when the module loaded.
 */
export const versionLine = () => textCatalogue.settings101.version(displayVersion, BUILD_NUMBER);

const credit = (heading: string, text: string) =>
  h('div', { class: 'about-credit es-prose' }, h('b', null, heading), h('p', { class: 'soft' }, text));

/** Who made the game, and the small print. */
export const aboutScreen = ({ router, session }: Pick<Shell, 'router' | 'session'>): Screen => ({
  id: 'about',
  backdrop: 'blur',
  // The session's record is read once, here. Nothing is subscribed to, so mount has no cleanup to
  // return.
  mount(host) {
    const words = textCatalogue.settings101;
    const { about101: about } = words;
    const { el, body } = page({ title: about.title, sub: versionLine(), onBack: () => router.back() });
    body.classList.add('settings-columns');
    body.append(
      card(
        { cls: 'gold' },
        h('div', { class: 'about-mark' }, titleMark()),
        chip(versionLine(), { flat: true }),
        credit(about.madeBy, about.madeByText),
        credit(about.game, about.gameText),
        credit(about.thanks, about.thanksText),
      ),
      h(
        'div',
        { class: 'settings-column' },
        card(
          { title: words.support, icon: 'help' },
          cardRow({ icon: 'help', label: words.support, onTap: comingSoon }),
          myIdRow(session.me),
        ),
        card(
          { title: about.title, icon: 'news' },
          ...[about.eula, about.terms, about.privacy].map(label =>
            cardRow({ icon: 'news', label, onTap: comingSoon }),
          ),
        ),
      ),
    );
    host.append(el);
  },
});
