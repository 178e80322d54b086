/**
 * The Persian names of the residents' teams, by their English ones. The server needs them as well, since players search
 * for the name that they read.
 */
export const residentTeamNamesFa: Record<string, string> = {
  'All Stars': 'تیم ستارگان',
  'Red Foxes': 'روباه‌های سرخ',
  'Sky Hawks': 'شاهین‌های آسمان',
  'Gold Lions': 'شیرهای طلایی',
  'Night Owls': 'جغدهای شب',
  'Storm Bulls': 'گاوهای نر توفان',
  'White Eagles': 'عقاب‌های سفید',
  'Iron Wolves': 'گرگ‌های آهنین',
  'Red Lions': 'شیرهای سرخ',
  'Blue Stars': 'ستاره‌های آبی',
  'North FC': 'شمال اف‌سی',
  'City Wolves': 'گرگ‌های شهر',
  Harbour: 'بندر',
  'Royal Eagles': 'عقاب‌های سلطنتی',
  'Green Hills': 'تپه‌های سبز',
  'Iron Bears': 'خرس‌های آهنین',
  'Sun Valley': 'دره آفتاب',
  'River Town': 'شهر رودخانه',
  'Black Hawks': 'شاهین‌های سیاه',
  'Golden Bay': 'خلیج طلایی',
  'Storm United': 'توفان یونایتد',
  'Old Bridge': 'پل قدیمی',
  'White Rock': 'صخره سفید',
  'Silver Foxes': 'روباه‌های نقره‌ای',
};
