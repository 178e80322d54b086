import { foldLetters } from './letters.ts';

const listOf = (words: string) => words.split(/\s+/).map(foldLetters);

/** Words that are forbidden even inside a longer word. */
const worstWords = listOf(`fuck nigger nigga faggot hitler asshole koskesh madarjende
  کسکش کصکش کسخل کصخل مادرجنده مادرقحبه حرامزاده حرومزاده جاکش گاییدم`);

/** Words that are forbidden only on their own, as they also occur inside harmless ones. */
const badWords = new Set(
  listOf(`shit cunt bitch slut whore whores penis porn nazi rape rapist pedo jende jendeh
    کیر کیرم کیری کص کون کونی جنده قحبه دیوث پفیوز هیتلر پورن`),
);

/** Digits that are used in place of letters to hide a word. */
const disguises: Record<string, string> = { '0': 'o', '1': 'i', '3': 'e', '4': 'a', '5': 's', '7': 't' };

/** The words of a text with hidden letters put back. Single letters in a row are joined to one word. */
export const wordsOf = (text: string) =>
  foldLetters(foldLetters(text).normalize('NFKD').replace(/\p{M}/gu, ''))
    .replace(/[013457]/g, sign => disguises[sign])
    .replace(/\P{L}+/gu, ' ')
    .replace(/(?<=(?:^| )\p{L}) (?=\p{L}(?: |$))/gu, '')
    .trim()
    .split(' ');

/** Whether a text has a forbidden word. Used for names, shirts, slogans and the chat; checks word by word. */
export const holdsForbiddenWord = (text: string) =>
  wordsOf(text).some(word => badWords.has(word) || worstWords.some(worst => word.includes(worst)));
