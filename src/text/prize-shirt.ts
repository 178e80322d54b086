const lines: Record<string, string> = {
  legend: 'Your Legend shirt is in your locker.',
  captain: 'Your Captain shirt is in your locker.',
};

/** The sentence that a prize mail adds when a shirt came with the prize. */
export const shirtLine = ({ part, tier }: { part?: string; tier?: string }): string =>
  part === 'shirt' ? ` ${lines[tier ?? ''] ?? 'Your silver shirt is in your locker.'}` : '';
