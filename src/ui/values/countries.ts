/** Every nation that a player can play for, by continent. `xe`, `xs`, `xw`, `xi` are the four home nations. */
const nations = {
  africa:
    'ao bf bi bj bw cd cf cg ci cm cv dj dz eg er et ga gh gm gn gq gw ke km lr ls ly ma mg ml mr mu mw mz na ne ng rw sc sd sl sn so ss st sz td tg tn tz ug za zm zw',
  asia: 'ae af am az bd bh bn bt cn hk id il in iq ir jo jp kg kh kp kr kw kz la lb lk mm mn mo mv my np om ph pk ps qa sa sg sy th tj tl tm tw uz vn ye',
  europe:
    'ad al at ba be bg by ch cy cz de dk ee es fi fo fr ge gi gr hr hu ie is it li lt lu lv mc md me mk mt nl no pl pt ro rs ru se si sk sm tr ua xe xi xk xs xw',
  northAmerica:
    'ag ai aw bb bm bs bz ca cr cu cw dm do gd gt hn ht jm kn ky lc ms mx ni pa pr sv tc tt us vc vg vi',
  southAmerica: 'ar bo br cl co ec gy pe py sr uy ve',
  oceania: 'as au ck fj fm gu ki mh nc nr nz pf pg pw sb to tv vu ws',
};

export type Continent = keyof typeof nations;

export const continents = Object.keys(nations) as Continent[];

export const codesOf = (continent: Continent): string[] => nations[continent].split(' ');

/** All nation codes, in the order in which their flags stand on the sheet. */
export const COUNTRY_CODES: readonly string[] = continents.flatMap(codesOf).sort();

export const continentOf = (code: string): Continent | null =>
  continents.find(continent => codesOf(continent).includes(code.toLowerCase())) ?? null;
