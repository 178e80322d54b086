import type { ErrorReply } from '../../../rules/refusals.ts';
import { errorText } from '../../../text/index.ts';
import { busy, errorBodyOf, type input, toast } from '../../../ui/index.ts';

export type Field = ReturnType<typeof input>;

/**
 * Where a refusal is shown. With a field it stands under that field, otherwise in a toast. Without a text it has
 * its usual words.
 */
export type Placed = { field?: Field; text?: string } | null;

/**
 * Runs a form's action while its button shows that it is busy. A refusal is shown where `place` says. Gives the
 * answer in a record, since some calls have none, and null after any failure.
 */
export const submitForm = async <Value>(
  control: Element,
  action: () => Promise<Value>,
  place: (refusal: ErrorReply) => Placed = () => null,
): Promise<{ answer: Value } | null> => {
  const result = await busy(control, async () => {
    try {
      return { answer: await action() };
    } catch (error) {
      const refusal = errorBodyOf(error);
      const placed = refusal && place(refusal);
      if (!placed) throw error;
      const text = placed.text ?? errorText(refusal);
      if (placed.field) placed.field.error(text);
      else toast(text, 'bad');
      return null;
    }
  });
  return result.ok ? result.value : null;
};

/** Shows every field's problem at once; true when there is none. */
export const allGood = (...checks: [Field, string | null][]): boolean => {
  for (const [field, problem] of checks) field.error(problem);
  return checks.every(([, problem]) => problem === null);
};
