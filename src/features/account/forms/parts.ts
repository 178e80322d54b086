import type { TokenReply } from '../../../rules/people/players.ts';
import type { Shell } from '../../../shell/context.ts';
import { type Child, h, icon, raw, type SheetHandle, toast } from '../../../ui/index.ts';
import type { AccountLimits } from './rules.ts';
import type { Field } from './submit.ts';

export type FormsTab = 'create' | 'account' | 'login' | 'recover';

/** What every tab of the account forms is made with. */
export type FormsParts = {
  shell: Shell;
  limits: AccountLimits;
  showTab(tab: FormsTab): void;
  /** One at a time: a new one closes the one before. */
  openSheet(content: Child, title: string, cls: string): SheetHandle;
};

/** Each question of a form on a ground of its own. */
export const questions = (...fields: (Field | false)[]) =>
  fields.map(field => field && h('div', { class: 'shell-question' }, field.el));

/** A form on one side, what belongs to it on the other. */
export const twoColumns = (form: Child, side: Child) =>
  h(
    'div',
    { class: 'forms-columns' },
    h('section', { class: 'shell-card' }, form),
    h('section', { class: 'shell-card' }, side),
  );

/** Takes the form's place once it has succeeded. */
export const doneMark = (text: string, line?: string) =>
  h(
    'div',
    { class: 'shell-hero forms-done' },
    raw(icon('check')),
    h('b', { class: 'es-prose' }, text),
    line && h('p', { class: 'soft es-prose' }, line),
  );

/** Hands a login to the session and greets the player. */
export const takeLogin = async ({ session }: Shell, reply: TokenReply, greeting: string) => {
  await session.useLogin(reply).catch(() => {}); // The login is saved by now, and the record is asked for again.
  toast(greeting, 'good');
};
