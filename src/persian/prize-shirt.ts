const lines: Record<string, string> = {
  legend: 'پیراهن افسانه‌ای‌ات در رختکن است.',
  captain: 'پیراهن کاپیتانی‌ات در رختکن است.',
};

/** The sentence that a prize mail adds when a shirt came with the prize. */
export const shirtLine = ({ part, tier }: { part?: string; tier?: string }): string =>
  part === 'shirt' ? ` ${lines[tier ?? ''] ?? 'پیراهن نقره‌ای‌ات در رختکن است.'}` : '';
