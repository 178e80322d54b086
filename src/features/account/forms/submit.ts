import type { ErrorReply } from '../../../rules/refusals.ts';
import { errorText } from '../../../text/index.ts';
import { busy, errorBodyOf, type input, toast } from '../../../ui/index.ts';

export type Field = ReturnType<typeof input>;

/** Where a refusal belongs: a text alone becomes a toast, a field alone gets the refusal's own words. */
export type Placed = { field?: Field; text?: string } | null;

/** Runs a form's action on its button and shows a refusal where it belongs. Nothing comes back after a failure. */
export const submitForm = async <Value>(
  control: Element,
  action: () => Promise<Value>,
  place: (refusal: ErrorReply) => Placed = () => null,
): Promise<Value | undefined> => {
  const result = await busy(control, async () => {
    try {
      return { value: await action() };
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
  return result.ok ? result.value?.value : undefined;
};

/** Shows every field's problem at once; true when there is none. */
export const allGood = (...checks: [Field, string | null][]): boolean => {
  for (const [field, problem] of checks) field.error(problem);
  return checks.every(([, problem]) => problem === null);
};
