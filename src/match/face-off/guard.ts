import { textCatalogue } from '../../text/index.ts';
import { onBack } from '../../ui/layers/back.ts';
import { dialog } from '../../ui/layers/modals.ts';

export const askBeforeLeaving = async (text?: string) => {
  const { leaveTitle, stay, leave } = textCatalogue.online;
  const actions = [
    { label: leave, value: true },
    { label: stay, value: false, kind: 'main' },
  ];
  return (await dialog({ title: leaveTitle, text, icon: 'exit', actions })) === true;
};

/**
 * Makes the back button run `action` in place of closing the screen, every time, until it is dropped:
 * `const guard = backGuard(ask); guard.install(); … guard.drop();`.
 */
export const backGuard = (action: () => unknown) => {
  let release: (() => void) | null = null;
  const install = () => {
    release ??= onBack(() => {
      release = null;
      install();
      action();
    });
  };
  return {
    install,
    drop() {
      release?.();
      release = null;
    },
  };
};
