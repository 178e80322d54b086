/** Reads groups of letters that look alike. In a text, the first of each group replaces the others. */
const replacerOf = (groups: string) => {
  const plainOnes = new Map(
    groups.split(' ').flatMap(([plain, ...others]) => others.map(other => [other, plain] as const)),
  );
  const others = new RegExp(`[${[...plainOnes.keys()].join('')}]`, 'gu');
  return (text: string) => text.replace(others, letter => plainOnes.get(letter)!);
};

/** Greek capitals that look like Latin ones, although their small letters don't. */
const plainCapitals = replacerOf('hΗ mΜ nΝ yΥ zΖ');

const plainSmallLetters = replacerOf(
  'aаαɑ bвβ cсϲ dԁ eеε gɡ hнһ iіιı jјϳ kкκ lӏ mм oоοօ pрρ qԛ sѕ tтτ uυս vν wԝ xхχ yуү ' +
    // Arabic keyboards write some letters with other characters than Persian ones.
    '\u06cc\u064a\u0649 \u06a9\u0643 \u0647\u0629\u06c0\u06c1\u06be\u06d5 \u0627\u0623\u0625\u0671',
);

/** Invisible characters, the stroke that stretches words, and the vowel marks that Persian mostly leaves out. */
const unseen = /[\p{Default_Ignorable_Code_Point}\u0640\u064b-\u0652\u0670]/gu;

/** Replaces Persian and Arabic digits by 0 to 9. */
export const plainDigits = (text: string) =>
  text.replace(/[\u0660-\u0669\u06f0-\u06f9]/g, digit => String(digit.charCodeAt(0) % 16));

/** Makes texts that look the same equal, in small letters. For comparing and searching only, never to be shown. */
export const foldLetters = (text: string) =>
  plainSmallLetters(plainCapitals(plainDigits(text.normalize('NFKC'))).toLowerCase()).replace(unseen, '');

/**
 * Whether a text holds what a player looks for, however their keyboard writes it. Many type a space in place of the
 * Persian half-space, or leave it out.
 */
export const holdsTyped = (text: string, typed: string) => {
  const sought = foldLetters(typed.trim());
  const holds = (written: string) => foldLetters(written).includes(sought);
  return holds(text) || (text.includes('\u200c') && holds(text.replaceAll('\u200c', ' ')));
};
