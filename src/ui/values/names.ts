import { h } from '../element.ts';

/** The names of two who play together, in a line each. */
export const namesTogether = (names: readonly string[]) =>
  h(
    'span',
    { class: 'live-names' },
    names.map(name => h('bdi', { class: 'live-ellipsis' }, name)),
  );

/** Long names are set smaller, step by step, so that they stay whole. */
export const nameFitClass = (name: string): string => {
  const letters = [...name.trim()].length;
  if (letters >= 20) return 'fit-s3';
  if (letters >= 16) return 'fit-s2';
  return letters >= 12 ? 'fit-s1' : '';
};

export const fitName = <Target extends Element>(element: Target, name: string): Target => {
  element.classList.remove('fit-s1', 'fit-s2', 'fit-s3');
  const fit = nameFitClass(name);
  if (fit) element.classList.add(fit);
  return element;
};
