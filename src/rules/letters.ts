/** Reads a table of letters that look alike. In each group, the first letter replaces all that follow it. */
const tableOf = (groups: string) =>
  new Map(groups.split(' ').flatMap(([plain, ...others]) => others.map(other => [other, plain] as const)));

/** Greek capitals that look like Latin ones, although their small letters don't. */
const capitals = tableOf('hΗ mΜ nΝ yΥ zΖ');

const smallLetters = tableOf(
  'aаαɑ bвβ cсϲ dԁ eеε gɡ hнһ iіιı jјϳ kкκ lӏ mм oоοօ pрρ qԛ sѕ tтτ uυս vν wԝ xхχ yуү ' +
    // Arabic keyboards write some letters with other characters than Persian ones.
    '\u06cc\u064a\u0649 \u06a9\u0643 \u0647\u0629\u06c0\u06c1\u06be\u06d5 \u0627\u0623\u0625\u0671',
);

/** Invisible characters, the stroke that stretches words, and the vowel marks that Persian mostly leaves out. */
const unseen = /[\p{Default_Ignorable_Code_Point}\u0640\u064b-\u0652\u0670]/gu;

/** Replaces Persian and Arabic digits by 0 to 9. */
export const plainDigits = (text: string) =>
  text.replace(/[\u0660-\u0669\u06f0-\u06f9]/g, digit => String(digit.charCodeAt(0) % 16));

const swapped = (text: string, table: Map<string, string>) =>
  [...text].map(sign => table.get(sign) ?? sign).join('');

/** Makes texts that look the same equal, in small letters. For comparing and searching only, never to be shown. */
export const foldLetters = (text: string) =>
  swapped(swapped(plainDigits(text.normalize('NFKC')), capitals).toLowerCase(), smallLetters).replace(
    unseen,
    '',
  );

/**
 * Whether a text holds what a player looks for, however their keyboard writes it. Many type a space in place of the
 * Persian half-space, or leave it out.
 */
export const holdsTyped = (text: string, typed: string) => {
  const sought = foldLetters(typed.trim());
  const holds = (written: string) => foldLetters(written).includes(sought);
  return holds(text) || (text.includes('\u200c') && holds(text.replaceAll('\u200c', ' ')));
};
