import { foldLetters } from './letters.ts';

const listOf = (words: string) => words.split(/\s+/).map(foldLetters);

/** Forbidden also inside a longer word. */
const worstWords = listOf(`fuck nigger nigga faggot hitler asshole koskesh madarjende
  کسکش کصکش کسخل کصخل مادرجنده مادرقحبه حرامزاده حرومزاده جاکش گاییدم`);

/** Forbidden as a word of its own: inside others they are harmless. */
const badWords = new Set(
  listOf(`shit cunt bitch slut whore whores penis porn nazi rape rapist pedo jende jendeh
    کیر کیرم کیری کص کون کونی جنده قحبه دیوث پفیوز هیتلر پورن`),
);

/** Signs that stand in for letters where a word isn't meant to be recognised. */
const disguises: Record<string, string> = { '0': 'o', '1': 'i', '3': 'e', '4': 'a', '5': 's', '7': 't' };

/** The words of a text, undisguised. Letters that stand alone in a row spell one. */
export const wordsOf = (text: string) =>
  foldLetters(foldLetters(text).normalize('NFKD').replace(/\p{M}/gu, ''))
    .replace(/[013457]/g, sign => disguises[sign])
    .replace(/\P{L}+/gu, ' ')
    .replace(/(?<=(?:^| )\p{L}) (?=\p{L}(?: |$))/gu, '')
    .trim()
    .split(' ');

/** For names, shirts, slogans and chat alike. It never reads from one word into the next. */
export const holdsForbiddenWord = (text: string) =>
  wordsOf(text).some(word => badWords.has(word) || worstWords.some(worst => word.includes(worst)));
