import '../../../text/all-words.ts';
import './forms.css';
import type { Shell } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { textCatalogue } from '../../../text/index.ts';
import { dismissKeyboard, type IconName, page, rail, type SheetHandle, sheet } from '../../../ui/index.ts';
import { accountTab } from './account-hub.ts';
import { createTab } from './create.ts';
import { loginTab } from './login.ts';
import type { FormsParts, FormsTab } from './parts.ts';
import { recoverTab } from './recover.ts';
import { accountLimits, tabsFor, usernameOf } from './rules.ts';

type FormsArgs = { tab?: FormsTab };

const views: Record<FormsTab, { icon: IconName; draw: (parts: FormsParts) => HTMLElement }> = {
  create: { icon: 'plus', draw: createTab },
  account: { icon: 'user', draw: accountTab },
  login: { icon: 'key', draw: loginTab },
  recover: { icon: 'shield', draw: recoverTab },
};

export const accountFormsScreen = (shell: Shell, args: FormsArgs = {}): Screen => ({
  id: 'accountForms',
  backdrop: 'blur',
  mount(host) {
    const words = textCatalogue.progress.forms;
    const { session, router } = shell;
    const username = usernameOf(session.me);
    const tabs = tabsFor(session);
    const first = Math.max(0, tabs.indexOf(args.tab ?? tabs[0]!));
    let opened: SheetHandle | null = null;

    const closeSheet = () => {
      opened?.close();
      opened = null;
    };

    const parts: FormsParts = {
      shell,
      limits: accountLimits(session.status),
      showTab: tab => (tabs[choice.value] === tab ? show(tab) : choice.set(tabs.indexOf(tab))),
      openSheet(content, title, cls) {
        closeSheet();
        const handle = sheet(content, { title, cls });
        opened = handle;
        void handle.closed.then(() => dismissKeyboard());
        return handle;
      },
    };

    const show = (tab: FormsTab) => {
      closeSheet();
      frame.setTitle(
        words.title[tab],
        tab === 'account' ? words.accountLine(username ?? '') : words.sub[tab],
      );
      frame.body.replaceChildren(views[tab].draw(parts));
      frame.body.scrollTop = 0;
      dismissKeyboard();
    };

    const choice = rail(
      tabs.map(tab => ({ label: words.rail[tab], icon: views[tab].icon })),
      index => show(tabs[index]!),
      first,
    );
    const frame = page({
      title: '',
      rail: choice,
      onBack() {
        closeSheet();
        router.back();
      },
    });
    frame.el.classList.add('pg-page', 'pg-forms', 'pg-forms-101');
    host.append(frame.el);
    show(tabs[first]!);

    return () => {
      closeSheet();
      dismissKeyboard();
    };
  },
});
