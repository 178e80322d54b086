import type { Row } from '../row.ts';
import type { Design } from './designs.ts';

// biome-ignore format: a table
export const rows: Row<Design>[] = [
  [1, ['Eyepatch', 'چشم‌بند دزد دریایی'], '120 cash, 10 days, hidden', 'eyepatch'],
  [2, ['Nose Ring', 'حلقهٔ بینی'], '100 cash, 10 days', 'noseRing'],
  [3, ['Red Nose', 'دماغ قرمز'], '100 cash, 10 days', 'redNose'],
  [4, ['Earbuds', 'هدفون بی‌سیم'], '150 cash, 10 days', 'earbuds'],
  [5, ['Ear Pencil', 'مداد پشت گوش'], '100 cash, 10 days', 'pencil'],
  [6, ['Pointed Ears', 'گوش نوک‌تیز'], '180 cash, 10 days', 'pointedEars'],
  [7, ['Lollipop', 'آب‌نبات چوبی'], '200 cash, 10 days', 'lollipop'],
  [8, ['Rope Hoops', 'گوشوارهٔ طنابی'], 'common', 'ropeHoops', ['Gold hoop earrings with a twisted rope shape.', 'گوشوارهٔ حلقه‌ای طلایی با طرح طناب پیچ‌خورده.']],
  [9, ['Silver Studs', 'گوشوارهٔ میخی نقره'], 'common', 'studs', ['A plain silver stud in each ear.', 'یک میخ سادهٔ نقره در هر گوش.']],
  [10, ['Cherry Drops', 'گوشوارهٔ گیلاس'], 'common, girl', 'cherries', ['A pair of cherries hangs from each ear.', 'از هر گوش یک جفت گیلاس آویزان است.']],
  [11, ['Football Charms', 'آویز توپ'], 'common', 'footballs', ['Tiny footballs on short chains.', 'توپ‌های ریز فوتبال با زنجیر کوتاه.']],
  [12, ['Safety Pins', 'گوشوارهٔ سنجاق‌قفلی'], 'common', 'safetyPins', ['Steel pins with a punk attitude.', 'سنجاق‌های فولادی با حال‌وهوای پانک.']],
  [13, ['Pearl Drops', 'گوشوارهٔ مروارید'], 'rare, girl', 'pearls', ['Three pearls, each bigger than the last.', 'سه مروارید، هر یک درشت‌تر از قبلی.']],
  [14, ['Feather Charms', 'آویز پر'], 'rare', 'feathers', ['Turquoise feathers that catch the wind.', 'پرهای فیروزه‌ای که با باد می‌رقصند.']],
  [15, ['Dice Charms', 'آویز تاس'], 'rare', 'dice', ['Red dice for a lucky guess.', 'تاس‌های قرمز برای یک حدس خوش‌شانس.']],
  [16, ['Lightning Bolts', 'گوشوارهٔ آذرخش'], 'epic', 'bolts', ['Two jagged bolts of yellow enamel.', 'دو آذرخش دندانه‌دار از مینای زرد.']],
  [17, ['Butterfly Charms', 'آویز پروانه'], 'epic, girl', 'butterflies', ['Blue butterflies rest on your ears.', 'پروانه‌های آبی روی گوش‌هایت نشسته‌اند.']],
  [18, ['Skull Charms', 'آویز جمجمه'], 'epic', 'skulls', ['Silver skulls with ruby eyes.', 'جمجمه‌های نقره با چشم‌های یاقوتی.']],
  [19, ['Chilli Charms', 'آویز فلفل'], 'epic', 'chillies', ['Red peppers, too hot to handle!', 'فلفل‌های قرمز، داغ‌تر از آنکه بشود دست زد!']],
  [20, ['Silk Tassels', 'گوشوارهٔ منگوله‌ای'], 'epic, girl', 'tassels', ['Long magenta tassels under golden caps.', 'منگوله‌های بلند سرخابی زیر کلاهک طلایی.']],
  [21, ['Crescent Charms', 'آویز هلال'], 'epic', 'crescents', ['A thin moon with a star inside.', 'ماهی باریک با ستاره‌ای در میانش.']],
  [22, ['Carnival Mask', 'ماسک کارناوال'], '250 cash, 10 days', 'carnivalMask', ['A purple and gold mask with three tall feathers.', 'ماسکی بنفش و طلایی با سه پر بلند.']],
  [23, ['Emerald Chandeliers', 'گوشوارهٔ چلچراغی زمرد'], 'legendary', 'chandeliers', ['Tiers of emeralds set in gold.', 'ردیف‌های زمرد نشسته در طلا.']],
  [24, ['Dragon Cuffs', 'گوشوارهٔ اژدها'], 'legendary', 'dragons', ['A golden dragon curls round each ear.', 'اژدهایی طلایی دور هر گوش پیچیده.']],
  [25, ['Trophy Charms', 'آویز جام'], 'legendary', 'trophies', ['Two golden cups that you never hand back.', 'دو جام طلایی که هرگز پس نمی‌دهی.']],
  [26, ['Planet Charms', 'آویز سیاره'], 'legendary', 'planets', ['Ringed planets in orbit round your head.', 'سیاره‌های حلقه‌دار در مدار سرت.']],
  [27, ['Twin Suns', 'دو خورشید'], 'mythic', 'suns', ['Two small suns, blazing day and night.', 'دو خورشید کوچک که شب و روز می‌تابند.']],
];
