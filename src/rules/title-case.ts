/** Turns an id into a title: `summer-2026` becomes "Summer 2026". */
export const titleCase = (id: string) =>
  id
    .split(/[-_\s]+/)
    .filter(Boolean)
    .map(word => word[0].toUpperCase() + word.slice(1))
    .join(' ');
