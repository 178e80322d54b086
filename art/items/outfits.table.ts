// The themed outfits and the season passes' sets; the clubs' outfits follow from clubs.table.ts.
import type { OutfitHome } from '../../src/rules/items/outfits.ts';
import type { Words } from './row.ts';

const own = (model: string) => ({ model });

/** The theme that the outfits of each set belong to. */
// biome-ignore format: a table
export const setHomes = {
  spring: own('spring'), xmas: own('christmas'), worldcup: own('bigfinal'), hallows: own('halloween'), firn: own('firn'),
  wasteland: own('scrapyard'), shrine: own('shrine'), russia: own('fairytale'), pharaoh: own('pharaoh'), enamel: own('enamel'),
  jurassic: own('jurassic'), magic: own('magic'), moon: own('moon'), pirate: own('pirate'), laboratory: own('laboratory'),
  machinery: own('machinery'), samurai: own('samurai'), candy: own('candy'),
  champion: { stadium: 'champion' }, park: { stadium: 'park' }, tournament: { mode: 'cup' }, olympic: undefined, fawn: undefined,
} satisfies Record<string, OutfitHome | undefined>;

// biome-ignore format: a table
export const themedOutfits: [number: number, name: Words, items: string, set?: keyof typeof setHomes][] = [
  [1, ['Host Kit', 'ست میزبان'], 'hair-143 kit-213 glove-097 boot-117 ball-030'],
  [2, ['Blaze Kit', 'ست بلیز'], 'hair-144 kit-211 glove-010 boot-116 ball-073', 'champion'],
  [3, ['Young Wizard Kit', 'ست جادوگر جوان'], 'hair-142 kit-209 glove-084 boot-101 ball-077 glasses-001 face-001', 'magic'],
  [4, ['Ice King Kit', 'ست شاه یخی'], 'hair-141 kit-207 glove-083 boot-115 ball-078', 'firn'],
  [5, ['Viking Kit', 'ست وایکینگ'], 'hair-140 kit-205 glove-082 boot-102 ball-047 beard-001@girl', 'firn'],
  [6, ['Astronaut Kit', 'ست فضانورد'], 'hair-135 kit-203 glove-081 boot-114 ball-076', 'moon'],
  [46, ['Battle Armor Kit', 'ست زره نبرد'], 'hair-132 kit-198 glove-078 boot-112', 'wasteland'],
  [47, ['Phoenix Kit', 'ست ققنوس'], 'hair-133 kit-199 glove-079 boot-073 ball-074'],
  [48, ['Pirate Kit', 'ست دزد دریایی'], 'hair-134 kit-201 glove-080 boot-103 ball-075 accessory-001', 'pirate'],
  [49, ['Super Fan Kit', 'ست هوادار دوآتشه'], 'hair-087 kit-065 glove-011', 'worldcup'],
  [50, ['Referee Kit', 'ست داور'], 'hair-088 kit-066 glove-012', 'worldcup'],
  [51, ['Lion Mascot Kit', 'ست شیر عروسکی'], 'hair-089 kit-073 glove-019 boot-038', 'worldcup'],
  [52, ['Clown Kit', 'ست دلقک'], 'hair-090 kit-077 glove-020 boot-040 ball-058 face-002'],
  [53, ['Ninja Kit', 'ست نینجا'], 'hair-091 kit-098 glove-016 boot-009', 'shrine'],
  [54, ['Chef Kit', 'ست سرآشپز'], 'hair-094 kit-099 glove-021'],
  [55, ['Cowboy Kit', 'ست کابوی'], 'hair-096 kit-100 glove-015 boot-039'],
  [56, ['Knight Kit', 'ست شوالیه'], 'hair-099 kit-113 glove-022 boot-041', 'tournament'],
  [57, ['Cupcake Kit', 'ست کاپ‌کیک'], 'hair-100 kit-114 glove-024 boot-010 ball-060', 'candy'],
  [58, ['Golden Glory Kit', 'ست شکوه طلایی'], 'kit-115 glove-013'],
  [59, ['Racer Kit', 'ست رانندهٔ مسابقه'], 'hair-103 kit-117 glove-014 boot-008 ball-031'],
  [60, ['Vampire Kit', 'ست خون‌آشام'], 'hair-083 kit-133 glove-029 boot-033 mouth-031', 'hallows'],
  [61, ['Skeleton Kit', 'ست اسکلت'], 'hair-084 kit-134 glove-030 boot-034 ball-044', 'hallows'],
  [62, ['Snowman Kit', 'ست آدم‌برفی'], 'hair-085 kit-135 glove-031 boot-035', 'xmas'],
  [63, ['Sheep Kit', 'ست گوسفند'], 'hair-086 kit-136 glove-032 boot-036 ball-045', 'park'],
  [64, ['Genie Kit', 'ست غول چراغ'], 'hair-104 kit-137 glove-033 boot-042 ball-046', 'pharaoh'],
  [65, ['Pharaoh Kit', 'ست فرعون'], 'hair-105 kit-138 glove-035 boot-044 ball-114', 'pharaoh'],
  [66, ['Dino Kit', 'ست دایناسور'], 'hair-106 kit-139 glove-036 boot-046 ball-054', 'jurassic'],
  [67, ['Caveman Kit', 'ست غارنشین'], 'hair-092 kit-140 glove-037 boot-048', 'jurassic'],
  [68, ['Cupid Kit', 'ست فرشتهٔ عشق'], 'hair-093 kit-141 glove-038 boot-037 ball-050'],
  [69, ['Santa Claus Kit', 'ست بابانوئل'], 'hair-107 kit-142 glove-039 boot-043 ball-048', 'xmas'],
  [70, ['Elf Kit', 'ست کوتولهٔ کریسمس'], 'hair-108 kit-143 glove-040 boot-054', 'xmas'],
  [71, ['Samurai Kit', 'ست سامورایی'], 'hair-109 kit-146 glove-047 boot-055', 'samurai'],
  [72, ['Chemical Soldier Kit', 'ست سرباز شیمیایی'], 'hair-110 kit-148 glove-048 boot-113', 'wasteland'],
  [73, ['Robot Kit', 'ست ربات'], 'hair-112 kit-151 glove-049 boot-056 ball-055', 'machinery'],
  [74, ['Scientist Kit', 'ست دانشمند'], 'hair-113 kit-152 glove-034 boot-011 ball-057', 'laboratory'],
  [75, ['Snow Suit Kit', 'ست لباس برفی'], 'hair-101 kit-153 glove-045 boot-051 ball-052', 'firn'],
  [76, ['Spring Festival Kit', 'ست جشن بهار'], 'hair-102 kit-154 glove-046 boot-052 ball-053 face-025', 'spring'],
  [77, ['Panda Kit', 'ست پاندا'], 'hair-114 kit-155 glove-050 boot-057 ball-059', 'spring'],
  [78, ['God of Wealth Kit', 'ست خدای ثروت'], 'hair-115 kit-156 glove-051 boot-058', 'spring'],
  [79, ['Lion Dance Kit', 'ست رقص شیر'], 'hair-116 kit-157 glove-052 boot-059', 'spring'],
  [80, ['Monkey King Kit', 'ست شاه میمون'], 'hair-117 kit-158 glove-053 boot-060', 'shrine'],
  [81, ['Pink Rabbit Kit', 'ست خرگوش صورتی'], 'hair-118 kit-159 glove-054 boot-062', 'spring'],
  [82, ['Gladiator Kit', 'ست گلادیاتور'], 'hair-119 kit-160 glove-056 boot-063', 'olympic'],
  [83, ['Bumblebee Kit', 'ست زنبور'], 'hair-120 kit-161 glove-057 boot-012', 'spring'],
  [84, ['King Kit', 'ست پادشاه'], 'hair-121 kit-162 glove-058 boot-064', 'russia'],
  [85, ['Nesting Doll Kit', 'ست عروسک تودرتو'], 'hair-122 kit-164 glove-059 boot-065', 'russia'],
  [86, ['Plague Doctor Kit', 'ست پزشک طاعون'], 'hair-123 kit-165 glove-060 boot-066', 'hallows'],
  [87, ['Peking Opera Kit', 'ست اپرای پکن'], 'hair-126 kit-166 glove-061 boot-067 face-003', 'enamel'],
  [88, ['Jack-o-Lantern Kit', 'ست کدوی هالووین'], 'hair-127 kit-167 glove-062 boot-068 ball-056', 'hallows'],
  [89, ['Gingerbread Kit', 'ست نان زنجبیلی'], 'hair-128 kit-168 glove-063 boot-069', 'xmas'],
  [90, ['Reindeer Kit', 'ست گوزن شمالی'], 'hair-129 kit-169 glove-064 boot-070', 'xmas'],
  [91, ['Nutcracker Kit', 'ست فندق‌شکن'], 'hair-130 kit-170 glove-023 boot-053', 'xmas'],
  [92, ['Punk Pig Kit', 'ست خوک پانک'], 'hair-131 kit-171 glove-065 boot-013'],
  [93, ['Fawn Kit', 'ست بچه‌آهو'], 'hair-136 kit-172 glove-066 boot-071', 'fawn'],
  [94, ['Shark Kit', 'ست کوسه'], 'hair-137 kit-173 glove-067 boot-072 ball-049'],
  [95, ['China Doll Kit', 'ست عروسک چینی'], 'hair-138 kit-174 glove-042 boot-014', 'enamel'],
  [96, ['Laurel Kit', 'ست برگ زیتون'], 'hair-139 kit-175 glove-017 boot-045', 'olympic'],
  [97, ['Samba Kit', 'ست سامبا'], 'hair-145 kit-045 glove-025 boot-015'],
  [98, ['Iran 1998 Kit', 'ست ایران 1998'], 'hair-146 kit-046 glove-027 boot-016', 'worldcup'],
  [99, ['Argentina 1986 Kit', 'ست آرژانتین 1986'], 'hair-060 kit-047 glove-028 boot-017', 'worldcup'],
  [100, ['Nations Cup 2026 Kit', 'ست جام ملت‌های 2026'], 'hair-061 kit-048 glove-026 boot-018 ball-033', 'worldcup'],
];

/** The skins that three outfits came with in the game before this one. */
export const droppedSkins: Record<number, string> = { 60: 'skin05', 64: 'skin06', 73: 'skin08' };

export const passOutfits: [number: number, season: string, name: string, items: string][] = [
  [901, 'christmas', 'North Pole Kit', 'hair-901 kit-901 glove-901 boot-901 ball-901'],
  [911, 'spring', 'Nowruz Kit', 'hair-911 kit-911 glove-911 boot-911 ball-911'],
  [921, 'summer', 'Surf Kit', 'hair-921 kit-921 glove-921 boot-921 ball-921'],
  [931, 'autumn', 'Harvest Kit', 'hair-931 kit-931 glove-931 boot-931 ball-931'],
];
