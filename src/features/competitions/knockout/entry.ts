// Pays the entry for a knockout, and takes it back.
import type { KnockoutRules } from '../../../rules/competitions/knockout.ts';
import type { Wallet } from '../../../rules/money/money.ts';
import type { Shell } from '../../../shell/context.ts';
import { textCatalogue } from '../../../text/index.ts';
import { callWithRequestId, type DialogSpec, dialog, toast } from '../../../ui/index.ts';
import { requestIds } from '../frame/seat.ts';

const { overview, waiting } = textCatalogue.knockout;

type Step<Answer> = {
  key: string;
  question: DialogSpec<boolean>;
  ask(requestId: string): Promise<Answer>;
  done(answer: Answer): string;
};

/** Asks the player, and then the server. null when the player cancels or the server refuses. */
const confirmed = async <Answer extends { wallet?: Wallet; repeat?: boolean }>(
  { session, router }: Shell,
  button: Element,
  { key, question, ask, done }: Step<Answer>,
) => {
  const actions = [...question.actions, { label: overview.cancel, value: false }];
  if (!(await dialog({ ...question, actions })) || router.current !== 'knockout') return null;
  const asked = await callWithRequestId(button, requestIds, key, ask);
  if (!asked.ok) return null;
  const { wallet, repeat } = asked.value;
  if (wallet) session.patchMe({ wallet });
  if (!repeat) toast(done(asked.value), 'good');
  session.refreshMe().catch(() => {}); // If this fails, the hub still says how things stand.
  return asked.value;
};

/**
 * Call it when the server has told which knockout the player is in. That answers whatever was asked before: the next
 * tap is a new wish, and a repeated request would only get the old answer.
 */
export const forgetEntry = () => {
  for (const key of ['knockout:join', 'knockout:leave']) requestIds.done(key);
};

export const enterSearch = (shell: Shell, { entryCash, checkInSeconds }: KnockoutRules, button: Element) =>
  confirmed(shell, button, {
    key: 'knockout:join',
    question: {
      title: overview.enterConfirmTitle,
      icon: 'cup',
      text: overview.enterConfirmText(entryCash, checkInSeconds),
      actions: [{ label: overview.confirmJoin, value: true, kind: 'main', icon: 'check' }],
    },
    ask: (requestId: string) => shell.api.call('POST /knockout/join', { body: { requestId } }),
    done: () => overview.joined,
  });

export const cancelSearch = (shell: Shell, { entryCash }: KnockoutRules, button: Element) =>
  confirmed(shell, button, {
    key: 'knockout:leave',
    question: {
      title: waiting.cancelConfirmTitle,
      icon: 'help',
      text: waiting.cancelConfirmText(entryCash),
      actions: [{ label: waiting.confirmCancel, value: true, kind: 'main' }],
    },
    ask: (requestId: string) => shell.api.call('POST /knockout/leave', { body: { requestId } }),
    done: ({ refundedCash }) => waiting.cancelledRefund(refundedCash),
  });
