// Translations of mails that whoever runs a server writes by hand in one language. The mails are known by their
// titles.
type Translations = ReadonlyMap<string, { title: string; body: string }>;

export const PERSIAN_MAIL_TEXTS: Translations = new Map([
  ['A gift for you', { title: 'یک هدیه برای تو', body: 'این هدیه مال توست. از همین‌جا بگیر.' }],
  ['Test gift', { title: 'هدیه آزمایشی', body: 'یک هدیه برای آزمایش نامه‌ها. از همین‌جا بگیر.' }],
  [
    'Welcome to Tavlo Zorv Season 2027',
    { title: 'به فصل 2027 تاولو زورف خوش آمدی', body: 'فصل تازه شروع شد. این هدیه برای شروع توست.' },
  ],
  [
    'Weekly Gold League Reward',
    { title: 'جایزه هفتگی لیگ طلایی', body: 'این جایزه هفته تو در لیگ طلایی است.' },
  ],
]);

export const ENGLISH_MAIL_TEXTS: Translations = new Map([
  [
    'اطلاعیه مسابقات قهرمانان',
    {
      title: 'Champions Tournament Notice',
      body: "Registration for this week's Champions Tournament is open.",
    },
  ],
]);
