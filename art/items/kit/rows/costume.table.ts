// Costumes, and the season passes' kits.
import { palettes } from '../../palettes.table.ts';
import { girlsCut } from '../girls-cut.ts';
import type { KitRow } from '../kit.ts';
import type { KitLook } from '../look.ts';

// biome-ignore format: a row
const phoenix: KitLook = { colours: palettes.phoenix, paint: 'feathers+ wings:3,2 trim:3 piping', wear: 'wings:1,2 plumes:2,3 ruff:3,2' };
// biome-ignore format: a row
const pirate: KitLook = { colours: palettes.pirate, paint: 'lapels:white,2 doubleButtons:3 strap:brown,3 legs:2', wear: 'sleeves:1 cuffs:3 coatTails:1,3 sash:#f2c14e trousers:2 sword:2,3 epaulettes:3' };
// biome-ignore format: a row
const astronaut: KitLook = { colours: palettes.astronaut, paint: 'console:silver,2 trim:2 piping:2 badge:3,2', wear: 'paddedSleeves:1 cuffs:2 baggyTrousers:1 tanks:1,2 neckRing:3 belt:3,silver' };
// biome-ignore format: a row
const viking: KitLook = { colours: palettes.viking, paint: 'laces:3 strap:2,silver legs:2', wear: 'furCollar:3 shoulderTufts:3,3 skirt:1,3 belt:2,silver bracers:2 legCuffs:3 sword:2,silver' };
// biome-ignore format: a row
const iceKing: KitLook = { colours: palettes.iceKing, paint: 'snowflakes+ wrap:3,2 legs:3', wear: 'wideSleeves:print,2 icicles:2,1 coatTails:print,2 drapes:3,2 gem:#5ae6ff,2' };
// biome-ignore format: a row
const wizard: KitLook = { colours: palettes.wizard, paint: 'stars+:3,3 wrap:3,2 legs:2', wear: 'wideSleeves:print,3 gown:print,3 hood:2 belt:brown,3' };
// biome-ignore format: a row
const blaze: KitLook = { colours: palettes.blaze, paint: 'flames++ trim piping', wear: 'shoulderTufts:2,3 gem:2,3' };
// biome-ignore format: a row
const host: KitLook = { colours: palettes.host, paint: 'swoosh:3,2 polo:2,3 trim:3 shorts:2 piping:1 badge:3,1', wear: 'epaulettes:3 drapes:1,3' };

// biome-ignore format: a table
export const costumeKits: KitRow[] = [
  [65, ['Super Fan Jersey', 'پیراهن هوادار دوآتشه'], '125 cash, 10 days, 8/8/8, wheel', { colours: palettes.fan, paint: 'stripes+ bigStar:3 trim:3 shorts:2 piping:3', wear: 'scarf:3,2' }],
  [66, 'Referee Shirt', '125 cash, 10 days, 8/8/8, wheel', { colours: palettes.referee, paint: 'stripes+ polo:1,3 trim:1 piping badge:3,1', wear: 'belt:1,silver' }],
  [73, ['Lion Mascot Costume', 'لباس شیر عروسکی'], '125 cash, 10 days, 8/8/8, wheel', { colours: palettes.mascot, paint: 'fur++ belly:3', wear: 'sleeves:print trousers:print ruff:2,#c96a22 furCollar:2 shoulderTufts:2,#c96a22 legCuffs:2 tail:1,2' }],
  [77, 'Clown Suit', '125 cash, 10 days, 7/11/6, wheel', { colours: palettes.clown, paint: 'halves spots++:3,white', wear: 'paddedSleeves:print baggyTrousers:print ruff:white,3 pompoms:3,2' }],
  [98, 'Ninja Suit', '125 cash, 10 days, 7/11/6, wheel', { colours: palettes.ninja, paint: 'wrap:2,black crossStraps:black,silver', wear: 'sleeves:1 trousers:1 sash:3 scarf:3,3 sword:black,silver legCuffs:2' }],
  [99, 'Chef Coat', '125 cash, 10 days, 7/11/6, wheel', { colours: palettes.chef, paint: 'doubleButtons:2 legs:2 pockets:2', wear: 'sleeves:1 cuffs:1 kerchief:3 trousers:2 skirt:3,1 sash:3' }],
  [100, ['Cowboy Vest', 'جلیقهٔ کابوی'], '125 cash, 10 days, 8/8/8, wheel', { colours: palettes.cowboy, paint: 'tartan+:3,white vest:1,brown sheriff:gold legs:2', wear: 'sleeves:print kerchief:3 belt:brown,gold trousers:2 kneePads:1' }],
  [105, 'Android', '', { colours: ['#e8edf4', '#2a3448', '#35e0ff'], paint: 'breastplate:1,2 core:3,2 sleeves:2 legs:2', wear: 'sleeves:2 bracers:1 pauldrons:1,3 trousers:2 kneePads:1' }],
  [113, ['Knight Armor', 'زره شوالیه'], '125 cash, 10 days, 7/11/6, wheel', { colours: palettes.knight, paint: 'rivets:silver tabard', wear: 'sleeves:1 bracers:1 pauldrons:1,3 tassets:1,3 trousers:steel kneePads:1 sword:2,3 neckRing:1' }],
  [114, ['Cupcake Dress', 'لباس کاپ‌کیک'], '125 cash, 10 days, 7/11/6, wheel', { colours: palettes.candy, paint: 'sprinkles+ icing:2 legs:2 trim:2', wear: 'puffs:2 skirt:3,3 sash:2 gem:red,2 ruff:2,2' }],
  [115, ['Golden Glory Jersey', 'پیراهن شکوه طلایی'], '125 cash, 10 days, 8/8/8, wheel', { colours: palettes.glory, paint: 'rays:#ffd95c bigStar:2 trim:3 shorts:3 piping:1', wear: 'epaulettes:1 belt:3,1 neckRing:1 drapes:3,1' }],
  [116, 'Armadillo Shirt', '', { colours: ['#b08a66', '#6b4a32', '#f0d6b0'], paint: 'lamellar++:2,3 plated:3,2', wear: 'shoulderPlates:1,2 tassets:1,2 thickTail:1,1' }],
  [117, ['Racer Suit', 'لباس رانندهٔ مسابقه'], '125 cash, 10 days, 11/7/6, wheel', { colours: palettes.racer, paint: 'sides:2,3 twinBand:2,3 roundel:2,3 zip:3 trim:3 piping', wear: 'sleeves:1 cuffs:2 trousers:1 kneePads:3 neckRing:3 belt:3,silver' }],
  [118, 'Riding Coat', '125 cash, 10 days, 8/8/8', { colours: ['#1f4a36', '#f6f1e2', '#d9a93a'], paint: 'lapels:2,black buttons:3 pockets:black shorts:2 socks:brown', wear: 'sleeves:1 coatTails:1,1 baggyTrousers:2 kerchief:2' }],
  [119, ['Boxer Robe', 'ردای بوکسور'], '125 cash, 10 days, 11/7/6', { colours: ['#d41f3a', '#ffffff', '#ffc933'], paint: 'wrap:2,1 piping', wear: 'wideSleeves:1,2 hood:1 belt:black,3 coatTails:1,2' }],
  [133, ['Vampire Cape', 'شنل خون‌آشام'], '125 cash, 10 days, 7/11/6, wheel', { colours: palettes.vampire, paint: 'lapels:3,2 buttons:gold', wear: 'sleeves:1 cuffs:3 trousers:1 highCollar:1,2 drapes:1,2 bowTie:2' }],
  [134, ['Skeleton Suit', 'لباس اسکلت'], '125 cash, 10 days, 11/7/6, wheel', { colours: palettes.skeleton, paint: 'longBones++ plain:1 bones core:3,1', wear: 'sleeves:print trousers:print pauldrons:2,2 kneePads:2 spineRows:2' }],
  [135, ['Snowman Costume', 'لباس آدم‌برفی'], '125 cash, 10 days, 8/8/8, wheel', { colours: palettes.snowman, paint: 'fur:1,1,#e4eefa', wear: 'paddedSleeves:1 baggyTrousers:1 paunch:1 coals:3 scarf:2,green' }],
  [136, ['Sheep Costume', 'لباس گوسفند'], '125 cash, 10 days, 6/7/11, wheel', { colours: palettes.sheep, paint: 'curls++:#e0d4b8 shorts:2 socks:2', wear: 'sleeves:2 wool:1 puffs:1 trousers:2 bell:gold,3' }],
  [137, ['Genie Vest', 'جلیقهٔ غول چراغ'], '125 cash, 10 days, 11/7/6, wheel', { colours: palettes.genie, paint: 'plain vest:1,3 sleeves:1 trim:3 legs:1', wear: 'baggyTrousers:1 sash:3 bracers:3 legCuffs:3 ribbon:2 gem:red,3' }],
  [138, ['Pharaoh Tunic', 'جامهٔ فرعون'], '125 cash, 10 days, 7/11/6, wheel', { colours: palettes.pharaoh, paint: 'pinstripes:#e2d4ae broadCollar trim:3', wear: 'skirt:1,3 belt:2,3 bracers:3 pauldrons:3,2' }],
  [139, ['Dino Costume', 'لباس دایناسور'], '125 cash, 10 days, 6/7/11, wheel', { colours: palettes.dino, paint: 'spots++:#3c9a3a,#66c85a plated:2,#c4d070', wear: 'sleeves:print trousers:print spineRows:3 thickTail:1,3' }],
  [140, ['Caveman Pelt', 'پوستین غارنشین'], '125 cash, 10 days, 11/7/6, wheel', { colours: palettes.caveman, paint: 'spots++:2,2 toga:2,#6b4428 laces:3 socks:2', wear: 'raggedSkirt:print,print shoulderTufts:3,3 legCuffs:2 sash:2' }],
  [141, ['Cupid Tunic', 'جامهٔ فرشتهٔ عشق'], '125 cash, 10 days, 8/8/8, wheel', { colours: palettes.cupid, paint: 'hearts+:#ffd0de toga:2,3 trim:3', wear: 'skirt:1,3 smallWings:1,1 quiver:3,2' }],
  [142, ['Santa Claus Coat', 'کت بابانوئل'], '125 cash, 10 days, 7/11/6, wheel', { colours: palettes.santa, paint: 'placket collar:2', wear: 'paddedSleeves:1 cuffs:2 trousers:1 furCollar:2 furHem:2 belt:3,gold legCuffs:2' }],
  [143, ['Elf Tunic', 'لباس کوتولهٔ کریسمس'], '125 cash, 10 days, 7/11/6, wheel', { colours: palettes.elf, paint: 'bigButtons:3,3 shorts:2 socks:white piping:2', wear: 'sleeves:2 ruff:2,2 raggedSkirt:1,1 belt:black,3 bell:3,2' }],
  [146, ['Samurai Armor', 'زره سامورایی'], '125 cash, 10 days, 11/7/6, wheel', { colours: palettes.samurai, paint: 'lamellar+:2,3 medallion:3,2 legs:2', wear: 'sleeves:2 bracers:1 shoulderPlates:1,3 tassets:1,3 baggyTrousers:2 sword:2,3' }],
  [147, 'Aviator Jersey', 'key 515', { colours: palettes.aviator, paint: 'pockets:2 zip:gold wings:gold,2 shorts:#8a8055 socks:2', wear: 'sleeves:1 furCollar:2 cuffs:2' }],
  [148, ['Chemical Soldier Suit', 'لباس سرباز شیمیایی'], '125 cash, 10 days, 6/7/11, wheel', { colours: palettes.chemical, paint: 'hazard:2 zip:2 pockets:2 socks:2', wear: 'paddedSleeves:1 baggyTrousers:1 tanks:3,2 belt:2,silver neckRing:2 flasks:3,3' }],
  [149, 'Sailor Jersey', 'key 517', { colours: palettes.sailor, paint: 'breton+ sailor trim shorts piping:1' }],
  [150, 'Musketeer Jersey', 'key 518', { colours: palettes.musketeer, paint: 'tabard:#16308a,2 trim shorts:brown socks:2', wear: 'puffs:3 sleeves:2 ruff:2,2 sword:brown,3' }],
  [151, ['Robot Costume', 'لباس ربات'], '125 cash, 10 days, 11/7/6, wheel', { colours: palettes.robot, paint: 'rivets:2 console:2,3 shorts:1 socks:2', wear: 'sleeves:2 bracers:1 pauldrons:1,3 trousers:1 kneePads:3 neckRing:2 belt:2,3 windUpKey:gold' }],
  [152, ['Scientist Coat', 'کت دانشمند'], '125 cash, 10 days, 7/11/6, wheel', { colours: palettes.scientist, paint: 'lapels:2,1 tie:3 pens:red,blue pockets:1 legs:#3a4060', wear: 'sleeves:1 coatTails:1,1 trousers:#3a4060 flasks:3,#ff5ad0' }],
  [153, ['Snow Suit', 'لباس برفی'], '125 cash, 10 days, 6/7/11, wheel', { colours: palettes.snowSuit, paint: 'quilt++ snowflakes:#8fd6f7 zip:3', wear: 'paddedSleeves:print baggyTrousers:print furCollar:2 cuffs:2 legCuffs:2 furHem:2' }],
  [154, ['Spring Festival Coat', 'کت جشن بهار'], '125 cash, 10 days, 7/11/6, wheel', { colours: palettes.festival, paint: 'coins+:#f0563a braids legs:3 trim', wear: 'wideSleeves:print,2 furCollar:white skirt:print,2 trousers:3' }],
  [155, ['Panda Costume', 'لباس پاندا'], '125 cash, 10 days, 6/7/11, wheel', { colours: palettes.panda, paint: 'fur+ yoke:2,2 sleeves:2 legs:2 collar:2', wear: 'paddedSleeves:2 baggyTrousers:2 paunch:1 bobTail:1 quiver:3,3' }],
  [156, ['God of Wealth Robe', 'ردای خدای ثروت'], '125 cash, 10 days, 11/7/6, wheel', { colours: palettes.wealth, paint: 'coins+:#d9941a medallion:2,3 trim', wear: 'wideSleeves:print,2 gown:print,2 belt:3,1 shoulderTufts:2,2' }],
  [157, ['Lion Dance Costume', 'لباس رقص شیر'], '125 cash, 10 days, 11/7/6, wheel', { colours: palettes.lionDance, paint: 'scales++:3,2', wear: 'paddedSleeves:print baggyTrousers:print furCollar:2 furHem:2 cuffs:2 legCuffs:2 bobTail:2 bell:3,red' }],
  [158, ['Monkey King Armor', 'زره شاه میمون'], '125 cash, 10 days, 11/7/6, wheel', { colours: palettes.monkey, paint: 'scales+:#c98a14,#ffe27a core:2,1 legs:2', wear: 'sleeves:2 pauldrons:1,2 kerchief:2 tassets:3,1 trousers:2 tail:3,3 sash:blue' }],
  [159, ['Pink Rabbit Costume', 'لباس خرگوش صورتی'], '125 cash, 10 days, 6/7/11, wheel', { colours: palettes.rabbit, paint: 'fur++ belly:2', wear: 'sleeves:print baggyTrousers:print bobTail:2 bowTie:3 cuffs:2 furCollar:2' }],
  [160, ['Gladiator Armor', 'زره گلادیاتور'], '125 cash, 10 days, 6/7/11, wheel', { colours: palettes.gladiator, paint: 'breastplate:1,3 strap:3,gold sleeves:2 shorts:2 socks:3', wear: 'spikedPauldrons:1,gold tassets:3,1 bracers:1 drapes:2,2 kneePads:1' }],
  [161, ['Bumblebee Costume', 'لباس زنبور'], '125 cash, 10 days, 6/7/11, wheel', { colours: palettes.bee, paint: 'hoops++ collar:2 shorts:2', wear: 'sleeves:2 paunch:print furCollar:#fff3c4 beeWings:3 sting:2 trousers:2' }],
  [162, ['Royal Robe', 'ردای شاهانه'], '125 cash, 10 days, 11/7/6, wheel', { colours: palettes.king, paint: 'placket:2 braids:3 strap:red,3 socks:2', wear: 'sleeves:1 cuffs:2 furCollar:2 drapes:red,2 belt:3,red epaulettes:3' }],
  [163, 'Frost Giant Costume', 'key 531', { colours: palettes.frostGiant, paint: 'gems++:2,3', wear: 'sleeves:print icicles:2,1 spikedPauldrons:3,2 raggedSkirt:2,2 legCuffs:2 gem:#5ae6ff,2' }],
  [164, 'Nesting Doll Dress', '125 cash, 10 days, 6/7/11, wheel', { colours: palettes.doll, paint: 'dots+:#ffd23d apron:2,gold posy:1,3', wear: 'sleeves:2 puffs:1 gown:print,3 kerchief:gold' }],
  [165, ['Plague Doctor Coat', 'کت پزشک طاعون'], '125 cash, 10 days, 6/7/11, wheel', { colours: palettes.plague, paint: 'buttons:silver strap:2,gold', wear: 'sleeves:1 gown:1,2 belt:2,gold flasks:3,3 ruff:1,1 hood:1' }],
  [166, ['Peking Opera Robe', 'ردای اپرای پکن'], '125 cash, 10 days, 7/11/6, wheel', { colours: palettes.opera, paint: 'scales+:3,white medallion:3,2 legs:2', wear: 'wideSleeves:print,white ruff:2,3 fronds:2,3 flags:2,3 trousers:2' }],
  [167, ['Jack-o-Lantern Costume', 'لباس کدوی هالووین'], '125 cash, 10 days, 6/7/11, wheel', { colours: palettes.pumpkin, paint: 'pinstripes+:#d95f0a grin+:2 sleeves:2 legs:2', wear: 'sleeves:2 paunch:print ruff:3,#3f8226 trousers:2 tail:3,3' }],
  [168, ['Gingerbread Costume', 'لباس نان زنجبیلی'], '125 cash, 10 days, 8/8/8, wheel', { colours: palettes.gingerbread, paint: 'icing++:2 bigButtons:3,green', wear: 'paddedSleeves:1 baggyTrousers:1 cuffs:2 legCuffs:2 bowTie:3' }],
  [169, ['Reindeer Costume', 'لباس گوزن شمالی'], '125 cash, 10 days, 8/8/8, wheel', { colours: palettes.reindeer, paint: 'fur++ belly:2 crossStraps:3,gold', wear: 'sleeves:print trousers:print furCollar:2 bell:gold,3 bobTail:2' }],
  [170, ['Nutcracker Coat', 'کت فندق‌شکن'], '125 cash, 10 days, 7/11/6, wheel', { colours: palettes.nutcracker, paint: 'placket:2 braids:3 shorts:white socks:black collar:2', wear: 'sleeves:1 cuffs:2 epaulettes:3 belt:black,3 trousers:white windUpKey:3' }],
  [171, ['Punk Pig Jacket', 'کاپشن خوک پانک'], '125 cash, 10 days, 11/7/6, wheel', { colours: palettes.punkPig, paint: 'belly:#ffc4cf vest:2,silver skull:3 sleeves:2 legs:#3a3f8a', wear: 'sleeves:2 spikedPauldrons:2,silver belt:2,silver curlyTail:1 trousers:#3a3f8a neckRing:3' }],
  [172, ['Fawn Costume', 'لباس بچه‌آهو'], '125 cash, 10 days, 6/7/11, wheel', { colours: palettes.fawn, paint: 'spots++:2,2 belly:2', wear: 'sleeves:print trousers:print ruff:3,pink bobTail:2' }],
  [173, ['Shark Costume', 'لباس کوسه'], '125 cash, 10 days, 6/7/11, wheel', { colours: palettes.shark, paint: 'belly:2 collar:3', wear: 'sleeves:1 trousers:1 fins:1 backFin:1 thickTail:1,1 icicles:2,2' }],
  [174, ['China Doll Dress', 'لباس عروسک چینی'], '125 cash, 10 days, 7/11/6, wheel', { colours: palettes.porcelain, paint: 'porcelain+ wrap:2,1 trim:3', wear: 'puffs:print gown:print,3 sash:3' }],
  [175, ['Laurel Tunic', 'جامهٔ برگ زیتون'], '125 cash, 10 days, 8/8/8, wheel', { colours: palettes.laurel, paint: 'toga:2,3 trim:3', wear: 'skirt:1,3 shoulderTufts:3,3 belt:3,3 bracers:3' }],
  [176, 'Forest Spirit Tunic', '', { colours: palettes.forest, paint: 'leaves++:1,3 laces:2 socks:2', wear: 'fronds:1,3 shoulderTufts:1,3 bracers:2 sash:2 ruff:3,1' }, ['A tunic of leaves and bark from the Forest Spirit set.', 'تونیکی از برگ و پوست درخت از ست روح جنگل.']],
  [177, 'Tomb Mummy Suit', '', { colours: palettes.mummy, paint: 'bandages++:2', wear: 'sleeves:print trousers:print sash:1 gem:3,gold raggedSkirt:print,print' }, ['Ancient bandages from the Tomb Mummy set.', 'باندهای کهن از ست مومیایی مقبره.']],
  [183, 'Tuxedo', '', { colours: ['#1d1c24', '#ffffff', '#3a3848'], paint: 'lapels pockets:3', wear: 'sleeves:1 cuffs:2 trousers:1 bowTie:red' }],
  [198, 'Battle Armor', '125 cash, 10 days, 8/8/8, wheel', { colours: palettes.battle, paint: 'camo++:2,#7f8c62 breastplate:1,2', wear: 'sleeves:print spikedPauldrons:2,3 bracers:2 trousers:print kneePads:2 belt:2,3 gem:3,2 tanks:2,3' }],
  [199, 'Phoenix Jersey', '125 cash, 10 days, 8/8/8, wheel, girl cut', phoenix],
  [200, ["Phoenix Girls' Jersey", 'پیراهن دخترانهٔ ققنوس'], '', girlsCut(phoenix), ["The girls' cut of the Phoenix jersey, wings and all.", 'برش دخترانهٔ پیراهن ققنوس، با همان بال‌ها.']],
  [201, 'Pirate Suit', '125 cash, 10 days, 11/7/6, wheel, girl cut', pirate],
  [202, ["Pirate Girls' Suit", 'لباس دخترانهٔ دزد دریایی'], '', girlsCut(pirate), ["The girls' cut of the Pirate suit, ready to board.", 'برش دخترانهٔ لباس دزد دریایی، آمادهٔ یورش.']],
  [203, 'Astronaut Suit', '500 cash, 10 days, 8/8/8, girl cut', astronaut],
  [204, ["Astronaut Girls' Suit", 'لباس دخترانهٔ فضانورد'], '', girlsCut(astronaut), ["The girls' cut of the Astronaut suit, cleared for launch.", 'برش دخترانهٔ لباس فضانورد، آمادهٔ پرتاب.']],
  [205, 'Viking Tunic', '125 cash, 10 days, 11/7/6, wheel, girl cut', viking],
  [206, ["Viking Girls' Tunic", 'تونیک دخترانهٔ وایکینگ'], '', girlsCut(viking), ["The girls' cut of the Viking tunic, trimmed with fur.", 'برش دخترانهٔ تونیک وایکینگ، با حاشیهٔ خز.']],
  [207, 'Ice King Robe', '125 cash, 10 days, 6/7/11, wheel, girl cut', iceKing],
  [208, ['Ice Queen Robe', 'ردای ملکهٔ یخی'], '', girlsCut(iceKing), ['A frosted robe with a collar of icicles.', 'ردایی یخ‌زده با یقه‌ای از قندیل.']],
  [209, 'Young Wizard Robe', '125 cash, 10 days, 7/11/6, wheel, girl cut', wizard],
  [210, ['Young Witch Robe', 'ردای جادوگر دختر'], '', girlsCut(wizard), ['A starry robe for a first year of spells.', 'ردایی پرستاره برای نخستین سال جادو.']],
  [211, 'Blaze Jersey', '125 cash, 10 days, 11/7/6, wheel, girl cut', blaze],
  [212, ["Blaze Girls' Jersey", 'پیراهن دخترانهٔ بلیز'], '', girlsCut(blaze), ["The girls' cut of the Blaze jersey, just as hot.", 'برش دخترانهٔ پیراهن بلیز، به همان داغی.']],
  [213, 'Host Jersey', '125 cash, 10 days, 8/8/8, wheel, girl cut', host],
  [214, ["Host Girls' Jersey", 'پیراهن دخترانهٔ میزبان'], '', girlsCut(host), ["The girls' cut of the Host jersey.", 'برش دخترانهٔ پیراهن میزبان.']],
  [901, ['North Pole Coat', 'کت قطب شمال'], '', { colours: palettes.northPole, paint: 'knit+ trim:3 legs:3', wear: 'sleeves:print furCollar:2 cuffs:2 coatTails:1,2 belt:3,gold' }],
  [911, ['Nowruz Vest', 'جلیقهٔ نوروز'], '', { colours: palettes.nowruz, paint: 'plain posy:3,1 vest:1,gold sleeves:2 legs:navy', wear: 'sleeves:2 sash:3 baggyTrousers:navy' }],
  [921, ['Surf Suit', 'لباس موج‌سواری'], '', { colours: palettes.surf, paint: 'waves+:white,2 sun:2 trim:3 shorts:3 piping:2', wear: 'ruff:3,2' }],
  [931, ['Harvest Overalls', 'لباس خرمن'], '', { colours: palettes.harvest, paint: 'tartan+:2,3 overalls:#3f6fb5,3 legs:#3f6fb5', wear: 'sleeves:print kerchief:3 trousers:#3f6fb5 legCuffs:3' }],
];
