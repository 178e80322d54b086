// Written by `npm run items` from the rows in art/items/.
export const outfitCatalogueText: string = `\
{"id":"outfit-001","name":"Host Kit","parts":[["hair-143"],["kit-213"],["glove-097"],["boot-117"],["ball-030"]],"v1":"hair143;cloth213;glove97;boot117;ball30"}.\
{"id":"outfit-002","name":"Blaze Kit","parts":[["hair-144"],["kit-211"],["glove-010"],["boot-116"],["ball-073"]],"set":"champion","home":{"stadium":"champion"},"v1":"hair144;cloth211;glove10;boot116;ball73"}.\
{"id":"outfit-003","name":"Young Wizard Kit","parts":[["hair-142"],["kit-209"],["glove-084"],["boot-101"],["ball-077"],["glasses-001"],["face-001"]],"set":"magic","home":{"model":"magic"},"v1":"hair142;cloth209;glove84;boot101;ball77;eye101;facemisc01"}.\
{"id":"outfit-004","name":"Ice King Kit","parts":[["hair-141"],["kit-207"],["glove-083"],["boot-115"],["ball-078"]],"set":"firn","home":{"model":"firn"},"v1":"hair141;cloth207;glove83;boot115;ball78"}.\
{"id":"outfit-005","name":"Viking Kit","parts":[["hair-140"],["kit-205"],["glove-082"],["boot-102"],["ball-047"],["beard-001","@girl"]],"set":"firn","home":{"model":"firn"},"v1":"hair140;cloth205;glove82;boot102;ball47;beard01"}.\
{"id":"outfit-006","name":"Astronaut Kit","parts":[["hair-135"],["kit-203"],["glove-081"],["boot-114"],["ball-076"]],"set":"moon","home":{"model":"moon"},"v1":"hair135;cloth203;glove81;boot114;ball76"}.\
{"id":"outfit-007","name":"Amber Town Kit","parts":[["kit-215"],["kit-216"],["kit-217"],["glove-093"]],"v1":"cloth215;cloth216;cloth217;glove93"}.\
{"id":"outfit-008","name":"Anchor SC Kit","parts":[["kit-218"],["kit-219"],["kit-220"],["glove-094"]],"v1":"cloth218;cloth219;cloth220;glove94"}.\
{"id":"outfit-009","name":"Arrow City Kit","parts":[["kit-221"],["kit-222"],["kit-223"],["glove-095"]],"v1":"cloth221;cloth222;cloth223;glove95"}.\
{"id":"outfit-010","name":"Badger Vale Kit","parts":[["kit-224"],["kit-225"],["kit-226"],["glove-096"]],"v1":"cloth224;cloth225;cloth226;glove96"}.\
{"id":"outfit-011","name":"Bell Rovers Kit","parts":[["kit-227"],["kit-228"],["kit-229"],["glove-121"]],"v1":"cloth227;cloth228;cloth229;glove121"}.\
{"id":"outfit-012","name":"Bridge End Kit","parts":[["kit-230"],["kit-231"],["kit-232"],["glove-122"]],"v1":"cloth230;cloth231;cloth232;glove122"}.\
{"id":"outfit-013","name":"Comet FC Kit","parts":[["kit-233"],["kit-234"],["glove-123"]],"dropped":["cloth1308"],"v1":"cloth233;cloth234;cloth1308;glove123"}.\
{"id":"outfit-014","name":"Copper Hill Kit","parts":[["kit-235"],["kit-236"],["kit-237"],["glove-124"]],"v1":"cloth235;cloth236;cloth237;glove124"}.\
{"id":"outfit-015","name":"Coral Bay Kit","parts":[["kit-238"],["kit-239"],["glove-125"]],"dropped":["cloth1309"],"v1":"cloth238;cloth239;cloth1309;glove125"}.\
{"id":"outfit-016","name":"Crown Park Kit","parts":[["kit-240"],["kit-241"],["kit-242"],["glove-126"]],"v1":"cloth240;cloth241;cloth242;glove126"}.\
{"id":"outfit-017","name":"Dolphin SC Kit","parts":[["kit-243"],["kit-244"],["kit-245"],["glove-127"]],"v1":"cloth243;cloth244;cloth245;glove127"}.\
{"id":"outfit-018","name":"Dragon Gate Kit","parts":[["kit-246"],["kit-247"],["glove-128"]],"dropped":["cloth1310"],"v1":"cloth246;cloth247;cloth1310;glove128"}.\
{"id":"outfit-019","name":"Echo Valley Kit","parts":[["kit-248"],["kit-249"],["glove-129"]],"dropped":["cloth1311"],"v1":"cloth248;cloth249;cloth1311;glove129"}.\
{"id":"outfit-020","name":"Castle Moor Kit","parts":[["kit-346"],["kit-347"],["kit-361"],["glove-122"]],"v1":"cloth346;cloth347;cloth361;glove122"}.\
{"id":"outfit-021","name":"Falcon Ridge Kit","parts":[["kit-250"],["kit-251"],["kit-252"],["glove-130"]],"v1":"cloth250;cloth251;cloth252;glove130"}.\
{"id":"outfit-022","name":"Fern Athletic Kit","parts":[["kit-253"],["kit-254"],["glove-131"]],"dropped":["cloth1312"],"v1":"cloth253;cloth254;cloth1312;glove131"}.\
{"id":"outfit-023","name":"Flame United Kit","parts":[["kit-255"],["kit-256"],["glove-132"]],"dropped":["cloth1313"],"v1":"cloth255;cloth256;cloth1313;glove132"}.\
{"id":"outfit-024","name":"Fox Hollow Kit","parts":[["kit-257"],["kit-258"],["glove-133"]],"dropped":["cloth1315"],"v1":"cloth257;cloth258;cloth1315;glove133"}.\
{"id":"outfit-025","name":"Gale Port Kit","parts":[["kit-259"],["kit-260"],["glove-134"]],"dropped":["cloth1316"],"v1":"cloth259;cloth260;cloth1316;glove134"}.\
{"id":"outfit-026","name":"Granite FC Kit","parts":[["kit-261"],["kit-262"],["glove-135"]],"dropped":["cloth1314"],"v1":"cloth261;cloth262;cloth1314;glove135"}.\
{"id":"outfit-027","name":"Hornet Lane Kit","parts":[["kit-263"],["kit-264"],["glove-136"]],"dropped":["cloth1317"],"v1":"cloth263;cloth264;cloth1317;glove136"}.\
{"id":"outfit-028","name":"Ivy Wanderers Kit","parts":[["kit-265"],["kit-266"],["kit-267"],["glove-137"]],"v1":"cloth265;cloth266;cloth267;glove137"}.\
{"id":"outfit-029","name":"Jade Rovers Kit","parts":[["kit-268"],["kit-269"],["kit-270"],["glove-138"]],"v1":"cloth268;cloth269;cloth270;glove138"}.\
{"id":"outfit-030","name":"Kingfisher FC Kit","parts":[["kit-271"],["kit-272"],["kit-273"],["glove-139"]],"v1":"cloth271;cloth272;cloth273;glove139"}.\
{"id":"outfit-031","name":"Lantern Quay Kit","parts":[["kit-274"],["kit-275"],["kit-276"],["glove-140"]],"v1":"cloth274;cloth275;cloth276;glove140"}.\
{"id":"outfit-032","name":"Lynx Forest Kit","parts":[["kit-277"],["kit-278"],["kit-279"],["glove-141"]],"v1":"cloth277;cloth278;cloth279;glove141"}.\
{"id":"outfit-033","name":"Maple Town Kit","parts":[["kit-280"],["kit-281"],["kit-282"],["glove-142"]],"v1":"cloth280;cloth281;cloth282;glove142"}.\
{"id":"outfit-034","name":"Meridian SC Kit","parts":[["kit-283"],["kit-284"],["kit-285"],["glove-143"]],"v1":"cloth283;cloth284;cloth285;glove143"}.\
{"id":"outfit-035","name":"Northlight Kit","parts":[["kit-286"],["kit-287"],["kit-288"],["glove-144"]],"v1":"cloth286;cloth287;cloth288;glove144"}.\
{"id":"outfit-036","name":"Oakfield Kit","parts":[["kit-289"],["kit-290"],["kit-318"],["glove-145"]],"v1":"cloth289;cloth290;cloth318;glove145"}.\
{"id":"outfit-037","name":"Orion City Kit","parts":[["kit-319"],["kit-320"],["kit-321"],["glove-146"]],"v1":"cloth319;cloth320;cloth321;glove146"}.\
{"id":"outfit-038","name":"Panther Creek Kit","parts":[["kit-322"],["kit-323"],["kit-324"],["glove-147"]],"v1":"cloth322;cloth323;cloth324;glove147"}.\
{"id":"outfit-039","name":"Quarry Boys Kit","parts":[["kit-325"],["kit-326"],["kit-327"],["glove-148"]],"v1":"cloth325;cloth326;cloth327;glove148"}.\
{"id":"outfit-040","name":"Raven Tower Kit","parts":[["kit-328"],["kit-329"],["kit-330"],["glove-149"]],"v1":"cloth328;cloth329;cloth330;glove149"}.\
{"id":"outfit-041","name":"Salt Harbour Kit","parts":[["kit-331"],["kit-332"],["kit-333"],["glove-150"]],"v1":"cloth331;cloth332;cloth333;glove150"}.\
{"id":"outfit-042","name":"Summit FC Kit","parts":[["kit-334"],["kit-335"],["kit-336"],["glove-151"]],"v1":"cloth334;cloth335;cloth336;glove151"}.\
{"id":"outfit-043","name":"Tiger Coast Kit","parts":[["kit-337"],["kit-338"],["kit-339"],["glove-152"]],"v1":"cloth337;cloth338;cloth339;glove152"}.\
{"id":"outfit-044","name":"Violet Star Kit","parts":[["kit-340"],["kit-341"],["kit-342"],["glove-153"]],"v1":"cloth340;cloth341;cloth342;glove153"}.\
{"id":"outfit-045","name":"Willow Green Kit","parts":[["kit-343"],["kit-344"],["kit-345"],["glove-154"]],"v1":"cloth343;cloth344;cloth345;glove154"}.\
{"id":"outfit-046","name":"Battle Armor Kit","parts":[["hair-132"],["kit-198"],["glove-078"],["boot-112"]],"set":"wasteland","home":{"model":"scrapyard"},"v1":"hair132;cloth198;glove78;boot112"}.\
{"id":"outfit-047","name":"Phoenix Kit","parts":[["hair-133"],["kit-199"],["glove-079"],["boot-073"],["ball-074"]],"v1":"hair133;cloth199;glove79;boot73;ball74"}.\
{"id":"outfit-048","name":"Pirate Kit","parts":[["hair-134"],["kit-201"],["glove-080"],["boot-103"],["ball-075"],["accessory-001"]],"set":"pirate","home":{"model":"pirate"},"v1":"hair134;cloth201;glove80;boot103;ball75;acc01"}.\
{"id":"outfit-049","name":"Super Fan Kit","parts":[["hair-087"],["kit-065"],["glove-011"]],"set":"worldcup","home":{"model":"bigfinal"},"v1":"hair87;cloth65;glove11"}.\
{"id":"outfit-050","name":"Referee Kit","parts":[["hair-088"],["kit-066"],["glove-012"]],"set":"worldcup","home":{"model":"bigfinal"},"v1":"hair88;cloth66;glove12"}.\
{"id":"outfit-051","name":"Lion Mascot Kit","parts":[["hair-089"],["kit-073"],["glove-019"],["boot-038"]],"set":"worldcup","home":{"model":"bigfinal"},"v1":"hair89;cloth73;glove19;boot38"}.\
{"id":"outfit-052","name":"Clown Kit","parts":[["hair-090"],["kit-077"],["glove-020"],["boot-040"],["ball-058"],["face-002"]],"v1":"hair90;cloth77;glove20;boot40;ball58;facemisc02"}.\
{"id":"outfit-053","name":"Ninja Kit","parts":[["hair-091"],["kit-098"],["glove-016"],["boot-009"]],"set":"shrine","home":{"model":"shrine"},"v1":"hair91;cloth98;glove16;boot09"}.\
{"id":"outfit-054","name":"Chef Kit","parts":[["hair-094"],["kit-099"],["glove-021"]],"v1":"hair94;cloth99;glove21"}.\
{"id":"outfit-055","name":"Cowboy Kit","parts":[["hair-096"],["kit-100"],["glove-015"],["boot-039"]],"v1":"hair96;cloth100;glove15;boot39"}.\
{"id":"outfit-056","name":"Knight Kit","parts":[["hair-099"],["kit-113"],["glove-022"],["boot-041"]],"set":"tournament","home":{"mode":"cup"},"v1":"hair99;cloth113;glove22;boot41"}.\
{"id":"outfit-057","name":"Cupcake Kit","parts":[["hair-100"],["kit-114"],["glove-024"],["boot-010"],["ball-060"]],"set":"candy","home":{"model":"candy"},"v1":"hair100;cloth114;glove24;boot10;ball60"}.\
{"id":"outfit-058","name":"Golden Glory Kit","parts":[["kit-115"],["glove-013"]],"v1":"cloth115;glove13"}.\
{"id":"outfit-059","name":"Racer Kit","parts":[["hair-103"],["kit-117"],["glove-014"],["boot-008"],["ball-031"]],"v1":"hair103;cloth117;glove14;boot08;ball31"}.\
{"id":"outfit-060","name":"Vampire Kit","parts":[["hair-083"],["kit-133"],["glove-029"],["boot-033"],["mouth-031"]],"set":"hallows","home":{"model":"halloween"},"dropped":["skin05"],"v1":"hair83;cloth133;glove29;boot33;mouth31;skin05"}.\
{"id":"outfit-061","name":"Skeleton Kit","parts":[["hair-084"],["kit-134"],["glove-030"],["boot-034"],["ball-044"]],"set":"hallows","home":{"model":"halloween"},"v1":"hair84;cloth134;glove30;boot34;ball44"}.\
{"id":"outfit-062","name":"Snowman Kit","parts":[["hair-085"],["kit-135"],["glove-031"],["boot-035"]],"set":"xmas","home":{"model":"christmas"},"v1":"hair85;cloth135;glove31;boot35"}.\
{"id":"outfit-063","name":"Sheep Kit","parts":[["hair-086"],["kit-136"],["glove-032"],["boot-036"],["ball-045"]],"set":"park","home":{"stadium":"park"},"v1":"hair86;cloth136;glove32;boot36;ball45"}.\
{"id":"outfit-064","name":"Genie Kit","parts":[["hair-104"],["kit-137"],["glove-033"],["boot-042"],["ball-046"]],"set":"pharaoh","home":{"model":"pharaoh"},"dropped":["skin06"],"v1":"hair104;cloth137;glove33;boot42;ball46;skin06"}.\
{"id":"outfit-065","name":"Pharaoh Kit","parts":[["hair-105"],["kit-138"],["glove-035"],["boot-044"],["ball-114"]],"set":"pharaoh","home":{"model":"pharaoh"},"v1":"hair105;cloth138;glove35;boot44;ball114"}.\
{"id":"outfit-066","name":"Dino Kit","parts":[["hair-106"],["kit-139"],["glove-036"],["boot-046"],["ball-054"]],"set":"jurassic","home":{"model":"jurassic"},"v1":"hair106;cloth139;glove36;boot46;ball54"}.\
{"id":"outfit-067","name":"Caveman Kit","parts":[["hair-092"],["kit-140"],["glove-037"],["boot-048"]],"set":"jurassic","home":{"model":"jurassic"},"v1":"hair92;cloth140;glove37;boot48"}.\
{"id":"outfit-068","name":"Cupid Kit","parts":[["hair-093"],["kit-141"],["glove-038"],["boot-037"],["ball-050"]],"v1":"hair93;cloth141;glove38;boot37;ball50"}.\
{"id":"outfit-069","name":"Santa Claus Kit","parts":[["hair-107"],["kit-142"],["glove-039"],["boot-043"],["ball-048"]],"set":"xmas","home":{"model":"christmas"},"v1":"hair107;cloth142;glove39;boot43;ball48"}.\
{"id":"outfit-070","name":"Elf Kit","parts":[["hair-108"],["kit-143"],["glove-040"],["boot-054"]],"set":"xmas","home":{"model":"christmas"},"v1":"hair108;cloth143;glove40;boot54"}.\
{"id":"outfit-071","name":"Samurai Kit","parts":[["hair-109"],["kit-146"],["glove-047"],["boot-055"]],"set":"samurai","home":{"model":"samurai"},"v1":"hair109;cloth146;glove47;boot55"}.\
{"id":"outfit-072","name":"Chemical Soldier Kit","parts":[["hair-110"],["kit-148"],["glove-048"],["boot-113"]],"set":"wasteland","home":{"model":"scrapyard"},"v1":"hair110;cloth148;glove48;boot113"}.\
{"id":"outfit-073","name":"Robot Kit","parts":[["hair-112"],["kit-151"],["glove-049"],["boot-056"],["ball-055"]],"set":"machinery","home":{"model":"machinery"},"dropped":["skin08"],"v1":"hair112;cloth151;glove49;boot56;ball55;skin08"}.\
{"id":"outfit-074","name":"Scientist Kit","parts":[["hair-113"],["kit-152"],["glove-034"],["boot-011"],["ball-057"]],"set":"laboratory","home":{"model":"laboratory"},"v1":"hair113;cloth152;glove34;boot11;ball57"}.\
{"id":"outfit-075","name":"Snow Suit Kit","parts":[["hair-101"],["kit-153"],["glove-045"],["boot-051"],["ball-052"]],"set":"firn","home":{"model":"firn"},"v1":"hair101;cloth153;glove45;boot51;ball52"}.\
{"id":"outfit-076","name":"Spring Festival Kit","parts":[["hair-102"],["kit-154"],["glove-046"],["boot-052"],["ball-053"],["face-025"]],"set":"spring","home":{"model":"spring"},"v1":"hair102;cloth154;glove46;boot52;ball53;facemisc25"}.\
{"id":"outfit-077","name":"Panda Kit","parts":[["hair-114"],["kit-155"],["glove-050"],["boot-057"],["ball-059"]],"set":"spring","home":{"model":"spring"},"v1":"hair114;cloth155;glove50;boot57;ball59"}.\
{"id":"outfit-078","name":"God of Wealth Kit","parts":[["hair-115"],["kit-156"],["glove-051"],["boot-058"]],"set":"spring","home":{"model":"spring"},"v1":"hair115;cloth156;glove51;boot58"}.\
{"id":"outfit-079","name":"Lion Dance Kit","parts":[["hair-116"],["kit-157"],["glove-052"],["boot-059"]],"set":"spring","home":{"model":"spring"},"v1":"hair116;cloth157;glove52;boot59"}.\
{"id":"outfit-080","name":"Monkey King Kit","parts":[["hair-117"],["kit-158"],["glove-053"],["boot-060"]],"set":"shrine","home":{"model":"shrine"},"v1":"hair117;cloth158;glove53;boot60"}.\
{"id":"outfit-081","name":"Pink Rabbit Kit","parts":[["hair-118"],["kit-159"],["glove-054"],["boot-062"]],"set":"spring","home":{"model":"spring"},"v1":"hair118;cloth159;glove54;boot62"}.\
{"id":"outfit-082","name":"Gladiator Kit","parts":[["hair-119"],["kit-160"],["glove-056"],["boot-063"]],"set":"olympic","v1":"hair119;cloth160;glove56;boot63"}.\
{"id":"outfit-083","name":"Bumblebee Kit","parts":[["hair-120"],["kit-161"],["glove-057"],["boot-012"]],"set":"spring","home":{"model":"spring"},"v1":"hair120;cloth161;glove57;boot12"}.\
{"id":"outfit-084","name":"King Kit","parts":[["hair-121"],["kit-162"],["glove-058"],["boot-064"]],"set":"russia","home":{"model":"fairytale"},"v1":"hair121;cloth162;glove58;boot64"}.\
{"id":"outfit-085","name":"Nesting Doll Kit","parts":[["hair-122"],["kit-164"],["glove-059"],["boot-065"]],"set":"russia","home":{"model":"fairytale"},"v1":"hair122;cloth164;glove59;boot65"}.\
{"id":"outfit-086","name":"Plague Doctor Kit","parts":[["hair-123"],["kit-165"],["glove-060"],["boot-066"]],"set":"hallows","home":{"model":"halloween"},"v1":"hair123;cloth165;glove60;boot66"}.\
{"id":"outfit-087","name":"Peking Opera Kit","parts":[["hair-126"],["kit-166"],["glove-061"],["boot-067"],["face-003"]],"set":"enamel","home":{"model":"enamel"},"v1":"hair126;cloth166;glove61;boot67;facemisc03"}.\
{"id":"outfit-088","name":"Jack-o-Lantern Kit","parts":[["hair-127"],["kit-167"],["glove-062"],["boot-068"],["ball-056"]],"set":"hallows","home":{"model":"halloween"},"v1":"hair127;cloth167;glove62;boot68;ball56"}.\
{"id":"outfit-089","name":"Gingerbread Kit","parts":[["hair-128"],["kit-168"],["glove-063"],["boot-069"]],"set":"xmas","home":{"model":"christmas"},"v1":"hair128;cloth168;glove63;boot69"}.\
{"id":"outfit-090","name":"Reindeer Kit","parts":[["hair-129"],["kit-169"],["glove-064"],["boot-070"]],"set":"xmas","home":{"model":"christmas"},"v1":"hair129;cloth169;glove64;boot70"}.\
{"id":"outfit-091","name":"Nutcracker Kit","parts":[["hair-130"],["kit-170"],["glove-023"],["boot-053"]],"set":"xmas","home":{"model":"christmas"},"v1":"hair130;cloth170;glove23;boot53"}.\
{"id":"outfit-092","name":"Punk Pig Kit","parts":[["hair-131"],["kit-171"],["glove-065"],["boot-013"]],"v1":"hair131;cloth171;glove65;boot13"}.\
{"id":"outfit-093","name":"Fawn Kit","parts":[["hair-136"],["kit-172"],["glove-066"],["boot-071"]],"set":"fawn","v1":"hair136;cloth172;glove66;boot71"}.\
{"id":"outfit-094","name":"Shark Kit","parts":[["hair-137"],["kit-173"],["glove-067"],["boot-072"],["ball-049"]],"v1":"hair137;cloth173;glove67;boot72;ball49"}.\
{"id":"outfit-095","name":"China Doll Kit","parts":[["hair-138"],["kit-174"],["glove-042"],["boot-014"]],"set":"enamel","home":{"model":"enamel"},"v1":"hair138;cloth174;glove42;boot14"}.\
{"id":"outfit-096","name":"Laurel Kit","parts":[["hair-139"],["kit-175"],["glove-017"],["boot-045"]],"set":"olympic","v1":"hair139;cloth175;glove17;boot45"}.\
{"id":"outfit-097","name":"Samba Kit","parts":[["hair-145"],["kit-045"],["glove-025"],["boot-015"]],"v1":"hair145;cloth45;glove25;boot15"}.\
{"id":"outfit-098","name":"Iran 1998 Kit","parts":[["hair-146"],["kit-046"],["glove-027"],["boot-016"]],"set":"worldcup","home":{"model":"bigfinal"},"v1":"hair146;cloth46;glove27;boot16"}.\
{"id":"outfit-099","name":"Argentina 1986 Kit","parts":[["hair-060"],["kit-047"],["glove-028"],["boot-017"]],"set":"worldcup","home":{"model":"bigfinal"},"v1":"hair60;cloth47;glove28;boot17"}.\
{"id":"outfit-100","name":"Nations Cup 2026 Kit","parts":[["hair-061"],["kit-048"],["glove-026"],["boot-018"],["ball-033"]],"set":"worldcup","home":{"model":"bigfinal"},"v1":"hair61;cloth48;glove26;boot18;ball33"}`;
