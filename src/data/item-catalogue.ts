// Written by `npm run items` from the rows in art/items/.
export const itemCatalogueText: string = `\
{"id":"ball-001","name":"Match Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball01","shop":{"currency":null,"price":0,"days":null,"level":1,"hidden":false}}.\
{"id":"ball-002","name":"Park Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball02","shop":{"currency":"gold","price":100,"days":null,"level":10,"hidden":false},"stats":{"attack":3,"curve":2,"defence":2}}.\
{"id":"ball-003","name":"Leather Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball03","shop":{"currency":"gold","price":400,"days":null,"level":20,"hidden":false},"stats":{"attack":4,"curve":4,"defence":3}}.\
{"id":"ball-004","name":"Striker","category":"ball","inGame":true,"source":"vantolo","v1":"ball04","shop":{"currency":"gold","price":1200,"days":null,"level":30,"hidden":false},"stats":{"attack":5,"curve":5,"defence":5}}.\
{"id":"ball-005","name":"Tangerine","category":"ball","inGame":true,"source":"vantolo","v1":"ball05","shop":{"currency":"gold","price":200,"days":null,"level":4,"hidden":false},"stats":{"attack":2,"curve":2,"defence":1}}.\
{"id":"ball-006","name":"Captain","category":"ball","inGame":true,"source":"vantolo","v1":"ball06","shop":{"currency":"gold","price":3800,"days":null,"level":36,"hidden":false},"stats":{"attack":7,"curve":7,"defence":6}}.\
{"id":"ball-007","name":"Swoop","category":"ball","inGame":true,"brand":true,"source":"vantolo","v1":"ball07","shop":{"currency":"gold","price":35,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":4,"curve":2,"defence":2}}.\
{"id":"ball-008","name":"Vortex","category":"ball","inGame":true,"brand":true,"source":"vantolo","v1":"ball08","shop":{"currency":"gold","price":55,"days":10,"level":3,"hidden":false},"wheel":true,"stats":{"attack":6,"curve":2,"defence":2}}.\
{"id":"ball-009","name":"Triad","category":"ball","inGame":true,"brand":true,"source":"vantolo","v1":"ball09","shop":{"currency":"gold","price":75,"days":10,"level":5,"hidden":false},"wheel":true,"stats":{"attack":3,"curve":6,"defence":3}}.\
{"id":"ball-010","name":"Winter Ball","category":"ball","inGame":true,"brand":true,"source":"vantolo","v1":"ball10","shop":{"currency":"gold","price":95,"days":10,"level":7,"hidden":false},"wheel":true,"stats":{"attack":3,"curve":3,"defence":8}}.\
{"id":"ball-011","name":"Pulse","category":"ball","inGame":true,"brand":true,"source":"vantolo","v1":"ball11","shop":{"currency":"gold","price":115,"days":10,"level":9,"hidden":false},"wheel":true,"stats":{"attack":6,"curve":5,"defence":5}}.\
{"id":"ball-012","name":"Propeller","category":"ball","inGame":true,"brand":true,"source":"vantolo","v1":"ball12","shop":{"currency":"gold","price":135,"days":10,"level":11,"hidden":false},"wheel":true,"stats":{"attack":10,"curve":4,"defence":4}}.\
{"id":"ball-013","name":"Club Ball","category":"ball","inGame":true,"brand":true,"source":"vantolo","v1":"ball13","shop":{"currency":"cash","price":15,"days":30,"level":1,"hidden":false},"wheel":true,"stats":{"attack":4,"curve":7,"defence":4}}.\
{"id":"ball-014","name":"Meteor","category":"ball","inGame":true,"brand":true,"source":"vantolo","v1":"ball14","shop":{"currency":"cash","price":22,"days":30,"level":3,"hidden":false},"wheel":true,"stats":{"attack":4,"curve":4,"defence":8}}.\
{"id":"ball-015","name":"Mosaic","category":"ball","inGame":true,"brand":true,"source":"vantolo","v1":"ball15","shop":{"currency":"cash","price":29,"days":30,"level":5,"hidden":false},"wheel":true,"stats":{"attack":7,"curve":5,"defence":5}}.\
{"id":"ball-016","name":"Cyclone","category":"ball","inGame":true,"brand":true,"source":"vantolo","v1":"ball16","shop":{"currency":"cash","price":36,"days":30,"level":7,"hidden":false},"wheel":true,"stats":{"attack":10,"curve":4,"defence":4}}.\
{"id":"ball-017","name":"Starlight","category":"ball","inGame":true,"brand":true,"source":"vantolo","v1":"ball17","shop":{"currency":"cash","price":43,"days":30,"level":9,"hidden":false},"wheel":true,"stats":{"attack":5,"curve":9,"defence":5}}.\
{"id":"ball-018","name":"Carbon X","category":"ball","inGame":true,"brand":true,"source":"vantolo","v1":"ball18","shop":{"currency":"cash","price":50,"days":30,"level":11,"hidden":false},"wheel":true,"stats":{"attack":5,"curve":5,"defence":10}}.\
{"id":"ball-019","name":"Ribbon","category":"ball","inGame":true,"brand":true,"source":"vantolo","v1":"ball19","shop":{"currency":"cash","price":57,"days":30,"level":13,"hidden":false},"wheel":true,"stats":{"attack":7,"curve":7,"defence":7}}.\
{"id":"ball-020","name":"Prism","category":"ball","inGame":true,"source":"vantolo","v1":"ball20","shop":{"currency":"cash","price":64,"days":30,"level":15,"hidden":false},"wheel":true,"stats":{"attack":10,"curve":6,"defence":6}}.\
{"id":"ball-021","name":"Tidal Wave","category":"ball","inGame":true,"source":"vantolo","v1":"ball21","shop":{"currency":"cash","price":71,"days":30,"level":17,"hidden":false},"wheel":true,"stats":{"attack":6,"curve":11,"defence":6}}.\
{"id":"ball-022","name":"Night Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball22","shop":{"currency":"cash","price":78,"days":30,"level":19,"hidden":false},"wheel":true,"stats":{"attack":6,"curve":6,"defence":12}}.\
{"id":"ball-023","name":"Gold Cup","category":"ball","inGame":true,"source":"vantolo","v1":"ball23","shop":{"currency":"cash","price":85,"days":30,"level":21,"hidden":false},"wheel":true,"stats":{"attack":9,"curve":8,"defence":8}}.\
{"id":"ball-024","name":"Zenith","category":"ball","inGame":true,"source":"vantolo","v1":"ball24","shop":{"currency":"cash","price":92,"days":30,"level":23,"hidden":false},"wheel":true,"stats":{"attack":12,"curve":7,"defence":7}}.\
{"id":"ball-025","name":"Cherry Ball","category":"ball","inGame":true,"brand":true,"source":"vantolo","v1":"ball25"}.\
{"id":"ball-026","name":"Ocean Ball","category":"ball","inGame":true,"brand":true,"source":"vantolo","v1":"ball26"}.\
{"id":"ball-027","name":"Lemon Ball","category":"ball","inGame":true,"brand":true,"source":"vantolo","v1":"ball27"}.\
{"id":"ball-028","name":"Mint Ball","category":"ball","inGame":true,"brand":true,"source":"vantolo","v1":"ball28"}.\
{"id":"ball-029","name":"Charcoal Ball","category":"ball","inGame":true,"brand":true,"source":"vantolo","v1":"ball29"}.\
{"id":"ball-030","name":"Host Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball30","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":true},"stats":{"attack":12,"curve":10,"defence":10}}.\
{"id":"ball-031","name":"Tyre Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball31","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":16,"curve":8,"defence":8}}.\
{"id":"ball-032","name":"Heart Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball32","shop":{"currency":"cash","price":5,"days":10,"level":1,"hidden":false,"body":"girl"},"wheel":true,"stats":{"attack":4,"curve":5,"defence":4}}.\
{"id":"ball-033","name":"Final Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball33","shop":{"currency":"cash","price":25,"days":20,"level":1,"hidden":false},"wheel":true,"stats":{"attack":8,"curve":8,"defence":7}}.\
{"id":"ball-034","name":"Laser Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball34","shop":{"currency":"cash","price":30,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":10,"curve":8,"defence":7}}.\
{"id":"ball-035","name":"Chick Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball35","shop":{"currency":"cash","price":180,"days":30,"level":1,"hidden":false},"wheel":true,"stats":{"attack":12,"curve":12,"defence":12}}.\
{"id":"ball-036","name":"Gridiron","category":"ball","inGame":true,"source":"vantolo","v1":"ball36","shop":{"currency":"cash","price":20,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":9,"curve":5,"defence":7}}.\
{"id":"ball-037","name":"Cube Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball37","shop":{"currency":"cash","price":20,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":7,"curve":5,"defence":9}}.\
{"id":"ball-038","name":"Bunny Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball38","shop":{"currency":"cash","price":160,"days":30,"level":1,"hidden":false},"wheel":true,"stats":{"attack":8,"curve":8,"defence":16}}.\
{"id":"ball-039","name":"Love Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball39","shop":{"currency":"cash","price":150,"days":30,"level":1,"hidden":false},"wheel":true,"stats":{"attack":12,"curve":10,"defence":10}}.\
{"id":"ball-040","name":"Radar Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball40","shop":{"currency":"cash","price":35,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":9,"curve":10,"defence":9}}.\
{"id":"ball-041","name":"Owl Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball41"}.\
{"id":"ball-042","name":"Piglet Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball42","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":9,"curve":9,"defence":16}}.\
{"id":"ball-043","name":"Frog Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball43","shop":{"currency":"cash","price":90,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":14,"curve":13,"defence":13}}.\
{"id":"ball-044","name":"Skull Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball44","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":16,"curve":9,"defence":9}}.\
{"id":"ball-045","name":"Sheep Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball45","shop":{"currency":"cash","price":70,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":9,"curve":9,"defence":18}}.\
{"id":"ball-046","name":"Genie Lamp","category":"ball","inGame":true,"source":"vantolo","v1":"ball46","shop":{"currency":"cash","price":90,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":20,"curve":10,"defence":10}}.\
{"id":"ball-047","name":"Barrel Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball47","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":16,"curve":8,"defence":8}}.\
{"id":"ball-048","name":"Bauble Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball48","shop":{"currency":"cash","price":80,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":10,"curve":18,"defence":10}}.\
{"id":"ball-049","name":"Pufferfish","category":"ball","inGame":true,"source":"vantolo","v1":"ball49","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":8,"curve":8,"defence":16}}.\
{"id":"ball-050","name":"Rose Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball50","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":12,"curve":10,"defence":10}}.\
{"id":"ball-051","name":"Frost Giant Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball531"}.\
{"id":"ball-052","name":"Penguin Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball52","shop":{"currency":"cash","price":80,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":10,"curve":10,"defence":18}}.\
{"id":"ball-053","name":"Lantern Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball53","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":9,"curve":16,"defence":9}}.\
{"id":"ball-054","name":"Dino Egg","category":"ball","inGame":true,"source":"vantolo","v1":"ball54","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":8,"curve":8,"defence":16}}.\
{"id":"ball-055","name":"Gear Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball55","shop":{"currency":"cash","price":90,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":20,"curve":10,"defence":10}}.\
{"id":"ball-056","name":"Jack-o-Lantern","category":"ball","inGame":true,"source":"vantolo","v1":"ball56","shop":{"currency":"cash","price":80,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":10,"curve":10,"defence":18}}.\
{"id":"ball-057","name":"Atom Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball57","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":8,"curve":16,"defence":8}}.\
{"id":"ball-058","name":"Circus Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball58","shop":{"currency":"cash","price":80,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":10,"curve":18,"defence":10}}.\
{"id":"ball-059","name":"Panda Ball","category":"ball","inGame":true,"source":"vantolo","v1":"ball59","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":9,"curve":9,"defence":16}}.\
{"id":"ball-060","name":"Lollipop Ball","category":"ball","inGame":true,"source":"tavlo-own","v1":"ball60","shop":{"currency":"cash","price":90,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":10,"curve":20,"defence":10}}.\
{"id":"ball-061","name":"Iron Shot","category":"ball","inGame":true,"source":"tavlo-own","v1":"ball61","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":8,"curve":16,"defence":8}}.\
{"id":"ball-062","name":"Practice Ball","category":"ball","inGame":false,"tier":"common","source":"tavlo-own","v1":"ball600"}.\
{"id":"ball-063","name":"Checkerboard Ball","category":"ball","inGame":false,"tier":"rare","source":"tavlo-own","v1":"ball601"}.\
{"id":"ball-064","name":"Galaxy Ball","category":"ball","inGame":false,"tier":"epic","source":"tavlo-own","v1":"ball602"}.\
{"id":"ball-065","name":"Comet Ball","category":"ball","inGame":false,"tier":"mythic","source":"tavlo-own","v1":"ball603"}.\
{"id":"ball-066","name":"Practice Ball (Lime)","category":"ball","inGame":true,"brand":true,"source":"tavlo-own","v1":"ball610"}.\
{"id":"ball-067","name":"Checkerboard Ball (Crimson)","category":"ball","inGame":true,"brand":true,"source":"tavlo-own","v1":"ball611"}.\
{"id":"ball-068","name":"Galaxy Ball (Emerald)","category":"ball","inGame":true,"brand":true,"source":"tavlo-own","v1":"ball612"}.\
{"id":"ball-069","name":"Practice Ball (Fade)","category":"ball","inGame":true,"brand":true,"source":"tavlo-own","v1":"ball620"}.\
{"id":"ball-070","name":"Checkerboard Ball (Fade)","category":"ball","inGame":true,"brand":true,"source":"tavlo-own","v1":"ball621"}.\
{"id":"ball-071","name":"Galaxy Ball (Fade)","category":"ball","inGame":true,"source":"tavlo-own","v1":"ball622"}.\
{"id":"ball-072","name":"Comet Ball (Fade)","category":"ball","inGame":true,"source":"tavlo-own","v1":"ball623"}.\
{"id":"ball-073","name":"Blaze Ball","category":"ball","inGame":true,"source":"tavlo-own","v1":"ball73","shop":{"currency":"cash","price":90,"days":10,"level":1,"hidden":true},"stats":{"attack":20,"curve":10,"defence":10}}.\
{"id":"ball-074","name":"Phoenix Ball","category":"ball","inGame":true,"source":"tavlo-own","v1":"ball74","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":12,"curve":11,"defence":11}}.\
{"id":"ball-075","name":"Bomb Ball","category":"ball","inGame":true,"source":"tavlo-own","v1":"ball75","shop":{"currency":"cash","price":80,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":18,"curve":10,"defence":10}}.\
{"id":"ball-076","name":"Orbit Ball","category":"ball","inGame":true,"source":"tavlo-own","v1":"ball76","shop":{"currency":"cash","price":300,"days":10,"level":1,"hidden":true},"stats":{"attack":15,"curve":15,"defence":14}}.\
{"id":"ball-077","name":"Spell Ball","category":"ball","inGame":true,"source":"tavlo-own","v1":"ball77","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":8,"curve":16,"defence":8}}.\
{"id":"ball-078","name":"Cracked Ice Ball","category":"ball","inGame":true,"source":"tavlo-own","v1":"ball78","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":true},"stats":{"attack":9,"curve":9,"defence":16}}.\
{"id":"ball-079","name":"Neon Ball","category":"ball","inGame":false,"tier":"rare","source":"tavlo-own","v1":"ball79"}.\
{"id":"ball-080","name":"Watermelon","category":"ball","inGame":false,"tier":"common","source":"tavlo-own","v1":"ball80"}.\
{"id":"ball-081","name":"Fresh Orange","category":"ball","inGame":false,"tier":"common","source":"tavlo-own","v1":"ball81"}.\
{"id":"ball-082","name":"Glazed Donut","category":"ball","inGame":false,"tier":"rare","source":"tavlo-own","v1":"ball82"}.\
{"id":"ball-083","name":"Choc Chip Ball","category":"ball","inGame":false,"tier":"rare","source":"tavlo-own","v1":"ball83"}.\
{"id":"ball-084","name":"Coconut","category":"ball","inGame":false,"tier":"common","source":"tavlo-own","v1":"ball84"}.\
{"id":"ball-085","name":"Strawberry","category":"ball","inGame":false,"tier":"rare","source":"tavlo-own","v1":"ball85"}.\
{"id":"ball-086","name":"Circuit Ball","category":"ball","inGame":false,"tier":"epic","source":"tavlo-own","v1":"ball86"}.\
{"id":"ball-087","name":"Oil Slick Ball","category":"ball","inGame":false,"tier":"epic","source":"tavlo-own","v1":"ball87"}.\
{"id":"ball-088","name":"Tennis Ball","category":"ball","inGame":false,"tier":"common","source":"tavlo-own","v1":"ball88"}.\
{"id":"ball-089","name":"Eight Ball","category":"ball","inGame":false,"tier":"rare","source":"tavlo-own","v1":"ball89"}.\
{"id":"ball-090","name":"Basketball","category":"ball","inGame":false,"tier":"common","source":"tavlo-own","v1":"ball90"}.\
{"id":"ball-091","name":"Baseball","category":"ball","inGame":false,"tier":"common","source":"tavlo-own","v1":"ball91"}.\
{"id":"ball-092","name":"Ladybird","category":"ball","inGame":false,"tier":"rare","source":"tavlo-own","v1":"ball92"}.\
{"id":"ball-093","name":"Eyeball","category":"ball","inGame":false,"tier":"epic","source":"tavlo-own","v1":"ball93"}.\
{"id":"ball-094","name":"Volleyball","category":"ball","inGame":false,"tier":"common","source":"tavlo-own","v1":"ball94"}.\
{"id":"ball-095","name":"Yarn Ball","category":"ball","inGame":false,"tier":"rare","source":"tavlo-own","v1":"ball95"}.\
{"id":"ball-096","name":"Yin Yang Ball","category":"ball","inGame":false,"tier":"rare","source":"tavlo-own","v1":"ball96"}.\
{"id":"ball-097","name":"Globe","category":"ball","inGame":false,"tier":"epic","source":"tavlo-own","v1":"ball97"}.\
{"id":"ball-098","name":"Full Moon","category":"ball","inGame":false,"tier":"epic","source":"tavlo-own","v1":"ball98"}.\
{"id":"ball-099","name":"Beach Ball","category":"ball","inGame":false,"tier":"common","source":"tavlo-own","v1":"ball99"}.\
{"id":"ball-100","name":"Bowling Ball","category":"ball","inGame":false,"tier":"rare","source":"tavlo-own","v1":"ball100"}.\
{"id":"ball-101","name":"Cricket Ball","category":"ball","inGame":false,"tier":"common","source":"tavlo-own","v1":"ball101"}.\
{"id":"ball-102","name":"Tic-Tac-Toe Ball","category":"ball","inGame":false,"tier":"common","source":"tavlo-own","v1":"ball102"}.\
{"id":"ball-103","name":"Cotton Candy Ball","category":"ball","inGame":false,"tier":"rare","source":"tavlo-own","v1":"ball103"}.\
{"id":"ball-104","name":"Hot Air Ball","category":"ball","inGame":false,"tier":"epic","source":"tavlo-own","v1":"ball104"}.\
{"id":"ball-105","name":"Lava Lamp Ball","category":"ball","inGame":false,"tier":"epic","source":"tavlo-own","v1":"ball105"}.\
{"id":"ball-106","name":"Stained Glass Ball","category":"ball","inGame":false,"tier":"epic","source":"tavlo-own","v1":"ball106"}.\
{"id":"ball-107","name":"Snow Globe","category":"ball","inGame":false,"tier":"epic","source":"tavlo-own","v1":"ball107"}.\
{"id":"ball-108","name":"Sugar Skull Ball","category":"ball","inGame":false,"tier":"epic","source":"tavlo-own","v1":"ball108"}.\
{"id":"ball-109","name":"Pomegranate","category":"ball","inGame":false,"tier":"rare","source":"tavlo-own","v1":"ball109"}.\
{"id":"ball-110","name":"Hologram Ball","category":"ball","inGame":false,"tier":"epic","source":"tavlo-own","v1":"ball110"}.\
{"id":"ball-111","name":"Burger Ball","category":"ball","inGame":false,"tier":"epic","source":"tavlo-own","v1":"ball111"}.\
{"id":"ball-112","name":"Hedgehog Ball","category":"ball","inGame":false,"tier":"epic","source":"tavlo-own","v1":"ball112"}.\
{"id":"ball-113","name":"Tile Ball","category":"ball","inGame":false,"tier":"epic","source":"tavlo-own","v1":"ball113"}.\
{"id":"ball-114","name":"Eye of Horus","category":"ball","inGame":true,"source":"tavlo-own","v1":"ball114","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":8,"curve":16,"defence":8}}.\
{"id":"ball-115","name":"Ping Pong Ball","category":"ball","inGame":false,"tier":"rare","source":"tavlo-own","v1":"ball115"}.\
{"id":"ball-116","name":"Compass Ball","category":"ball","inGame":false,"tier":"epic","source":"tavlo-own","v1":"ball116"}.\
{"id":"ball-117","name":"Geode Ball","category":"ball","inGame":false,"tier":"epic","source":"tavlo-own","v1":"ball117"}.\
{"id":"ball-118","name":"Pioneer Ball","category":"ball","inGame":false,"source":"tavlo-own","v1":"ball118"}.\
{"id":"ball-119","name":"Founder Ball","category":"ball","inGame":false,"source":"tavlo-own","v1":"ball119","shop":{"currency":"cash","price":9999,"days":30,"level":1,"hidden":true},"stats":{"attack":14,"curve":12,"defence":12}}.\
{"id":"ball-120","name":"Veteran Ball","category":"ball","inGame":false,"source":"tavlo-own","v1":"ball120","shop":{"currency":"cash","price":999,"days":30,"level":1,"hidden":true},"stats":{"attack":18,"curve":10,"defence":10}}.\
{"id":"ball-121","name":"Cactus Ball","category":"ball","inGame":true,"source":"tavlo-own","v1":"ball121","shop":{"currency":"cash","price":80,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":10,"curve":18,"defence":10}}.\
{"id":"ball-122","name":"Mine Ball","category":"ball","inGame":true,"source":"tavlo-own","v1":"ball122","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":9,"curve":9,"defence":16}}.\
{"id":"ball-123","name":"Disco Ball","category":"ball","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"ball123"}.\
{"id":"ball-124","name":"Frozen Star","category":"ball","inGame":false,"tier":"mythic","source":"tavlo-own","v1":"ball124"}.\
{"id":"ball-125","name":"Saturn","category":"ball","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"ball125"}.\
{"id":"ball-126","name":"Solar Flare","category":"ball","inGame":false,"tier":"mythic","source":"tavlo-own","v1":"ball126"}.\
{"id":"ball-127","name":"Clockwork","category":"ball","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"ball127"}.\
{"id":"ball-128","name":"Black Hole","category":"ball","inGame":false,"tier":"mythic","source":"tavlo-own","v1":"ball128"}.\
{"id":"ball-129","name":"Crystal Ball","category":"ball","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"ball129"}.\
{"id":"ball-130","name":"Golf 1/1","category":"ball","inGame":true,"source":"tavlo-own","v1":"ball130"}.\
{"id":"ball-131","name":"Dragon Egg","category":"ball","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"ball131"}.\
{"id":"ball-132","name":"Honeycomb 1/1","category":"ball","inGame":true,"source":"tavlo-own","v1":"ball132"}.\
{"id":"ball-133","name":"Crown Jewel","category":"ball","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"ball133"}.\
{"id":"ball-134","name":"Ruby 1/1","category":"ball","inGame":true,"source":"tavlo-own","v1":"ball134"}.\
{"id":"ball-135","name":"Croissant 1/1","category":"ball","inGame":true,"source":"tavlo-own","v1":"ball135"}.\
{"id":"ball-136","name":"Peony 1/1","category":"ball","inGame":true,"source":"tavlo-own","v1":"ball136"}.\
{"id":"ball-137","name":"Walnut 1/1","category":"ball","inGame":true,"source":"tavlo-own","v1":"ball137"}.\
{"id":"ball-138","name":"Mars 1/1","category":"ball","inGame":true,"source":"tavlo-own","v1":"ball138"}.\
{"id":"ball-139","name":"Chameleon 1/1","category":"ball","inGame":true,"source":"tavlo-own","v1":"ball139"}.\
{"id":"ball-140","name":"Plasma Core","category":"ball","inGame":false,"tier":"mythic","source":"tavlo-own","v1":"ball140"}.\
{"id":"ball-141","name":"Blue Diamond","category":"ball","inGame":false,"tier":"mythic","source":"tavlo-own","v1":"ball141"}.\
{"id":"glove-001","name":"Empty Hand","category":"glove","inGame":true,"source":"vantolo","v1":"glove01","shop":{"currency":null,"price":0,"days":null,"level":1,"hidden":false}}.\
{"id":"glove-002","name":"Simple Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove02","shop":{"currency":"gold","price":10,"days":null,"level":10,"hidden":false},"stats":{"attack":0,"curve":0,"defence":4}}.\
{"id":"glove-003","name":"Garden Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove03","shop":{"currency":"gold","price":200,"days":null,"level":20,"hidden":false},"stats":{"attack":0,"curve":0,"defence":7}}.\
{"id":"glove-004","name":"Winter Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove04","shop":{"currency":"gold","price":600,"days":null,"level":30,"hidden":false},"stats":{"attack":0,"curve":0,"defence":9}}.\
{"id":"glove-005","name":"Safe Hands","category":"glove","inGame":true,"source":"vantolo","v1":"glove05","shop":{"currency":"gold","price":1600,"days":30,"level":35,"hidden":false},"stats":{"attack":0,"curve":0,"defence":12}}.\
{"id":"glove-006","name":"Cobalt Claw","category":"glove","inGame":true,"source":"vantolo","v1":"glove06","shop":{"currency":"gold","price":40,"days":10,"level":2,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":8}}.\
{"id":"glove-007","name":"Lime Claw","category":"glove","inGame":true,"source":"vantolo","v1":"glove07","shop":{"currency":"gold","price":60,"days":10,"level":4,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":10}}.\
{"id":"glove-008","name":"Gecko","category":"glove","inGame":true,"source":"vantolo","v1":"glove08","shop":{"currency":"gold","price":90,"days":10,"level":7,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":12}}.\
{"id":"glove-009","name":"Number One","category":"glove","inGame":true,"brand":true,"source":"vantolo","v1":"glove09","shop":{"currency":"gold","price":30,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":6}}.\
{"id":"glove-010","name":"Blaze Claw","category":"glove","inGame":true,"source":"vantolo","v1":"glove10","shop":{"currency":"cash","price":70,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":0,"defence":22}}.\
{"id":"glove-011","name":"Fan Hands","category":"glove","inGame":true,"source":"vantolo","v1":"glove11","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":20}}.\
{"id":"glove-012","name":"Red Card","category":"glove","inGame":true,"source":"vantolo","v1":"glove12","shop":{"currency":"cash","price":70,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":23}}.\
{"id":"glove-013","name":"Glory Claw","category":"glove","inGame":true,"source":"vantolo","v1":"glove13","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":20}}.\
{"id":"glove-014","name":"Racer Grip","category":"glove","inGame":true,"source":"vantolo","v1":"glove14","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":0,"defence":19}}.\
{"id":"glove-015","name":"Rodeo Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove15","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":20}}.\
{"id":"glove-016","name":"Ninja Claw","category":"glove","inGame":true,"source":"vantolo","v1":"glove16","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":1,"defence":21}}.\
{"id":"glove-017","name":"Laurel Grip","category":"glove","inGame":true,"source":"vantolo","v1":"glove17","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":22}}.\
{"id":"glove-018","name":"Iron Wall","category":"glove","inGame":true,"brand":true,"source":"vantolo","v1":"glove18","shop":{"currency":"cash","price":25,"days":10,"level":8,"hidden":false},"stats":{"attack":0,"curve":0,"defence":17}}.\
{"id":"glove-019","name":"Lion Paws","category":"glove","inGame":true,"source":"vantolo","v1":"glove19","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":20}}.\
{"id":"glove-020","name":"Clown Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove20","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":1,"defence":19}}.\
{"id":"glove-021","name":"Dough Hands","category":"glove","inGame":true,"source":"vantolo","v1":"glove21","shop":{"currency":"cash","price":70,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":1,"defence":22}}.\
{"id":"glove-022","name":"Knight Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove22","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":1,"defence":21}}.\
{"id":"glove-023","name":"Parade Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove23","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":1,"defence":19}}.\
{"id":"glove-024","name":"Frosting Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove24","shop":{"currency":"cash","price":70,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":1,"defence":22}}.\
{"id":"glove-025","name":"Samba Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove25","shop":{"currency":"cash","price":14,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":13}}.\
{"id":"glove-026","name":"Trophy Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove26","shop":{"currency":"cash","price":20,"days":10,"level":5,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":15}}.\
{"id":"glove-027","name":"Nineties Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove27","shop":{"currency":"cash","price":16,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":13}}.\
{"id":"glove-028","name":"Eighties Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove28","shop":{"currency":"cash","price":18,"days":10,"level":3,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-029","name":"Vampire Claws","category":"glove","inGame":true,"source":"vantolo","v1":"glove29","shop":{"currency":"cash","price":70,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":1,"defence":22}}.\
{"id":"glove-030","name":"Skeleton Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove30","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":0,"defence":19}}.\
{"id":"glove-031","name":"Snowman Mittens","category":"glove","inGame":true,"source":"vantolo","v1":"glove31","shop":{"currency":"cash","price":70,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":23}}.\
{"id":"glove-032","name":"Wool Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove32","shop":{"currency":"cash","price":70,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":23}}.\
{"id":"glove-033","name":"Genie Cuffs","category":"glove","inGame":true,"source":"vantolo","v1":"glove33","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":0,"defence":21}}.\
{"id":"glove-034","name":"Rubber Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove34","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":1,"defence":19}}.\
{"id":"glove-035","name":"Pharaoh Cuffs","category":"glove","inGame":true,"source":"vantolo","v1":"glove35","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":1,"defence":19}}.\
{"id":"glove-036","name":"Dino Claws","category":"glove","inGame":true,"source":"vantolo","v1":"glove36","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":20}}.\
{"id":"glove-037","name":"Stone Fists","category":"glove","inGame":true,"source":"vantolo","v1":"glove37","shop":{"currency":"cash","price":70,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":0,"defence":22}}.\
{"id":"glove-038","name":"Cupid Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove38","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":20}}.\
{"id":"glove-039","name":"Santa Claus Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove39","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":1,"defence":20}}.\
{"id":"glove-040","name":"Elf Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove40","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":1,"defence":21}}.\
{"id":"glove-041","name":"Aviator Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove515"}.\
{"id":"glove-042","name":"Porcelain Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove42","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":1,"defence":19}}.\
{"id":"glove-043","name":"Sailor Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove517"}.\
{"id":"glove-044","name":"Musketeer Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove518"}.\
{"id":"glove-045","name":"Ski Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove45","shop":{"currency":"cash","price":70,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":23}}.\
{"id":"glove-046","name":"Festival Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove46","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":1,"defence":19}}.\
{"id":"glove-047","name":"Samurai Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove47","shop":{"currency":"cash","price":70,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":0,"defence":22}}.\
{"id":"glove-048","name":"Chemical Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove48","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":21}}.\
{"id":"glove-049","name":"Robot Pincers","category":"glove","inGame":true,"source":"vantolo","v1":"glove49","shop":{"currency":"cash","price":70,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":0,"defence":22}}.\
{"id":"glove-050","name":"Panda Paws","category":"glove","inGame":true,"source":"vantolo","v1":"glove50","shop":{"currency":"cash","price":80,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":24}}.\
{"id":"glove-051","name":"Ingot Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove51","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":0,"defence":19}}.\
{"id":"glove-052","name":"Lion Dance Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove52","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":0,"defence":19}}.\
{"id":"glove-053","name":"Monkey Hands","category":"glove","inGame":true,"source":"vantolo","v1":"glove53","shop":{"currency":"cash","price":70,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":0,"defence":22}}.\
{"id":"glove-054","name":"Rabbit Paws","category":"glove","inGame":true,"source":"vantolo","v1":"glove54","shop":{"currency":"cash","price":70,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":23}}.\
{"id":"glove-055","name":"Frost Giant Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove531"}.\
{"id":"glove-056","name":"Gladiator Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove56","shop":{"currency":"cash","price":80,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":24}}.\
{"id":"glove-057","name":"Honey Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove57","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":20}}.\
{"id":"glove-058","name":"Royal Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove58","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":true},"stats":{"attack":1,"curve":0,"defence":20}}.\
{"id":"glove-059","name":"Doll Mittens","category":"glove","inGame":true,"source":"vantolo","v1":"glove59","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":20}}.\
{"id":"glove-060","name":"Plague Doctor Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove60","shop":{"currency":"cash","price":70,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":23}}.\
{"id":"glove-061","name":"Peking Opera Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove61","shop":{"currency":"cash","price":80,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":1,"defence":23}}.\
{"id":"glove-062","name":"Vine Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove62","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":20}}.\
{"id":"glove-063","name":"Gingerbread Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove63","shop":{"currency":"cash","price":70,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":23}}.\
{"id":"glove-064","name":"Reindeer Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove64","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":20}}.\
{"id":"glove-065","name":"Spike Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove65","shop":{"currency":"cash","price":70,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":0,"defence":22}}.\
{"id":"glove-066","name":"Fawn Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove66","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":20}}.\
{"id":"glove-067","name":"Shark Fins","category":"glove","inGame":true,"source":"vantolo","v1":"glove67","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":22}}.\
{"id":"glove-068","name":"Forest Spirit Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove68"}.\
{"id":"glove-069","name":"Tomb Mummy Gloves","category":"glove","inGame":true,"source":"vantolo","v1":"glove69"}.\
{"id":"glove-070","name":"Basic Grip Gloves","category":"glove","inGame":false,"tier":"common","source":"tavlo-own","v1":"glove600"}.\
{"id":"glove-071","name":"Aurora Gloves","category":"glove","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"glove601"}.\
{"id":"glove-072","name":"Dragon Claws","category":"glove","inGame":false,"tier":"mythic","source":"tavlo-own","v1":"glove602"}.\
{"id":"glove-073","name":"Basic Grip Gloves (Sky)","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove610"}.\
{"id":"glove-074","name":"Aurora Gloves (Pink)","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove611"}.\
{"id":"glove-075","name":"Basic Grip Gloves (Fade)","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove620"}.\
{"id":"glove-076","name":"Aurora Gloves (Fade)","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove621"}.\
{"id":"glove-077","name":"Dragon Claws (Fade)","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove622"}.\
{"id":"glove-078","name":"Battle Gloves","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove78","shop":{"currency":"cash","price":80,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":24}}.\
{"id":"glove-079","name":"Phoenix Gloves","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove79","shop":{"currency":"cash","price":70,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":23}}.\
{"id":"glove-080","name":"Pirate Gloves","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove80","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":0,"defence":21}}.\
{"id":"glove-081","name":"Astronaut Gloves","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove81","shop":{"currency":"cash","price":500,"days":30,"level":1,"hidden":false},"stats":{"attack":1,"curve":1,"defence":23}}.\
{"id":"glove-082","name":"Viking Gloves","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove82","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":0,"defence":21}}.\
{"id":"glove-083","name":"Ice King Gloves","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove83","shop":{"currency":"cash","price":70,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":23}}.\
{"id":"glove-084","name":"Young Wizard Gloves","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove84","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":1,"defence":21}}.\
{"id":"glove-085","name":"Boxing Gloves","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove85","shop":{"currency":"cash","price":120,"days":30,"level":3,"hidden":false},"stats":{"attack":0,"curve":1,"defence":20}}.\
{"id":"glove-086","name":"Crab Claws","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove86","shop":{"currency":"cash","price":150,"days":30,"level":6,"hidden":false},"stats":{"attack":0,"curve":0,"defence":21}}.\
{"id":"glove-087","name":"Cat Paws","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove87","shop":{"currency":"cash","price":120,"days":30,"level":1,"hidden":false,"body":"girl"},"stats":{"attack":0,"curve":0,"defence":20}}.\
{"id":"glove-088","name":"Cactus Gloves","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove88","shop":{"currency":"cash","price":130,"days":30,"level":4,"hidden":false},"stats":{"attack":1,"curve":0,"defence":19}}.\
{"id":"glove-089","name":"Baseball Gloves","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove89","shop":{"currency":"cash","price":140,"days":30,"level":8,"hidden":false},"stats":{"attack":0,"curve":1,"defence":23}}.\
{"id":"glove-090","name":"Frog Hands","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove90","shop":{"currency":"cash","price":130,"days":30,"level":5,"hidden":false},"stats":{"attack":0,"curve":0,"defence":20}}.\
{"id":"glove-091","name":"Hazard Gloves","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove91","shop":{"currency":"cash","price":160,"days":30,"level":10,"hidden":false},"stats":{"attack":0,"curve":0,"defence":20}}.\
{"id":"glove-092","name":"Magnet Gloves","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove92","shop":{"currency":"cash","price":200,"days":30,"level":14,"hidden":false},"stats":{"attack":1,"curve":0,"defence":22}}.\
{"id":"glove-093","name":"Amber Town Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove93","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-094","name":"Anchor SC Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove94","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-095","name":"Arrow City Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove95","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-096","name":"Badger Vale Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove96","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-097","name":"Host Gloves","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove97","shop":{"currency":"cash","price":80,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":0,"defence":24}}.\
{"id":"glove-098","name":"Oven Gloves","category":"glove","inGame":false,"tier":"common","source":"tavlo-own","v1":"glove98"}.\
{"id":"glove-099","name":"Knitted Mittens","category":"glove","inGame":false,"tier":"common","source":"tavlo-own","v1":"glove99"}.\
{"id":"glove-100","name":"Sock Puppets","category":"glove","inGame":false,"tier":"rare","source":"tavlo-own","v1":"glove100"}.\
{"id":"glove-101","name":"Bear Paws","category":"glove","inGame":false,"tier":"epic","source":"tavlo-own","v1":"glove101"}.\
{"id":"glove-102","name":"Slime Gloves","category":"glove","inGame":false,"tier":"epic","source":"tavlo-own","v1":"glove102"}.\
{"id":"glove-103","name":"Cyber Gloves","category":"glove","inGame":false,"tier":"epic","source":"tavlo-own","v1":"glove103"}.\
{"id":"glove-104","name":"Polka Gloves","category":"glove","inGame":false,"tier":"common","source":"tavlo-own","v1":"glove104"}.\
{"id":"glove-105","name":"Camo Gloves","category":"glove","inGame":false,"tier":"common","source":"tavlo-own","v1":"glove105"}.\
{"id":"glove-106","name":"Denim Gloves","category":"glove","inGame":false,"tier":"common","source":"tavlo-own","v1":"glove106"}.\
{"id":"glove-107","name":"Tartan Gloves","category":"glove","inGame":false,"tier":"common","source":"tavlo-own","v1":"glove107"}.\
{"id":"glove-108","name":"Brick Gloves","category":"glove","inGame":false,"tier":"common","source":"tavlo-own","v1":"glove108"}.\
{"id":"glove-109","name":"Zebra Gloves","category":"glove","inGame":false,"tier":"rare","source":"tavlo-own","v1":"glove109"}.\
{"id":"glove-110","name":"Tiger Gloves","category":"glove","inGame":false,"tier":"rare","source":"tavlo-own","v1":"glove110"}.\
{"id":"glove-111","name":"Watermelon Gloves","category":"glove","inGame":false,"tier":"rare","source":"tavlo-own","v1":"glove111"}.\
{"id":"glove-112","name":"Pixel Gloves","category":"glove","inGame":false,"tier":"rare","source":"tavlo-own","v1":"glove112"}.\
{"id":"glove-113","name":"Web Gloves","category":"glove","inGame":false,"tier":"rare","source":"tavlo-own","v1":"glove113"}.\
{"id":"glove-114","name":"Lightning Gloves","category":"glove","inGame":false,"tier":"epic","source":"tavlo-own","v1":"glove114"}.\
{"id":"glove-115","name":"Lava Gloves","category":"glove","inGame":false,"tier":"epic","source":"tavlo-own","v1":"glove115"}.\
{"id":"glove-116","name":"Galaxy Gloves","category":"glove","inGame":false,"tier":"epic","source":"tavlo-own","v1":"glove116"}.\
{"id":"glove-117","name":"Peacock Gloves","category":"glove","inGame":false,"tier":"epic","source":"tavlo-own","v1":"glove117"}.\
{"id":"glove-118","name":"Marble Gloves","category":"glove","inGame":false,"tier":"epic","source":"tavlo-own","v1":"glove118"}.\
{"id":"glove-119","name":"Blossom Gloves","category":"glove","inGame":false,"tier":"epic","source":"tavlo-own","v1":"glove119"}.\
{"id":"glove-120","name":"Target Gloves","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove120","shop":{"currency":"cash","price":30,"days":20,"level":12,"hidden":false},"stats":{"attack":0,"curve":0,"defence":18}}.\
{"id":"glove-121","name":"Bell Rovers Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove121","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-122","name":"Bridge End Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove122","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-123","name":"Comet FC Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove123","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-124","name":"Copper Hill Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove124","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-125","name":"Coral Bay Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove125","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-126","name":"Crown Park Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove126","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-127","name":"Dolphin SC Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove127","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-128","name":"Dragon Gate Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove128","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-129","name":"Echo Valley Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove129","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-130","name":"Falcon Ridge Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove130","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-131","name":"Fern Athletic Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove131","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-132","name":"Flame United Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove132","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-133","name":"Fox Hollow Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove133","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-134","name":"Gale Port Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove134","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-135","name":"Granite FC Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove135","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-136","name":"Hornet Lane Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove136","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-137","name":"Ivy Wanderers Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove137","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-138","name":"Jade Rovers Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove138","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-139","name":"Kingfisher FC Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove139","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-140","name":"Lantern Quay Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove140","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-141","name":"Lynx Forest Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove141","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-142","name":"Maple Town Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove142","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-143","name":"Meridian SC Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove143","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-144","name":"Northlight Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove144","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-145","name":"Oakfield Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove145","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-146","name":"Orion City Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove146","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-147","name":"Panther Creek Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove147","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-148","name":"Quarry Boys Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove148","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-149","name":"Raven Tower Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove149","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-150","name":"Salt Harbour Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove150","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-151","name":"Summit FC Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove151","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-152","name":"Tiger Coast Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove152","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-153","name":"Violet Star Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove153","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-154","name":"Willow Green Gloves","category":"glove","inGame":true,"brand":true,"source":"tavlo-own","v1":"glove154","shop":{"currency":"gold","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":0,"defence":14}}.\
{"id":"glove-155","name":"Balloon Gloves","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove155","shop":{"currency":"cash","price":150,"days":30,"level":9,"hidden":false},"stats":{"attack":0,"curve":0,"defence":21}}.\
{"id":"glove-156","name":"Octopus Gloves","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove156","shop":{"currency":"cash","price":180,"days":30,"level":12,"hidden":false},"stats":{"attack":1,"curve":0,"defence":23}}.\
{"id":"glove-157","name":"Titan Fists","category":"glove","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"glove157"}.\
{"id":"glove-158","name":"Golden Touch","category":"glove","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"glove158"}.\
{"id":"glove-159","name":"Angel Wings","category":"glove","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"glove159"}.\
{"id":"glove-160","name":"Steam Fists","category":"glove","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"glove160"}.\
{"id":"glove-161","name":"Sapphire 1/1","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove161"}.\
{"id":"glove-162","name":"Scarab Gloves","category":"glove","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"glove162"}.\
{"id":"glove-163","name":"Waffle 1/1","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove163"}.\
{"id":"glove-164","name":"Eagle Talons","category":"glove","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"glove164"}.\
{"id":"glove-165","name":"Blueprint 1/1","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove165"}.\
{"id":"glove-166","name":"Jade 1/1","category":"glove","inGame":true,"source":"tavlo-own","v1":"glove166"}.\
{"id":"glove-167","name":"Storm Lord","category":"glove","inGame":false,"tier":"mythic","source":"tavlo-own","v1":"glove167"}.\
{"id":"glove-168","name":"Glacier Grip","category":"glove","inGame":false,"tier":"mythic","source":"tavlo-own","v1":"glove168"}.\
{"id":"boot-001","name":"Canvas Shoes","category":"boot","inGame":true,"source":"vantolo","v1":"boot01","shop":{"currency":null,"price":0,"days":null,"level":1,"hidden":false}}.\
{"id":"boot-002","name":"Jogger Shoes","category":"boot","inGame":true,"source":"vantolo","v1":"boot02","shop":{"currency":"gold","price":60,"days":null,"level":10,"hidden":false},"stats":{"attack":5,"curve":4,"defence":0}}.\
{"id":"boot-003","name":"Red Sneakers","category":"boot","inGame":true,"source":"vantolo","v1":"boot03","shop":{"currency":"gold","price":20,"days":null,"level":1,"hidden":false},"stats":{"attack":2,"curve":2,"defence":0}}.\
{"id":"boot-004","name":"Court Shoes","category":"boot","inGame":true,"source":"vantolo","v1":"boot04","shop":{"currency":"gold","price":250,"days":null,"level":20,"hidden":false},"stats":{"attack":7,"curve":7,"defence":0}}.\
{"id":"boot-005","name":"Skater Shoes","category":"boot","inGame":true,"source":"vantolo","v1":"boot05","shop":{"currency":"gold","price":700,"days":null,"level":30,"hidden":false},"stats":{"attack":10,"curve":9,"defence":0}}.\
{"id":"boot-006","name":"Bounce Shoes","category":"boot","inGame":true,"source":"vantolo","v1":"boot06","shop":{"currency":"gold","price":1500,"days":null,"level":34,"hidden":false},"stats":{"attack":12,"curve":12,"defence":0}}.\
{"id":"boot-007","name":"Black Classics","category":"boot","inGame":true,"brand":true,"source":"vantolo","v1":"boot07","shop":{"currency":"gold","price":120,"days":null,"level":3,"hidden":false},"stats":{"attack":4,"curve":3,"defence":0}}.\
{"id":"boot-008","name":"Racer Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot08","shop":{"currency":"cash","price":70,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":24,"curve":18,"defence":0}}.\
{"id":"boot-009","name":"Ninja Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot09","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":17,"curve":23,"defence":0}}.\
{"id":"boot-010","name":"Candy Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot10","shop":{"currency":"cash","price":80,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":18,"curve":26,"defence":0}}.\
{"id":"boot-011","name":"Plasma Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot11","shop":{"currency":"cash","price":70,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":18,"curve":24,"defence":0}}.\
{"id":"boot-012","name":"Stinger","category":"boot","inGame":true,"source":"vantolo","v1":"boot12","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":18,"curve":18,"defence":4}}.\
{"id":"boot-013","name":"Punk Spikes","category":"boot","inGame":true,"source":"vantolo","v1":"boot13","shop":{"currency":"cash","price":90,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":27,"curve":19,"defence":0}}.\
{"id":"boot-014","name":"Porcelain","category":"boot","inGame":true,"source":"vantolo","v1":"boot14","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":17,"curve":23,"defence":0}}.\
{"id":"boot-015","name":"Samba Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot15","shop":{"currency":"gold","price":400,"days":null,"level":12,"hidden":false},"stats":{"attack":5,"curve":7,"defence":0}}.\
{"id":"boot-016","name":"Nineties Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot16","shop":{"currency":"gold","price":550,"days":null,"level":16,"hidden":false},"stats":{"attack":8,"curve":6,"defence":0}}.\
{"id":"boot-017","name":"Eighties Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot17","shop":{"currency":"gold","price":150,"days":10,"level":5,"hidden":false},"wheel":true,"stats":{"attack":11,"curve":10,"defence":0}}.\
{"id":"boot-018","name":"Trophy Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot18","shop":{"currency":"cash","price":20,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":13,"curve":9,"defence":0}}.\
{"id":"boot-019","name":"Swift X","category":"boot","inGame":true,"brand":true,"source":"vantolo","v1":"boot19","shop":{"currency":"cash","price":22,"days":10,"level":2,"hidden":false},"stats":{"attack":10,"curve":13,"defence":0}}.\
{"id":"boot-020","name":"Viper V","category":"boot","inGame":true,"source":"vantolo","v1":"boot20","shop":{"currency":"cash","price":24,"days":10,"level":3,"hidden":false},"stats":{"attack":11,"curve":11,"defence":2}}.\
{"id":"boot-021","name":"Duck Feet","category":"boot","inGame":true,"source":"vantolo","v1":"boot21","shop":{"currency":"cash","price":26,"days":10,"level":4,"hidden":false},"stats":{"attack":14,"curve":11,"defence":0}}.\
{"id":"boot-022","name":"Clogs","category":"boot","inGame":true,"source":"vantolo","v1":"boot22","shop":{"currency":"cash","price":28,"days":10,"level":5,"hidden":false},"stats":{"attack":11,"curve":15,"defence":0}}.\
{"id":"boot-023","name":"Banana Shoes","category":"boot","inGame":true,"source":"vantolo","v1":"boot23","shop":{"currency":"cash","price":30,"days":10,"level":6,"hidden":false},"stats":{"attack":12,"curve":13,"defence":2}}.\
{"id":"boot-024","name":"Citrus Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot24","shop":{"currency":"cash","price":32,"days":10,"level":7,"hidden":false},"stats":{"attack":16,"curve":12,"defence":0}}.\
{"id":"boot-025","name":"Spring Shoes","category":"boot","inGame":true,"source":"vantolo","v1":"boot25","shop":{"currency":"cash","price":34,"days":10,"level":8,"hidden":false},"stats":{"attack":12,"curve":17,"defence":0}}.\
{"id":"boot-026","name":"Bunny Slippers","category":"boot","inGame":true,"source":"vantolo","v1":"boot26","shop":{"currency":"cash","price":36,"days":10,"level":9,"hidden":false,"body":"girl"},"stats":{"attack":14,"curve":14,"defence":2}}.\
{"id":"boot-027","name":"Cobalt Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot27","shop":{"currency":"cash","price":38,"days":10,"level":10,"hidden":false},"stats":{"attack":18,"curve":13,"defence":0}}.\
{"id":"boot-028","name":"Crocodile Shoes","category":"boot","inGame":true,"source":"vantolo","v1":"boot28","shop":{"currency":"cash","price":40,"days":10,"level":11,"hidden":false},"stats":{"attack":13,"curve":19,"defence":0}}.\
{"id":"boot-029","name":"Bread Shoes","category":"boot","inGame":true,"source":"vantolo","v1":"boot29","shop":{"currency":"cash","price":42,"days":10,"level":12,"hidden":false},"stats":{"attack":16,"curve":15,"defence":2}}.\
{"id":"boot-030","name":"Cactus Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot30","shop":{"currency":"cash","price":44,"days":10,"level":13,"hidden":false},"stats":{"attack":20,"curve":14,"defence":0}}.\
{"id":"boot-031","name":"Shadow Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot31","shop":{"currency":"cash","price":46,"days":10,"level":14,"hidden":false},"stats":{"attack":15,"curve":20,"defence":0}}.\
{"id":"boot-032","name":"Retro Shoes","category":"boot","inGame":true,"source":"vantolo","v1":"boot32","shop":{"currency":"cash","price":48,"days":10,"level":15,"hidden":false},"stats":{"attack":17,"curve":17,"defence":2}}.\
{"id":"boot-033","name":"Vampire Shoes","category":"boot","inGame":true,"source":"vantolo","v1":"boot33","shop":{"currency":"cash","price":90,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":19,"curve":27,"defence":0}}.\
{"id":"boot-034","name":"Skeleton Feet","category":"boot","inGame":true,"source":"vantolo","v1":"boot34","shop":{"currency":"cash","price":70,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":24,"curve":18,"defence":0}}.\
{"id":"boot-035","name":"Snowman Feet","category":"boot","inGame":true,"source":"vantolo","v1":"boot35","shop":{"currency":"cash","price":100,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":23,"curve":23,"defence":2}}.\
{"id":"boot-036","name":"Sheep Hooves","category":"boot","inGame":true,"source":"vantolo","v1":"boot36","shop":{"currency":"cash","price":80,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":20,"curve":20,"defence":4}}.\
{"id":"boot-037","name":"Cupid Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot37","shop":{"currency":"cash","price":70,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":20,"curve":20,"defence":2}}.\
{"id":"boot-038","name":"Lion Feet","category":"boot","inGame":true,"source":"vantolo","v1":"boot38","shop":{"currency":"cash","price":100,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":23,"curve":23,"defence":2}}.\
{"id":"boot-039","name":"Cowboy Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot39","shop":{"currency":"cash","price":80,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":21,"curve":21,"defence":2}}.\
{"id":"boot-040","name":"Clown Shoes","category":"boot","inGame":true,"source":"vantolo","v1":"boot40","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":17,"curve":23,"defence":0}}.\
{"id":"boot-041","name":"Knight Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot41","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":17,"curve":23,"defence":0}}.\
{"id":"boot-042","name":"Genie Slippers","category":"boot","inGame":true,"source":"vantolo","v1":"boot42","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":23,"curve":17,"defence":0}}.\
{"id":"boot-043","name":"Santa Claus Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot43","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":17,"curve":23,"defence":0}}.\
{"id":"boot-044","name":"Pharaoh Sandals","category":"boot","inGame":true,"source":"vantolo","v1":"boot44","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":17,"curve":23,"defence":0}}.\
{"id":"boot-045","name":"Laurel Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot45","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":19,"curve":19,"defence":2}}.\
{"id":"boot-046","name":"Dino Feet","category":"boot","inGame":true,"source":"vantolo","v1":"boot46","shop":{"currency":"cash","price":100,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":22,"curve":22,"defence":4}}.\
{"id":"boot-047","name":"Aviator Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot515"}.\
{"id":"boot-048","name":"Fur Feet","category":"boot","inGame":true,"source":"vantolo","v1":"boot48","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":23,"curve":17,"defence":0}}.\
{"id":"boot-049","name":"Sailor Shoes","category":"boot","inGame":true,"source":"vantolo","v1":"boot517"}.\
{"id":"boot-050","name":"Musketeer Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot518"}.\
{"id":"boot-051","name":"Snow Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot51","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":18,"curve":18,"defence":4}}.\
{"id":"boot-052","name":"Festival Shoes","category":"boot","inGame":true,"source":"vantolo","v1":"boot52","shop":{"currency":"cash","price":80,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":18,"curve":26,"defence":0}}.\
{"id":"boot-053","name":"Nutcracker Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot53","shop":{"currency":"cash","price":90,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":19,"curve":27,"defence":0}}.\
{"id":"boot-054","name":"Elf Shoes","category":"boot","inGame":true,"source":"vantolo","v1":"boot54","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":17,"curve":23,"defence":0}}.\
{"id":"boot-055","name":"Samurai Sandals","category":"boot","inGame":true,"source":"vantolo","v1":"boot55","shop":{"currency":"cash","price":70,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":24,"curve":18,"defence":0}}.\
{"id":"boot-056","name":"Robot Feet","category":"boot","inGame":true,"source":"vantolo","v1":"boot56","shop":{"currency":"cash","price":70,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":24,"curve":18,"defence":0}}.\
{"id":"boot-057","name":"Panda Feet","category":"boot","inGame":true,"source":"vantolo","v1":"boot57","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":18,"curve":18,"defence":4}}.\
{"id":"boot-058","name":"Ingot Shoes","category":"boot","inGame":true,"source":"vantolo","v1":"boot58","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":23,"curve":17,"defence":0}}.\
{"id":"boot-059","name":"Lion Dance Shoes","category":"boot","inGame":true,"source":"vantolo","v1":"boot59","shop":{"currency":"cash","price":80,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":26,"curve":18,"defence":0}}.\
{"id":"boot-060","name":"Cloud Shoes","category":"boot","inGame":true,"source":"vantolo","v1":"boot60","shop":{"currency":"cash","price":90,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":27,"curve":19,"defence":0}}.\
{"id":"boot-061","name":"Frost Giant Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot531"}.\
{"id":"boot-062","name":"Rabbit Feet","category":"boot","inGame":true,"source":"vantolo","v1":"boot62","shop":{"currency":"cash","price":70,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":19,"curve":19,"defence":4}}.\
{"id":"boot-063","name":"Gladiator Sandals","category":"boot","inGame":true,"source":"vantolo","v1":"boot63","shop":{"currency":"cash","price":90,"days":10,"level":1,"hidden":true},"stats":{"attack":21,"curve":21,"defence":4}}.\
{"id":"boot-064","name":"Royal Shoes","category":"boot","inGame":true,"source":"vantolo","v1":"boot64","shop":{"currency":"cash","price":90,"days":10,"level":1,"hidden":true},"stats":{"attack":27,"curve":19,"defence":0}}.\
{"id":"boot-065","name":"Doll Clogs","category":"boot","inGame":true,"source":"vantolo","v1":"boot65","shop":{"currency":"cash","price":70,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":19,"curve":19,"defence":4}}.\
{"id":"boot-066","name":"Plague Doctor Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot66","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":18,"curve":18,"defence":4}}.\
{"id":"boot-067","name":"Peking Opera Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot67","shop":{"currency":"cash","price":100,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":20,"curve":28,"defence":0}}.\
{"id":"boot-068","name":"Pumpkin Shoes","category":"boot","inGame":true,"source":"vantolo","v1":"boot68","shop":{"currency":"cash","price":90,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":21,"curve":21,"defence":4}}.\
{"id":"boot-069","name":"Gingerbread Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot69","shop":{"currency":"cash","price":90,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":22,"curve":22,"defence":2}}.\
{"id":"boot-070","name":"Reindeer Hooves","category":"boot","inGame":true,"source":"vantolo","v1":"boot70","shop":{"currency":"cash","price":100,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":23,"curve":23,"defence":2}}.\
{"id":"boot-071","name":"Fawn Hooves","category":"boot","inGame":true,"source":"vantolo","v1":"boot71","shop":{"currency":"cash","price":100,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":22,"curve":22,"defence":4}}.\
{"id":"boot-072","name":"Flippers","category":"boot","inGame":true,"source":"vantolo","v1":"boot72","shop":{"currency":"cash","price":100,"days":10,"level":1,"hidden":true},"stats":{"attack":22,"curve":22,"defence":4}}.\
{"id":"boot-073","name":"Phoenix Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot73","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":19,"curve":19,"defence":2}}.\
{"id":"boot-074","name":"Forest Spirit Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot74"}.\
{"id":"boot-075","name":"Tomb Mummy Boots","category":"boot","inGame":true,"source":"vantolo","v1":"boot75"}.\
{"id":"boot-076","name":"Street Sneakers","category":"boot","inGame":false,"tier":"common","source":"tavlo-own","v1":"boot600"}.\
{"id":"boot-077","name":"Night Runner Boots","category":"boot","inGame":false,"tier":"rare","source":"tavlo-own","v1":"boot601"}.\
{"id":"boot-078","name":"Lava Boots","category":"boot","inGame":false,"tier":"epic","source":"tavlo-own","v1":"boot602"}.\
{"id":"boot-079","name":"Street Sneakers (Pink)","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot610"}.\
{"id":"boot-080","name":"Night Runner Boots (Silver)","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot611"}.\
{"id":"boot-081","name":"Lava Boots (Frost)","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot612"}.\
{"id":"boot-082","name":"Street Sneakers (Fade)","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot620"}.\
{"id":"boot-083","name":"Night Runner Boots (Fade)","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot621"}.\
{"id":"boot-084","name":"Lava Boots (Fade)","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot622"}.\
{"id":"boot-085","name":"Rain Boots","category":"boot","inGame":false,"tier":"common","source":"tavlo-own","v1":"boot85"}.\
{"id":"boot-086","name":"Flip Flops","category":"boot","inGame":false,"tier":"common","source":"tavlo-own","v1":"boot86"}.\
{"id":"boot-087","name":"Hiking Boots","category":"boot","inGame":false,"tier":"common","source":"tavlo-own","v1":"boot87"}.\
{"id":"boot-088","name":"Combat Boots","category":"boot","inGame":false,"tier":"rare","source":"tavlo-own","v1":"boot88"}.\
{"id":"boot-089","name":"Ski Boots","category":"boot","inGame":false,"tier":"rare","source":"tavlo-own","v1":"boot89"}.\
{"id":"boot-090","name":"Roller Skates","category":"boot","inGame":false,"tier":"epic","source":"tavlo-own","v1":"boot90"}.\
{"id":"boot-091","name":"High Tops","category":"boot","inGame":false,"tier":"common","source":"tavlo-own","v1":"boot91"}.\
{"id":"boot-092","name":"Work Boots","category":"boot","inGame":false,"tier":"common","source":"tavlo-own","v1":"boot92"}.\
{"id":"boot-093","name":"Riding Boots","category":"boot","inGame":false,"tier":"rare","source":"tavlo-own","v1":"boot93"}.\
{"id":"boot-094","name":"Moon Boots","category":"boot","inGame":false,"tier":"epic","source":"tavlo-own","v1":"boot94"}.\
{"id":"boot-095","name":"Snakeskin Boots","category":"boot","inGame":false,"tier":"rare","source":"tavlo-own","v1":"boot95"}.\
{"id":"boot-096","name":"Graffiti Shoes","category":"boot","inGame":false,"tier":"rare","source":"tavlo-own","v1":"boot96"}.\
{"id":"boot-097","name":"Biker Boots","category":"boot","inGame":false,"tier":"epic","source":"tavlo-own","v1":"boot97"}.\
{"id":"boot-098","name":"Ice Skates","category":"boot","inGame":false,"tier":"epic","source":"tavlo-own","v1":"boot98"}.\
{"id":"boot-099","name":"Mech Boots","category":"boot","inGame":false,"tier":"epic","source":"tavlo-own","v1":"boot99"}.\
{"id":"boot-100","name":"Neon Shoes","category":"boot","inGame":false,"tier":"epic","source":"tavlo-own","v1":"boot100"}.\
{"id":"boot-101","name":"Young Wizard Boots","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot101","shop":{"currency":"cash","price":80,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":18,"curve":26,"defence":0}}.\
{"id":"boot-102","name":"Viking Boots","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot102","shop":{"currency":"cash","price":100,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":28,"curve":20,"defence":0}}.\
{"id":"boot-103","name":"Pirate Boots","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot103","shop":{"currency":"cash","price":90,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":27,"curve":19,"defence":0}}.\
{"id":"boot-104","name":"Firefighter Boots","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot104","shop":{"currency":"cash","price":80,"days":10,"level":4,"hidden":false},"stats":{"attack":26,"curve":18,"defence":0}}.\
{"id":"boot-105","name":"Rocket Boots","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot105","shop":{"currency":"cash","price":80,"days":10,"level":14,"hidden":false},"stats":{"attack":18,"curve":26,"defence":0}}.\
{"id":"boot-106","name":"Tank Boots","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot106","shop":{"currency":"cash","price":80,"days":10,"level":10,"hidden":false},"stats":{"attack":20,"curve":20,"defence":4}}.\
{"id":"boot-107","name":"Fish Shoes","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot107","shop":{"currency":"cash","price":80,"days":10,"level":1,"hidden":false},"stats":{"attack":21,"curve":21,"defence":2}}.\
{"id":"boot-108","name":"Yeti Feet","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot108","shop":{"currency":"cash","price":60,"days":10,"level":6,"hidden":false},"stats":{"attack":23,"curve":17,"defence":0}}.\
{"id":"boot-109","name":"Car Shoes","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot109","shop":{"currency":"cash","price":80,"days":10,"level":8,"hidden":false},"stats":{"attack":18,"curve":26,"defence":0}}.\
{"id":"boot-110","name":"Chrome Boots","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot110","shop":{"currency":"cash","price":100,"days":10,"level":18,"hidden":false},"stats":{"attack":22,"curve":22,"defence":4}}.\
{"id":"boot-111","name":"Diver Boots","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot111","shop":{"currency":"cash","price":80,"days":10,"level":12,"hidden":false},"stats":{"attack":21,"curve":21,"defence":2}}.\
{"id":"boot-112","name":"Battle Boots","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot112","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":19,"curve":19,"defence":2}}.\
{"id":"boot-113","name":"Chemical Boots","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot113","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":18,"curve":18,"defence":4}}.\
{"id":"boot-114","name":"Astronaut Boots","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot114","shop":{"currency":"cash","price":500,"days":10,"level":1,"hidden":false},"stats":{"attack":25,"curve":22,"defence":5}}.\
{"id":"boot-115","name":"Ice King Boots","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot115","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":18,"curve":18,"defence":4}}.\
{"id":"boot-116","name":"Blaze Boots","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot116","shop":{"currency":"cash","price":80,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":26,"curve":18,"defence":0}}.\
{"id":"boot-117","name":"Host Boots","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot117","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":19,"curve":19,"defence":2}}.\
{"id":"boot-118","name":"Mary Janes","category":"boot","inGame":false,"tier":"common","source":"tavlo-own","gender":"girl","v1":"boot118"}.\
{"id":"boot-119","name":"Ballet Shoes","category":"boot","inGame":false,"tier":"common","source":"tavlo-own","gender":"girl","v1":"boot119"}.\
{"id":"boot-120","name":"Jelly Sandals","category":"boot","inGame":false,"tier":"common","source":"tavlo-own","gender":"girl","v1":"boot120"}.\
{"id":"boot-121","name":"Odd Socks","category":"boot","inGame":false,"tier":"common","source":"tavlo-own","v1":"boot121"}.\
{"id":"boot-122","name":"Kitten Slippers","category":"boot","inGame":false,"tier":"rare","source":"tavlo-own","gender":"girl","v1":"boot122"}.\
{"id":"boot-123","name":"Go-Go Boots","category":"boot","inGame":false,"tier":"rare","source":"tavlo-own","gender":"girl","v1":"boot123"}.\
{"id":"boot-124","name":"Fur Boots","category":"boot","inGame":false,"tier":"rare","source":"tavlo-own","gender":"girl","v1":"boot124"}.\
{"id":"boot-125","name":"Strawberry Shoes","category":"boot","inGame":false,"tier":"rare","source":"tavlo-own","gender":"girl","v1":"boot125"}.\
{"id":"boot-126","name":"Glitter Boots","category":"boot","inGame":false,"tier":"epic","source":"tavlo-own","gender":"girl","v1":"boot126"}.\
{"id":"boot-127","name":"Daisy Shoes","category":"boot","inGame":false,"tier":"common","source":"tavlo-own","gender":"girl","v1":"boot127"}.\
{"id":"boot-128","name":"Butterfly Shoes","category":"boot","inGame":false,"tier":"epic","source":"tavlo-own","gender":"girl","v1":"boot128"}.\
{"id":"boot-129","name":"Mermaid Shoes","category":"boot","inGame":false,"tier":"epic","source":"tavlo-own","gender":"girl","v1":"boot129"}.\
{"id":"boot-130","name":"Unicorn Slippers","category":"boot","inGame":false,"tier":"epic","source":"tavlo-own","gender":"girl","v1":"boot130"}.\
{"id":"boot-131","name":"Ladybird Boots","category":"boot","inGame":false,"tier":"rare","source":"tavlo-own","gender":"girl","v1":"boot131"}.\
{"id":"boot-132","name":"Swan Shoes","category":"boot","inGame":false,"tier":"epic","source":"tavlo-own","gender":"girl","v1":"boot132"}.\
{"id":"boot-133","name":"Rose Boots","category":"boot","inGame":false,"tier":"epic","source":"tavlo-own","gender":"girl","v1":"boot133"}.\
{"id":"boot-134","name":"Platform Shoes","category":"boot","inGame":false,"tier":"rare","source":"tavlo-own","gender":"girl","v1":"boot134"}.\
{"id":"boot-135","name":"Hotdog Shoes","category":"boot","inGame":false,"tier":"epic","source":"tavlo-own","v1":"boot135"}.\
{"id":"boot-136","name":"Heart Shoes","category":"boot","inGame":false,"tier":"epic","source":"tavlo-own","gender":"girl","v1":"boot136"}.\
{"id":"boot-137","name":"Shark Slippers","category":"boot","inGame":false,"tier":"epic","source":"tavlo-own","v1":"boot137"}.\
{"id":"boot-138","name":"Train Shoes","category":"boot","inGame":false,"tier":"epic","source":"tavlo-own","v1":"boot138"}.\
{"id":"boot-139","name":"Titan Boots","category":"boot","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"boot139"}.\
{"id":"boot-140","name":"Sun Striders","category":"boot","inGame":false,"tier":"mythic","source":"tavlo-own","v1":"boot140"}.\
{"id":"boot-141","name":"Winged Sandals","category":"boot","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"boot141"}.\
{"id":"boot-142","name":"Lotus Steps","category":"boot","inGame":false,"tier":"mythic","source":"tavlo-own","v1":"boot142"}.\
{"id":"boot-143","name":"Glass Slippers","category":"boot","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"boot143"}.\
{"id":"boot-144","name":"Dragon Feet","category":"boot","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"boot144"}.\
{"id":"boot-145","name":"Cheese 1/1","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot145"}.\
{"id":"boot-146","name":"Emperor Boots","category":"boot","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"boot146"}.\
{"id":"boot-147","name":"Candy Cane 1/1","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot147"}.\
{"id":"boot-148","name":"Hover Shoes","category":"boot","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"boot148"}.\
{"id":"boot-149","name":"Alpine 1/1","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot149"}.\
{"id":"boot-150","name":"Golden Boot","category":"boot","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"boot150"}.\
{"id":"boot-151","name":"Radioactive 1/1","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot151"}.\
{"id":"boot-152","name":"Thunder Boots","category":"boot","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"boot152"}.\
{"id":"boot-153","name":"Carpet 1/1","category":"boot","inGame":true,"source":"tavlo-own","v1":"boot153"}.\
{"id":"boot-154","name":"Paladin Boots","category":"boot","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"boot154"}.\
{"id":"boot-155","name":"Meteor Boots","category":"boot","inGame":false,"tier":"mythic","source":"tavlo-own","v1":"boot155"}.\
{"id":"kit-001","name":"Practice Jersey","category":"kit","inGame":true,"source":"vantolo","v1":"cloth01","shop":{"currency":null,"price":0,"days":null,"level":1,"hidden":false}}.\
{"id":"kit-002","name":"Green Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth02","shop":{"currency":"gold","price":10,"days":null,"level":1,"hidden":false},"stats":{"attack":1,"curve":1,"defence":1}}.\
{"id":"kit-003","name":"Blue Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth03","shop":{"currency":"gold","price":10,"days":null,"level":1,"hidden":false},"stats":{"attack":1,"curve":1,"defence":1}}.\
{"id":"kit-004","name":"Violet Jersey","category":"kit","inGame":true,"source":"vantolo","v1":"cloth04","shop":{"currency":"gold","price":10,"days":null,"level":1,"hidden":false,"body":"girl"},"stats":{"attack":1,"curve":1,"defence":1}}.\
{"id":"kit-005","name":"Orange Jersey","category":"kit","inGame":true,"source":"vantolo","v1":"cloth05","shop":{"currency":"gold","price":1,"days":null,"level":2,"hidden":false},"stats":{"attack":2,"curve":2,"defence":2}}.\
{"id":"kit-006","name":"Red Jersey","category":"kit","inGame":true,"source":"vantolo","v1":"cloth06","shop":{"currency":"gold","price":100,"days":null,"level":3,"hidden":false},"stats":{"attack":4,"curve":3,"defence":3}}.\
{"id":"kit-018","name":"Iran Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth18","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-020","name":"League Stars Home","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth20","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-021","name":"League Stars Away","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth21","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-022","name":"Pink Practice Jersey","category":"kit","inGame":true,"source":"vantolo","v1":"cloth22","shop":{"currency":null,"price":0,"days":null,"level":1,"hidden":false,"body":"girl"}}.\
{"id":"kit-023","name":"Brazil Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth23","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-024","name":"Argentina Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth24","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-025","name":"Germany Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth25","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-026","name":"Spain Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth26","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-027","name":"France Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth27","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-028","name":"Belgium Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth28","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-029","name":"Italy Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth29","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-030","name":"England Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth30","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-031","name":"Portugal Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth31","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-032","name":"Netherlands Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth32","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-033","name":"Sweden Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth33","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-034","name":"Denmark Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth34","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-035","name":"Croatia Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth35","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-036","name":"Japan Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth36","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-037","name":"Mexico Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth37","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-038","name":"Uruguay Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth38","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-039","name":"Colombia Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth39","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-044","name":"Black Jersey","category":"kit","inGame":true,"source":"vantolo","v1":"cloth44","shop":{"currency":"gold","price":300,"days":null,"level":4,"hidden":false},"stats":{"attack":5,"curve":5,"defence":4}}.\
{"id":"kit-045","name":"Samba Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth45","shop":{"currency":"gold","price":450,"days":30,"level":5,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-046","name":"Iran 1998 Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth46","shop":{"currency":"gold","price":450,"days":30,"level":5,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-047","name":"Argentina 1986 Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth47","shop":{"currency":"gold","price":450,"days":30,"level":5,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-048","name":"Nations Cup Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth48","shop":{"currency":"gold","price":450,"days":30,"level":5,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-049","name":"Switzerland Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth49","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-050","name":"Poland Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth50","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-051","name":"South Korea Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth51","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-052","name":"Australia Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth52","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-053","name":"United States Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth53","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-054","name":"Canada Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth54","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-055","name":"Morocco Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth55","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-056","name":"Senegal Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth56","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-057","name":"Nigeria Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth57","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-058","name":"Ghana Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth58","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-059","name":"Cameroon Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth59","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-060","name":"Egypt Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth60","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-061","name":"Côte d'Ivoire Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth61","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-062","name":"South Africa Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth62","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-063","name":"Tunisia Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth63","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-064","name":"Algeria Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth64","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-065","name":"Super Fan Jersey","category":"kit","inGame":true,"source":"vantolo","v1":"cloth65","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":8,"curve":8,"defence":8}}.\
{"id":"kit-066","name":"Referee Shirt","category":"kit","inGame":true,"source":"vantolo","v1":"cloth66","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":8,"curve":8,"defence":8}}.\
{"id":"kit-067","name":"Polka Dress","category":"kit","inGame":true,"source":"vantolo","v1":"cloth67","shop":{"currency":"cash","price":20,"days":30,"level":1,"hidden":false,"body":"girl"},"stats":{"attack":7,"curve":7,"defence":7}}.\
{"id":"kit-068","name":"Tennis Dress","category":"kit","inGame":true,"source":"vantolo","v1":"cloth68","shop":{"currency":"gold","price":300,"days":30,"level":1,"hidden":false,"body":"girl"},"stats":{"attack":7,"curve":7,"defence":7}}.\
{"id":"kit-069","name":"Cheerleader Dress","category":"kit","inGame":true,"source":"vantolo","v1":"cloth69","shop":{"currency":"cash","price":20,"days":30,"level":1,"hidden":false,"body":"girl"},"stats":{"attack":7,"curve":7,"defence":7}}.\
{"id":"kit-070","name":"Ballet Dress","category":"kit","inGame":true,"source":"vantolo","v1":"cloth70","shop":{"currency":"cash","price":20,"days":30,"level":1,"hidden":false,"body":"girl"},"stats":{"attack":7,"curve":7,"defence":7}}.\
{"id":"kit-071","name":"Sunflower Dress","category":"kit","inGame":true,"source":"vantolo","v1":"cloth71","shop":{"currency":"cash","price":20,"days":30,"level":1,"hidden":false,"body":"girl"},"stats":{"attack":7,"curve":7,"defence":7}}.\
{"id":"kit-072","name":"Denim Dress","category":"kit","inGame":true,"source":"vantolo","v1":"cloth72","shop":{"currency":"cash","price":20,"days":30,"level":1,"hidden":false,"body":"girl"},"stats":{"attack":7,"curve":7,"defence":7}}.\
{"id":"kit-073","name":"Lion Mascot Costume","category":"kit","inGame":true,"source":"vantolo","v1":"cloth73","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":8,"curve":8,"defence":8}}.\
{"id":"kit-074","name":"Tartan Dress","category":"kit","inGame":true,"source":"vantolo","v1":"cloth74","shop":{"currency":"cash","price":20,"days":30,"level":1,"hidden":false,"body":"girl"},"stats":{"attack":7,"curve":7,"defence":7}}.\
{"id":"kit-075","name":"Party Dress","category":"kit","inGame":true,"source":"vantolo","v1":"cloth75","shop":{"currency":"cash","price":20,"days":30,"level":1,"hidden":false,"body":"girl"},"stats":{"attack":7,"curve":7,"defence":7}}.\
{"id":"kit-076","name":"Hoodie","category":"kit","inGame":true,"source":"vantolo","v1":"cloth76","shop":{"currency":"gold","price":300,"days":30,"level":1,"hidden":false},"stats":{"attack":7,"curve":7,"defence":7}}.\
{"id":"kit-077","name":"Clown Suit","category":"kit","inGame":true,"source":"vantolo","v1":"cloth77","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":7,"curve":11,"defence":6}}.\
{"id":"kit-078","name":"Saudi Arabia Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth78","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-079","name":"Qatar Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth79","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-082","name":"Iraq Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth82","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-083","name":"United Arab Emirates Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth83","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-084","name":"Uzbekistan Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth84","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-085","name":"China Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth85","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-086","name":"India Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth86","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-087","name":"Indonesia Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth87","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-088","name":"Thailand Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth88","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-089","name":"Vietnam Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth89","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-090","name":"New Zealand Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth90","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-091","name":"Chile Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth91","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-092","name":"Peru Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth92","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-093","name":"Ecuador Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth93","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-094","name":"Paraguay Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth94","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-095","name":"Venezuela Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth95","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-097","name":"Costa Rica Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth97","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-098","name":"Ninja Suit","category":"kit","inGame":true,"source":"vantolo","v1":"cloth98","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":7,"curve":11,"defence":6}}.\
{"id":"kit-099","name":"Chef Coat","category":"kit","inGame":true,"source":"vantolo","v1":"cloth99","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":7,"curve":11,"defence":6}}.\
{"id":"kit-100","name":"Cowboy Vest","category":"kit","inGame":true,"source":"vantolo","v1":"cloth100","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":8,"curve":8,"defence":8}}.\
{"id":"kit-101","name":"Jamaica Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth101","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-102","name":"Panama Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth102","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-103","name":"Curaçao Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth103","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-104","name":"Big Bear","category":"kit","inGame":false,"tier":"legendary","source":"vantolo","v1":"cloth104"}.\
{"id":"kit-105","name":"Android","category":"kit","inGame":true,"source":"vantolo","v1":"cloth105"}.\
{"id":"kit-106","name":"Scotland Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth106","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-107","name":"Wales Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth107","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-108","name":"Ireland Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth108","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-109","name":"Northern Ireland Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth109","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-110","name":"Türkiye Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth110","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-111","name":"Greece Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth111","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-112","name":"Norway Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth112","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-113","name":"Knight Armor","category":"kit","inGame":true,"source":"vantolo","v1":"cloth113","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":7,"curve":11,"defence":6}}.\
{"id":"kit-114","name":"Cupcake Dress","category":"kit","inGame":true,"source":"vantolo","v1":"cloth114","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":7,"curve":11,"defence":6}}.\
{"id":"kit-115","name":"Golden Glory Jersey","category":"kit","inGame":true,"source":"vantolo","v1":"cloth115","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":8,"curve":8,"defence":8}}.\
{"id":"kit-116","name":"Armadillo Shirt","category":"kit","inGame":true,"source":"vantolo","v1":"cloth116"}.\
{"id":"kit-117","name":"Racer Suit","category":"kit","inGame":true,"source":"vantolo","v1":"cloth117","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":11,"curve":7,"defence":6}}.\
{"id":"kit-118","name":"Riding Coat","category":"kit","inGame":true,"source":"vantolo","v1":"cloth118","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"stats":{"attack":8,"curve":8,"defence":8}}.\
{"id":"kit-119","name":"Boxer Robe","category":"kit","inGame":true,"source":"vantolo","v1":"cloth119","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"stats":{"attack":11,"curve":7,"defence":6}}.\
{"id":"kit-124","name":"Finland Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth124","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-125","name":"Iceland Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth125","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-126","name":"Austria Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth126","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-127","name":"Czechia Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth127","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-128","name":"Ukraine Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth128","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-132","name":"Serbia Jersey","category":"kit","inGame":true,"brand":true,"source":"vantolo","v1":"cloth132","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-133","name":"Vampire Cape","category":"kit","inGame":true,"source":"vantolo","v1":"cloth133","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":7,"curve":11,"defence":6}}.\
{"id":"kit-134","name":"Skeleton Suit","category":"kit","inGame":true,"source":"vantolo","v1":"cloth134","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":11,"curve":7,"defence":6}}.\
{"id":"kit-135","name":"Snowman Costume","category":"kit","inGame":true,"source":"vantolo","v1":"cloth135","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":8,"curve":8,"defence":8}}.\
{"id":"kit-136","name":"Sheep Costume","category":"kit","inGame":true,"source":"vantolo","v1":"cloth136","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":6,"curve":7,"defence":11}}.\
{"id":"kit-137","name":"Genie Vest","category":"kit","inGame":true,"source":"vantolo","v1":"cloth137","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":11,"curve":7,"defence":6}}.\
{"id":"kit-138","name":"Pharaoh Tunic","category":"kit","inGame":true,"source":"vantolo","v1":"cloth138","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":7,"curve":11,"defence":6}}.\
{"id":"kit-139","name":"Dino Costume","category":"kit","inGame":true,"source":"vantolo","v1":"cloth139","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":6,"curve":7,"defence":11}}.\
{"id":"kit-140","name":"Caveman Pelt","category":"kit","inGame":true,"source":"vantolo","v1":"cloth140","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":11,"curve":7,"defence":6}}.\
{"id":"kit-141","name":"Cupid Tunic","category":"kit","inGame":true,"source":"vantolo","v1":"cloth141","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":8,"curve":8,"defence":8}}.\
{"id":"kit-142","name":"Santa Claus Coat","category":"kit","inGame":true,"source":"vantolo","v1":"cloth142","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":7,"curve":11,"defence":6}}.\
{"id":"kit-143","name":"Elf Tunic","category":"kit","inGame":true,"source":"vantolo","v1":"cloth143","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":7,"curve":11,"defence":6}}.\
{"id":"kit-144","name":"Founders Home","category":"kit","inGame":true,"source":"vantolo","v1":"cloth144"}.\
{"id":"kit-145","name":"Founders Away","category":"kit","inGame":true,"source":"vantolo","v1":"cloth145"}.\
{"id":"kit-146","name":"Samurai Armor","category":"kit","inGame":true,"source":"vantolo","v1":"cloth146","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":11,"curve":7,"defence":6}}.\
{"id":"kit-147","name":"Aviator Jersey","category":"kit","inGame":true,"source":"vantolo","v1":"cloth515"}.\
{"id":"kit-148","name":"Chemical Soldier Suit","category":"kit","inGame":true,"source":"vantolo","v1":"cloth148","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":6,"curve":7,"defence":11}}.\
{"id":"kit-149","name":"Sailor Jersey","category":"kit","inGame":true,"source":"vantolo","v1":"cloth517"}.\
{"id":"kit-150","name":"Musketeer Jersey","category":"kit","inGame":true,"source":"vantolo","v1":"cloth518"}.\
{"id":"kit-151","name":"Robot Costume","category":"kit","inGame":true,"source":"vantolo","v1":"cloth151","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":11,"curve":7,"defence":6}}.\
{"id":"kit-152","name":"Scientist Coat","category":"kit","inGame":true,"source":"vantolo","v1":"cloth152","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":7,"curve":11,"defence":6}}.\
{"id":"kit-153","name":"Snow Suit","category":"kit","inGame":true,"source":"vantolo","v1":"cloth153","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":6,"curve":7,"defence":11}}.\
{"id":"kit-154","name":"Spring Festival Coat","category":"kit","inGame":true,"source":"vantolo","v1":"cloth154","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":7,"curve":11,"defence":6}}.\
{"id":"kit-155","name":"Panda Costume","category":"kit","inGame":true,"source":"vantolo","v1":"cloth155","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":6,"curve":7,"defence":11}}.\
{"id":"kit-156","name":"God of Wealth Robe","category":"kit","inGame":true,"source":"vantolo","v1":"cloth156","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":11,"curve":7,"defence":6}}.\
{"id":"kit-157","name":"Lion Dance Costume","category":"kit","inGame":true,"source":"vantolo","v1":"cloth157","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":11,"curve":7,"defence":6}}.\
{"id":"kit-158","name":"Monkey King Armor","category":"kit","inGame":true,"source":"vantolo","v1":"cloth158","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":11,"curve":7,"defence":6}}.\
{"id":"kit-159","name":"Pink Rabbit Costume","category":"kit","inGame":true,"source":"vantolo","v1":"cloth159","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":6,"curve":7,"defence":11}}.\
{"id":"kit-160","name":"Gladiator Armor","category":"kit","inGame":true,"source":"vantolo","v1":"cloth160","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":6,"curve":7,"defence":11}}.\
{"id":"kit-161","name":"Bumblebee Costume","category":"kit","inGame":true,"source":"vantolo","v1":"cloth161","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":6,"curve":7,"defence":11}}.\
{"id":"kit-162","name":"Royal Robe","category":"kit","inGame":true,"source":"vantolo","v1":"cloth162","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":11,"curve":7,"defence":6}}.\
{"id":"kit-163","name":"Frost Giant Costume","category":"kit","inGame":true,"source":"vantolo","v1":"cloth531"}.\
{"id":"kit-164","name":"Nesting Doll Dress","category":"kit","inGame":true,"source":"vantolo","v1":"cloth164","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":6,"curve":7,"defence":11}}.\
{"id":"kit-165","name":"Plague Doctor Coat","category":"kit","inGame":true,"source":"vantolo","v1":"cloth165","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":6,"curve":7,"defence":11}}.\
{"id":"kit-166","name":"Peking Opera Robe","category":"kit","inGame":true,"source":"vantolo","v1":"cloth166","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":7,"curve":11,"defence":6}}.\
{"id":"kit-167","name":"Jack-o-Lantern Costume","category":"kit","inGame":true,"source":"vantolo","v1":"cloth167","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":6,"curve":7,"defence":11}}.\
{"id":"kit-168","name":"Gingerbread Costume","category":"kit","inGame":true,"source":"vantolo","v1":"cloth168","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":8,"curve":8,"defence":8}}.\
{"id":"kit-169","name":"Reindeer Costume","category":"kit","inGame":true,"source":"vantolo","v1":"cloth169","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":8,"curve":8,"defence":8}}.\
{"id":"kit-170","name":"Nutcracker Coat","category":"kit","inGame":true,"source":"vantolo","v1":"cloth170","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":7,"curve":11,"defence":6}}.\
{"id":"kit-171","name":"Punk Pig Jacket","category":"kit","inGame":true,"source":"vantolo","v1":"cloth171","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":11,"curve":7,"defence":6}}.\
{"id":"kit-172","name":"Fawn Costume","category":"kit","inGame":true,"source":"vantolo","v1":"cloth172","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":6,"curve":7,"defence":11}}.\
{"id":"kit-173","name":"Shark Costume","category":"kit","inGame":true,"source":"vantolo","v1":"cloth173","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":6,"curve":7,"defence":11}}.\
{"id":"kit-174","name":"China Doll Dress","category":"kit","inGame":true,"source":"vantolo","v1":"cloth174","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":7,"curve":11,"defence":6}}.\
{"id":"kit-175","name":"Laurel Tunic","category":"kit","inGame":true,"source":"vantolo","v1":"cloth175","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":8,"curve":8,"defence":8}}.\
{"id":"kit-176","name":"Forest Spirit Tunic","category":"kit","inGame":true,"source":"vantolo","v1":"cloth176"}.\
{"id":"kit-177","name":"Tomb Mummy Suit","category":"kit","inGame":true,"source":"vantolo","v1":"cloth177"}.\
{"id":"kit-182","name":"Academy Jersey","category":"kit","inGame":true,"source":"vantolo","v1":"cloth182","shop":{"currency":"gold","price":1000,"days":null,"level":5,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-183","name":"Tuxedo","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth183"}.\
{"id":"kit-184","name":"Training Stripes Kit","category":"kit","inGame":false,"tier":"common","source":"tavlo-own","v1":"cloth600"}.\
{"id":"kit-185","name":"Night Runner Jersey","category":"kit","inGame":false,"tier":"rare","source":"tavlo-own","v1":"cloth601"}.\
{"id":"kit-186","name":"Thunder Jersey","category":"kit","inGame":false,"tier":"epic","source":"tavlo-own","v1":"cloth602"}.\
{"id":"kit-187","name":"Golden Lion Jersey","category":"kit","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"cloth603"}.\
{"id":"kit-188","name":"Dragon Jersey","category":"kit","inGame":false,"tier":"mythic","source":"tavlo-own","v1":"cloth604"}.\
{"id":"kit-189","name":"Training Stripes Kit (Lime)","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth610"}.\
{"id":"kit-190","name":"Night Runner Jersey (Sunset)","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth611"}.\
{"id":"kit-191","name":"Thunder Jersey (Scarlet)","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth612"}.\
{"id":"kit-192","name":"Golden Lion Jersey (Carbon)","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth613"}.\
{"id":"kit-193","name":"Training Stripes Kit (Fade)","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth620"}.\
{"id":"kit-194","name":"Night Runner Jersey (Fade)","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth621"}.\
{"id":"kit-195","name":"Thunder Jersey (Fade)","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth622"}.\
{"id":"kit-196","name":"Golden Lion Jersey (Fade)","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth623"}.\
{"id":"kit-197","name":"Dragon Jersey (Fade)","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth624"}.\
{"id":"kit-198","name":"Battle Armor","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth198","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":8,"curve":8,"defence":8}}.\
{"id":"kit-199","name":"Phoenix Jersey","category":"kit","inGame":true,"source":"tavlo-own","girlCut":true,"v1":"cloth199","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":8,"curve":8,"defence":8}}.\
{"id":"kit-200","name":"Phoenix Girls' Jersey","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth200"}.\
{"id":"kit-201","name":"Pirate Suit","category":"kit","inGame":true,"source":"tavlo-own","girlCut":true,"v1":"cloth201","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":11,"curve":7,"defence":6}}.\
{"id":"kit-202","name":"Pirate Girls' Suit","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth202"}.\
{"id":"kit-203","name":"Astronaut Suit","category":"kit","inGame":true,"source":"tavlo-own","girlCut":true,"v1":"cloth203","shop":{"currency":"cash","price":500,"days":10,"level":1,"hidden":false},"stats":{"attack":8,"curve":8,"defence":8}}.\
{"id":"kit-204","name":"Astronaut Girls' Suit","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth204"}.\
{"id":"kit-205","name":"Viking Tunic","category":"kit","inGame":true,"source":"tavlo-own","girlCut":true,"v1":"cloth205","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":11,"curve":7,"defence":6}}.\
{"id":"kit-206","name":"Viking Girls' Tunic","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth206"}.\
{"id":"kit-207","name":"Ice King Robe","category":"kit","inGame":true,"source":"tavlo-own","girlCut":true,"v1":"cloth207","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":6,"curve":7,"defence":11}}.\
{"id":"kit-208","name":"Ice Queen Robe","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth208"}.\
{"id":"kit-209","name":"Young Wizard Robe","category":"kit","inGame":true,"source":"tavlo-own","girlCut":true,"v1":"cloth209","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":7,"curve":11,"defence":6}}.\
{"id":"kit-210","name":"Young Witch Robe","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth210"}.\
{"id":"kit-211","name":"Blaze Jersey","category":"kit","inGame":true,"source":"tavlo-own","girlCut":true,"v1":"cloth211","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":11,"curve":7,"defence":6}}.\
{"id":"kit-212","name":"Blaze Girls' Jersey","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth212"}.\
{"id":"kit-213","name":"Host Jersey","category":"kit","inGame":true,"source":"tavlo-own","girlCut":true,"v1":"cloth213","shop":{"currency":"cash","price":125,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":8,"curve":8,"defence":8}}.\
{"id":"kit-214","name":"Host Girls' Jersey","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth214"}.\
{"id":"kit-215","name":"Amber Town Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth215","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-216","name":"Amber Town Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth216","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-217","name":"Amber Town Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth217","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-218","name":"Anchor SC Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth218","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-219","name":"Anchor SC Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth219","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-220","name":"Anchor SC Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth220","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-221","name":"Arrow City Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth221","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-222","name":"Arrow City Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth222","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-223","name":"Arrow City Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth223","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-224","name":"Badger Vale Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth224","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-225","name":"Badger Vale Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth225","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-226","name":"Badger Vale Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth226","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-227","name":"Bell Rovers Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth227","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-228","name":"Bell Rovers Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth228","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-229","name":"Bell Rovers Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth229","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-230","name":"Bridge End Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth230","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-231","name":"Bridge End Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth231","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-232","name":"Bridge End Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth232","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-233","name":"Comet FC Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth233","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-234","name":"Comet FC Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth234","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-235","name":"Copper Hill Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth235","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-236","name":"Copper Hill Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth236","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-237","name":"Copper Hill Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth237","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-238","name":"Coral Bay Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth238","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-239","name":"Coral Bay Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth239","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-240","name":"Crown Park Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth240","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-241","name":"Crown Park Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth241","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-242","name":"Crown Park Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth242","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-243","name":"Dolphin SC Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth243","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-244","name":"Dolphin SC Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth244","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-245","name":"Dolphin SC Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth245","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-246","name":"Dragon Gate Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth246","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-247","name":"Dragon Gate Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth247","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-248","name":"Echo Valley Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth248","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-249","name":"Echo Valley Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth249","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-250","name":"Falcon Ridge Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth250","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-251","name":"Falcon Ridge Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth251","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-252","name":"Falcon Ridge Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth252","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-253","name":"Fern Athletic Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth253","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-254","name":"Fern Athletic Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth254","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-255","name":"Flame United Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth255","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-256","name":"Flame United Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth256","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-257","name":"Fox Hollow Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth257","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-258","name":"Fox Hollow Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth258","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-259","name":"Gale Port Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth259","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-260","name":"Gale Port Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth260","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-261","name":"Granite FC Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth261","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-262","name":"Granite FC Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth262","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-263","name":"Hornet Lane Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth263","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-264","name":"Hornet Lane Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth264","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-265","name":"Ivy Wanderers Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth265","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-266","name":"Ivy Wanderers Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth266","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-267","name":"Ivy Wanderers Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth267","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-268","name":"Jade Rovers Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth268","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-269","name":"Jade Rovers Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth269","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-270","name":"Jade Rovers Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth270","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-271","name":"Kingfisher FC Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth271","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-272","name":"Kingfisher FC Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth272","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-273","name":"Kingfisher FC Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth273","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-274","name":"Lantern Quay Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth274","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-275","name":"Lantern Quay Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth275","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-276","name":"Lantern Quay Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth276","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-277","name":"Lynx Forest Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth277","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-278","name":"Lynx Forest Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth278","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-279","name":"Lynx Forest Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth279","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-280","name":"Maple Town Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth280","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-281","name":"Maple Town Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth281","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-282","name":"Maple Town Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth282","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-283","name":"Meridian SC Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth283","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-284","name":"Meridian SC Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth284","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-285","name":"Meridian SC Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth285","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-286","name":"Northlight Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth286","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-287","name":"Northlight Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth287","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-288","name":"Northlight Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth288","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-289","name":"Oakfield Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth289","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-290","name":"Oakfield Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth290","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-291","name":"Morocco Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth291"}.\
{"id":"kit-292","name":"South Korea Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth292"}.\
{"id":"kit-293","name":"Spain Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth293"}.\
{"id":"kit-294","name":"Japan Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth294"}.\
{"id":"kit-295","name":"Iran Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth295"}.\
{"id":"kit-296","name":"Mexico Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth296"}.\
{"id":"kit-297","name":"Germany Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth297"}.\
{"id":"kit-298","name":"Italy Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth298"}.\
{"id":"kit-299","name":"France Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth299"}.\
{"id":"kit-300","name":"Brazil Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth300"}.\
{"id":"kit-301","name":"England Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth301"}.\
{"id":"kit-302","name":"Türkiye Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth302"}.\
{"id":"kit-303","name":"Argentina Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth303"}.\
{"id":"kit-304","name":"Croatia Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth304"}.\
{"id":"kit-305","name":"Netherlands Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth305"}.\
{"id":"kit-306","name":"Uruguay Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth306"}.\
{"id":"kit-307","name":"Portugal Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth307"}.\
{"id":"kit-308","name":"Comet FC Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth308"}.\
{"id":"kit-309","name":"Coral Bay Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth309"}.\
{"id":"kit-310","name":"Dragon Gate Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth310"}.\
{"id":"kit-311","name":"Echo Valley Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth311"}.\
{"id":"kit-312","name":"Fern Athletic Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth312"}.\
{"id":"kit-313","name":"Flame United Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth313"}.\
{"id":"kit-314","name":"Granite FC Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth314"}.\
{"id":"kit-315","name":"Fox Hollow Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth315"}.\
{"id":"kit-316","name":"Gale Port Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth316"}.\
{"id":"kit-317","name":"Hornet Lane Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth317"}.\
{"id":"kit-318","name":"Oakfield Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth318","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-319","name":"Orion City Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth319","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-320","name":"Orion City Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth320","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-321","name":"Orion City Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth321","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-322","name":"Panther Creek Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth322","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-323","name":"Panther Creek Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth323","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-324","name":"Panther Creek Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth324","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-325","name":"Quarry Boys Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth325","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-326","name":"Quarry Boys Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth326","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-327","name":"Quarry Boys Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth327","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-328","name":"Raven Tower Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth328","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-329","name":"Raven Tower Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth329","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-330","name":"Raven Tower Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth330","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-331","name":"Salt Harbour Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth331","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-332","name":"Salt Harbour Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth332","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-333","name":"Salt Harbour Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth333","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-334","name":"Summit FC Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth334","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-335","name":"Summit FC Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth335","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-336","name":"Summit FC Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth336","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-337","name":"Tiger Coast Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth337","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-338","name":"Tiger Coast Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth338","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-339","name":"Tiger Coast Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth339","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-340","name":"Violet Star Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth340","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-341","name":"Violet Star Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth341","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-342","name":"Violet Star Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth342","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-343","name":"Willow Green Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth343","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-344","name":"Willow Green Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth344","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-345","name":"Willow Green Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth345","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-346","name":"Castle Moor Home","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth346","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-347","name":"Castle Moor Away","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth347","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":true},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-348","name":"Romania Jersey","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth348","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-349","name":"Hungary Jersey","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth349","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-350","name":"Georgia Jersey","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth350","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-351","name":"Armenia Jersey","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth351","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-352","name":"Azerbaijan Jersey","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth352","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-353","name":"Kazakhstan Jersey","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth353","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-354","name":"Tajikistan Jersey","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth354","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-355","name":"Afghanistan Jersey","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth355","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-356","name":"Pakistan Jersey","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth356","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-357","name":"Jordan Jersey","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth357","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-358","name":"Oman Jersey","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth358","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-359","name":"Kenya Jersey","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth359","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-360","name":"Estonia Jersey","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth360","shop":{"currency":"gold","price":150,"days":10,"level":1,"hidden":false},"stats":{"attack":6,"curve":6,"defence":6}}.\
{"id":"kit-361","name":"Castle Moor Keeper","category":"kit","inGame":true,"brand":true,"source":"tavlo-own","v1":"cloth361"}.\
{"id":"kit-362","name":"Pyjama Shirt","category":"kit","inGame":false,"tier":"common","source":"tavlo-own","v1":"cloth362"}.\
{"id":"kit-363","name":"Lumberjack Shirt","category":"kit","inGame":false,"tier":"common","source":"tavlo-own","v1":"cloth363"}.\
{"id":"kit-364","name":"Camo Jersey","category":"kit","inGame":false,"tier":"common","source":"tavlo-own","v1":"cloth364"}.\
{"id":"kit-365","name":"Builder Vest","category":"kit","inGame":false,"tier":"common","source":"tavlo-own","v1":"cloth365"}.\
{"id":"kit-366","name":"Argyle Shirt","category":"kit","inGame":false,"tier":"common","source":"tavlo-own","v1":"cloth366"}.\
{"id":"kit-367","name":"Tropical Shirt","category":"kit","inGame":false,"tier":"rare","source":"tavlo-own","v1":"cloth367"}.\
{"id":"kit-368","name":"Tie-Dye Shirt","category":"kit","inGame":false,"tier":"rare","source":"tavlo-own","v1":"cloth368"}.\
{"id":"kit-369","name":"Watermelon Jersey","category":"kit","inGame":false,"tier":"rare","source":"tavlo-own","v1":"cloth369"}.\
{"id":"kit-370","name":"Zebra Jersey","category":"kit","inGame":false,"tier":"rare","source":"tavlo-own","v1":"cloth370"}.\
{"id":"kit-371","name":"Leopard Jersey","category":"kit","inGame":false,"tier":"rare","source":"tavlo-own","v1":"cloth371"}.\
{"id":"kit-372","name":"Cow Jersey","category":"kit","inGame":false,"tier":"rare","source":"tavlo-own","v1":"cloth372"}.\
{"id":"kit-373","name":"Pixel Jersey","category":"kit","inGame":false,"tier":"rare","source":"tavlo-own","v1":"cloth373"}.\
{"id":"kit-374","name":"Pizza Jersey","category":"kit","inGame":false,"tier":"rare","source":"tavlo-own","v1":"cloth374"}.\
{"id":"kit-375","name":"Cloud Jersey","category":"kit","inGame":false,"tier":"rare","source":"tavlo-own","v1":"cloth375"}.\
{"id":"kit-376","name":"Karate Suit","category":"kit","inGame":false,"tier":"rare","source":"tavlo-own","v1":"cloth376"}.\
{"id":"kit-377","name":"Winter Sweater","category":"kit","inGame":false,"tier":"rare","source":"tavlo-own","v1":"cloth377"}.\
{"id":"kit-378","name":"Banana Jersey","category":"kit","inGame":false,"tier":"rare","source":"tavlo-own","v1":"cloth378"}.\
{"id":"kit-379","name":"Piano Jersey","category":"kit","inGame":false,"tier":"rare","source":"tavlo-own","v1":"cloth379"}.\
{"id":"kit-380","name":"Graffiti Jersey","category":"kit","inGame":false,"tier":"epic","source":"tavlo-own","v1":"cloth380"}.\
{"id":"kit-381","name":"Circuit Jersey","category":"kit","inGame":false,"tier":"epic","source":"tavlo-own","v1":"cloth381"}.\
{"id":"kit-382","name":"Wave Jersey","category":"kit","inGame":false,"tier":"epic","source":"tavlo-own","v1":"cloth382"}.\
{"id":"kit-383","name":"Blossom Jersey","category":"kit","inGame":false,"tier":"epic","source":"tavlo-own","v1":"cloth383"}.\
{"id":"kit-384","name":"Stained Glass Jersey","category":"kit","inGame":false,"tier":"epic","source":"tavlo-own","v1":"cloth384"}.\
{"id":"kit-385","name":"Retro Sunset Jersey","category":"kit","inGame":false,"tier":"epic","source":"tavlo-own","v1":"cloth385"}.\
{"id":"kit-386","name":"Tiger Jersey","category":"kit","inGame":false,"tier":"epic","source":"tavlo-own","v1":"cloth386"}.\
{"id":"kit-387","name":"Jungle Jersey","category":"kit","inGame":false,"tier":"epic","source":"tavlo-own","v1":"cloth387"}.\
{"id":"kit-388","name":"Comic Jersey","category":"kit","inGame":false,"tier":"epic","source":"tavlo-own","v1":"cloth388"}.\
{"id":"kit-389","name":"Aquarium Jersey","category":"kit","inGame":false,"tier":"epic","source":"tavlo-own","v1":"cloth389"}.\
{"id":"kit-390","name":"Seraph","category":"kit","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"cloth390"}.\
{"id":"kit-391","name":"Void Walker","category":"kit","inGame":false,"tier":"mythic","source":"tavlo-own","v1":"cloth391"}.\
{"id":"kit-392","name":"Peacock","category":"kit","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"cloth392"}.\
{"id":"kit-393","name":"Sun Emperor","category":"kit","inGame":false,"tier":"mythic","source":"tavlo-own","v1":"cloth393"}.\
{"id":"kit-394","name":"Steam Engineer","category":"kit","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"cloth394"}.\
{"id":"kit-395","name":"Monarch","category":"kit","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"cloth395"}.\
{"id":"kit-396","name":"Rose 1/1","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth396"}.\
{"id":"kit-397","name":"Kraken","category":"kit","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"cloth397"}.\
{"id":"kit-398","name":"Blueprint 1/1","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth398"}.\
{"id":"kit-399","name":"Jet Ace","category":"kit","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"cloth399"}.\
{"id":"kit-400","name":"Porcelain 1/1","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth400"}.\
{"id":"kit-401","name":"Nine Tails","category":"kit","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"cloth401"}.\
{"id":"kit-402","name":"Hologram 1/1","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth402"}.\
{"id":"kit-403","name":"Black Knight","category":"kit","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"cloth403"}.\
{"id":"kit-404","name":"Honeycomb 1/1","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth404"}.\
{"id":"kit-405","name":"Goal Jersey","category":"kit","inGame":false,"tier":"epic","source":"tavlo-own","v1":"cloth405"}.\
{"id":"kit-406","name":"Tile Jersey","category":"kit","inGame":false,"tier":"epic","source":"tavlo-own","v1":"cloth406"}.\
{"id":"kit-407","name":"Ice Cream Jersey","category":"kit","inGame":false,"tier":"epic","source":"tavlo-own","v1":"cloth407"}.\
{"id":"kit-408","name":"Turtle Suit","category":"kit","inGame":false,"tier":"epic","source":"tavlo-own","v1":"cloth408"}.\
{"id":"kit-409","name":"Matador Jacket","category":"kit","inGame":false,"tier":"epic","source":"tavlo-own","v1":"cloth409"}.\
{"id":"kit-410","name":"Firefighter Coat","category":"kit","inGame":false,"tier":"epic","source":"tavlo-own","v1":"cloth410"}.\
{"id":"kit-411","name":"Marble Jersey","category":"kit","inGame":false,"tier":"epic","source":"tavlo-own","v1":"cloth411"}.\
{"id":"kit-412","name":"Spider Jersey","category":"kit","inGame":false,"tier":"epic","source":"tavlo-own","v1":"cloth412"}.\
{"id":"kit-413","name":"Scarab","category":"kit","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"cloth413"}.\
{"id":"kit-414","name":"Autumn 1/1","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth414"}.\
{"id":"kit-415","name":"Mountain Jersey","category":"kit","inGame":false,"tier":"epic","source":"tavlo-own","v1":"cloth415"}.\
{"id":"kit-416","name":"Skyline Jersey","category":"kit","inGame":false,"tier":"epic","source":"tavlo-own","v1":"cloth416"}.\
{"id":"kit-417","name":"Oil Slick Jersey","category":"kit","inGame":false,"tier":"epic","source":"tavlo-own","v1":"cloth417"}.\
{"id":"kit-418","name":"Lifebuoy Suit","category":"kit","inGame":false,"tier":"epic","source":"tavlo-own","v1":"cloth418"}.\
{"id":"kit-419","name":"Firework Jersey","category":"kit","inGame":false,"tier":"epic","source":"tavlo-own","v1":"cloth419"}.\
{"id":"kit-420","name":"Maze Jersey","category":"kit","inGame":false,"tier":"epic","source":"tavlo-own","v1":"cloth420"}.\
{"id":"kit-421","name":"Immortal Guard","category":"kit","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"cloth421"}.\
{"id":"kit-422","name":"Bullion 1/1","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth422"}.\
{"id":"kit-423","name":"Disco King","category":"kit","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"cloth423"}.\
{"id":"kit-424","name":"Glitch 1/1","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth424"}.\
{"id":"kit-425","name":"Night Bat","category":"kit","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"cloth425"}.\
{"id":"kit-426","name":"Sapphire 1/1","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth426"}.\
{"id":"kit-427","name":"Aurora 1/1","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth427"}.\
{"id":"kit-428","name":"Sunflower 1/1","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth428"}.\
{"id":"kit-429","name":"Lagoon 1/1","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth429"}.\
{"id":"kit-430","name":"Amethyst 1/1","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth430"}.\
{"id":"kit-431","name":"X-Ray 1/1","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth431"}.\
{"id":"kit-432","name":"Carpet 1/1","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth432"}.\
{"id":"kit-433","name":"Clockwork 1/1","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth433"}.\
{"id":"kit-434","name":"Zodiac 1/1","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth434"}.\
{"id":"kit-435","name":"Nebula 1/1","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth435"}.\
{"id":"kit-436","name":"Jellyfish 1/1","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth436"}.\
{"id":"kit-437","name":"Dune 1/1","category":"kit","inGame":true,"source":"tavlo-own","v1":"cloth437"}.\
{"id":"kit-438","name":"Simurgh","category":"kit","inGame":false,"tier":"mythic","source":"tavlo-own","v1":"cloth438"}.\
{"id":"kit-439","name":"Emerald Serpent","category":"kit","inGame":false,"tier":"mythic","source":"tavlo-own","v1":"cloth439"}.\
{"id":"kit-440","name":"Star Sovereign","category":"kit","inGame":false,"tier":"mythic","source":"tavlo-own","v1":"cloth440"}.\
{"id":"kit-441","name":"Storm Bringer","category":"kit","inGame":false,"tier":"mythic","source":"tavlo-own","v1":"cloth441"}.\
{"id":"kit-442","name":"Magma Titan","category":"kit","inGame":false,"tier":"mythic","source":"tavlo-own","v1":"cloth442"}.\
{"id":"hair-001","name":"Short Hair","category":"hair","inGame":true,"source":"vantolo","v1":"hair01","shop":{"currency":null,"price":0,"days":null,"level":1,"hidden":false}}.\
{"id":"hair-002","name":"Buzz Cut","category":"hair","inGame":true,"source":"vantolo","v1":"hair02","shop":{"currency":"gold","price":10,"days":null,"level":1,"hidden":false}}.\
{"id":"hair-003","name":"Quiff","category":"hair","inGame":true,"source":"vantolo","v1":"hair03","shop":{"currency":"gold","price":30,"days":null,"level":1,"hidden":false}}.\
{"id":"hair-004","name":"Side Parting","category":"hair","inGame":true,"source":"vantolo","v1":"hair04","shop":{"currency":"gold","price":50,"days":null,"level":1,"hidden":false}}.\
{"id":"hair-005","name":"Spiky Hair","category":"hair","inGame":true,"source":"vantolo","v1":"hair05","shop":{"currency":"gold","price":40,"days":null,"level":2,"hidden":false}}.\
{"id":"hair-006","name":"Blond Crop","category":"hair","inGame":true,"source":"vantolo","v1":"hair06","shop":{"currency":"gold","price":60,"days":null,"level":1,"hidden":false}}.\
{"id":"hair-007","name":"Ginger Curls","category":"hair","inGame":true,"source":"vantolo","v1":"hair07","shop":{"currency":"gold","price":80,"days":null,"level":3,"hidden":false}}.\
{"id":"hair-008","name":"Flat Top","category":"hair","inGame":true,"source":"vantolo","v1":"hair08","shop":{"currency":"gold","price":100,"days":null,"level":2,"hidden":false}}.\
{"id":"hair-009","name":"Mohawk","category":"hair","inGame":true,"source":"vantolo","v1":"hair09","shop":{"currency":"gold","price":70,"days":null,"level":4,"hidden":false}}.\
{"id":"hair-010","name":"Afro","category":"hair","inGame":true,"source":"vantolo","v1":"hair10","shop":{"currency":"gold","price":120,"days":null,"level":5,"hidden":false}}.\
{"id":"hair-011","name":"Bowl Cut","category":"hair","inGame":true,"source":"vantolo","v1":"hair11","shop":{"currency":"gold","price":150,"days":null,"level":1,"hidden":false}}.\
{"id":"hair-012","name":"Ponytail","category":"hair","inGame":true,"source":"vantolo","v1":"hair12","shop":{"currency":"gold","price":90,"days":null,"level":1,"hidden":false}}.\
{"id":"hair-013","name":"Surfer Hair","category":"hair","inGame":true,"source":"vantolo","v1":"hair13","shop":{"currency":"gold","price":200,"days":null,"level":1,"hidden":false}}.\
{"id":"hair-014","name":"Dreadlocks","category":"hair","inGame":true,"source":"vantolo","v1":"hair14","shop":{"currency":"gold","price":250,"days":null,"level":2,"hidden":false}}.\
{"id":"hair-015","name":"Cornrows","category":"hair","inGame":true,"source":"vantolo","v1":"hair15","shop":{"currency":"gold","price":10,"days":null,"level":1,"hidden":false}}.\
{"id":"hair-016","name":"Bald","category":"hair","inGame":true,"source":"vantolo","v1":"hair16","shop":{"currency":"gold","price":30,"days":null,"level":3,"hidden":false}}.\
{"id":"hair-017","name":"Pigtails","category":"hair","inGame":true,"source":"vantolo","v1":"hair17","shop":{"currency":"gold","price":50,"days":30,"level":2,"hidden":false,"body":"girl"}}.\
{"id":"hair-018","name":"Pompadour","category":"hair","inGame":true,"source":"vantolo","v1":"hair18","shop":{"currency":"gold","price":40,"days":30,"level":4,"hidden":false}}.\
{"id":"hair-019","name":"Undercut","category":"hair","inGame":true,"source":"vantolo","v1":"hair19","shop":{"currency":"gold","price":60,"days":30,"level":5,"hidden":false}}.\
{"id":"hair-020","name":"Silver Fox","category":"hair","inGame":true,"source":"vantolo","v1":"hair20","shop":{"currency":"gold","price":80,"days":30,"level":1,"hidden":false}}.\
{"id":"hair-021","name":"Bob","category":"hair","inGame":true,"source":"vantolo","v1":"hair21","shop":{"currency":null,"price":0,"days":null,"level":1,"hidden":false}}.\
{"id":"hair-022","name":"Messy Hair","category":"hair","inGame":true,"source":"vantolo","v1":"hair22","shop":{"currency":"gold","price":100,"days":30,"level":1,"hidden":false}}.\
{"id":"hair-023","name":"Baseball Cap","category":"hair","inGame":true,"source":"vantolo","v1":"hair23","shop":{"currency":"cash","price":20,"days":30,"level":1,"hidden":false},"stats":{"attack":1,"curve":0,"defence":0}}.\
{"id":"hair-024","name":"Beanie","category":"hair","inGame":true,"source":"vantolo","v1":"hair24","shop":{"currency":"cash","price":20,"days":30,"level":1,"hidden":false},"stats":{"attack":0,"curve":0,"defence":1}}.\
{"id":"hair-025","name":"Bucket Hat","category":"hair","inGame":true,"source":"vantolo","v1":"hair25","shop":{"currency":"cash","price":25,"days":30,"level":1,"hidden":false},"stats":{"attack":0,"curve":1,"defence":0}}.\
{"id":"hair-026","name":"Top Hat","category":"hair","inGame":true,"source":"vantolo","v1":"hair26","shop":{"currency":"cash","price":40,"days":30,"level":1,"hidden":false},"stats":{"attack":1,"curve":1,"defence":1}}.\
{"id":"hair-027","name":"Bandana","category":"hair","inGame":true,"source":"vantolo","v1":"hair27","shop":{"currency":"cash","price":15,"days":30,"level":1,"hidden":false},"stats":{"attack":1,"curve":1,"defence":0}}.\
{"id":"hair-028","name":"Topknot","category":"hair","inGame":true,"source":"vantolo","v1":"hair28","shop":{"currency":"gold","price":70,"days":30,"level":1,"hidden":false}}.\
{"id":"hair-029","name":"Blue Spikes","category":"hair","inGame":true,"source":"vantolo","v1":"hair29","shop":{"currency":"gold","price":120,"days":30,"level":2,"hidden":false}}.\
{"id":"hair-030","name":"Pixie Cut","category":"hair","inGame":true,"source":"vantolo","v1":"hair30","shop":{"currency":"gold","price":150,"days":30,"level":1,"hidden":false}}.\
{"id":"hair-031","name":"Curtains","category":"hair","inGame":true,"source":"vantolo","v1":"hair31","shop":{"currency":"gold","price":90,"days":30,"level":3,"hidden":false}}.\
{"id":"hair-032","name":"Bleached Hair","category":"hair","inGame":true,"source":"vantolo","v1":"hair32","shop":{"currency":"gold","price":200,"days":30,"level":2,"hidden":false}}.\
{"id":"hair-033","name":"Pink Mohawk","category":"hair","inGame":true,"source":"vantolo","v1":"hair33","shop":{"currency":"gold","price":250,"days":30,"level":4,"hidden":false}}.\
{"id":"hair-034","name":"Twists","category":"hair","inGame":true,"source":"vantolo","v1":"hair34","shop":{"currency":"gold","price":10,"days":30,"level":5,"hidden":false}}.\
{"id":"hair-035","name":"Sweatband","category":"hair","inGame":true,"source":"vantolo","v1":"hair35","shop":{"currency":"cash","price":6,"days":30,"level":1,"hidden":false},"stats":{"attack":1,"curve":0,"defence":0}}.\
{"id":"hair-036","name":"Long Braid","category":"hair","inGame":true,"source":"vantolo","v1":"hair36","shop":{"currency":"gold","price":30,"days":30,"level":1,"hidden":false}}.\
{"id":"hair-037","name":"Slick Hair","category":"hair","inGame":true,"source":"vantolo","v1":"hair37","shop":{"currency":"gold","price":50,"days":30,"level":1,"hidden":false}}.\
{"id":"hair-038","name":"Emo Fringe","category":"hair","inGame":true,"source":"vantolo","v1":"hair38","shop":{"currency":"gold","price":40,"days":30,"level":1,"hidden":false}}.\
{"id":"hair-039","name":"Monk Hair","category":"hair","inGame":true,"source":"vantolo","v1":"hair39","shop":{"currency":"gold","price":60,"days":30,"level":2,"hidden":false}}.\
{"id":"hair-040","name":"Lightning Fade","category":"hair","inGame":true,"source":"vantolo","v1":"hair40","shop":{"currency":"gold","price":80,"days":30,"level":1,"hidden":false}}.\
{"id":"hair-041","name":"Green Tuft","category":"hair","inGame":true,"source":"vantolo","v1":"hair41","shop":{"currency":"gold","price":2500,"days":30,"level":9,"hidden":false}}.\
{"id":"hair-042","name":"Space Buns","category":"hair","inGame":true,"source":"vantolo","v1":"hair42","shop":{"currency":"cash","price":30,"days":30,"level":1,"hidden":false,"body":"girl"}}.\
{"id":"hair-043","name":"Grandpa Hair","category":"hair","inGame":true,"source":"vantolo","v1":"hair43","shop":{"currency":"cash","price":18,"days":30,"level":1,"hidden":false}}.\
{"id":"hair-044","name":"Rocker Hair","category":"hair","inGame":true,"source":"vantolo","v1":"hair44","shop":{"currency":"cash","price":10,"days":30,"level":1,"hidden":false}}.\
{"id":"hair-045","name":"Golden Waves","category":"hair","inGame":true,"source":"vantolo","v1":"hair45","shop":{"currency":"cash","price":15,"days":30,"level":1,"hidden":false,"body":"girl"}}.\
{"id":"hair-046","name":"Twin Braids","category":"hair","inGame":true,"source":"vantolo","v1":"hair46","shop":{"currency":"cash","price":20,"days":30,"level":1,"hidden":false,"body":"girl"}}.\
{"id":"hair-047","name":"Straight Hair","category":"hair","inGame":true,"source":"vantolo","v1":"hair47","shop":{"currency":"cash","price":12,"days":30,"level":1,"hidden":false}}.\
{"id":"hair-048","name":"Red Ringlets","category":"hair","inGame":true,"source":"vantolo","v1":"hair48","shop":{"currency":"cash","price":25,"days":30,"level":1,"hidden":false,"body":"girl"}}.\
{"id":"hair-049","name":"Samurai Hair","category":"hair","inGame":true,"source":"vantolo","v1":"hair49","shop":{"currency":"cash","price":30,"days":30,"level":1,"hidden":false}}.\
{"id":"hair-050","name":"Hard Hat","category":"hair","inGame":true,"source":"vantolo","v1":"hair50","shop":{"currency":"cash","price":30,"days":30,"level":1,"hidden":false},"stats":{"attack":0,"curve":0,"defence":2}}.\
{"id":"hair-051","name":"Sombrero","category":"hair","inGame":true,"source":"vantolo","v1":"hair51","shop":{"currency":"cash","price":45,"days":30,"level":1,"hidden":false},"stats":{"attack":1,"curve":1,"defence":1}}.\
{"id":"hair-052","name":"Beret","category":"hair","inGame":true,"source":"vantolo","v1":"hair52","shop":{"currency":"cash","price":25,"days":30,"level":1,"hidden":false},"stats":{"attack":0,"curve":2,"defence":0}}.\
{"id":"hair-053","name":"Leopard Hair","category":"hair","inGame":true,"source":"vantolo","v1":"hair53","shop":{"currency":"cash","price":18,"days":30,"level":1,"hidden":false}}.\
{"id":"hair-054","name":"Rainbow Afro","category":"hair","inGame":true,"source":"vantolo","v1":"hair54","shop":{"currency":"cash","price":10,"days":30,"level":1,"hidden":false}}.\
{"id":"hair-055","name":"Frosted Tips","category":"hair","inGame":true,"source":"vantolo","v1":"hair55","shop":{"currency":"cash","price":15,"days":30,"level":1,"hidden":false}}.\
{"id":"hair-056","name":"Headphones","category":"hair","inGame":true,"source":"vantolo","v1":"hair56","shop":{"currency":"cash","price":20,"days":30,"level":1,"hidden":false}}.\
{"id":"hair-057","name":"Little Devil","category":"hair","inGame":true,"source":"vantolo","v1":"hair57","shop":{"currency":"cash","price":12,"days":30,"level":1,"hidden":false}}.\
{"id":"hair-058","name":"Flat Cap","category":"hair","inGame":true,"source":"vantolo","v1":"hair58","shop":{"currency":"cash","price":25,"days":12,"level":1,"hidden":false}}.\
{"id":"hair-059","name":"Hippie Hair","category":"hair","inGame":true,"source":"vantolo","v1":"hair59","shop":{"currency":"cash","price":30,"days":12,"level":1,"hidden":false}}.\
{"id":"hair-060","name":"Eighties Curls","category":"hair","inGame":true,"source":"vantolo","v1":"hair60","shop":{"currency":"cash","price":18,"days":12,"level":1,"hidden":false},"wheel":true}.\
{"id":"hair-061","name":"Trophy Hat","category":"hair","inGame":true,"source":"vantolo","v1":"hair61","shop":{"currency":"cash","price":10,"days":10,"level":1,"hidden":false},"wheel":true}.\
{"id":"hair-062","name":"Beehive","category":"hair","inGame":true,"source":"vantolo","v1":"hair62","shop":{"currency":"cash","price":15,"days":10,"level":1,"hidden":false,"body":"girl"}}.\
{"id":"hair-063","name":"Liberty Spikes","category":"hair","inGame":true,"source":"vantolo","v1":"hair63","shop":{"currency":"cash","price":20,"days":10,"level":1,"hidden":false}}.\
{"id":"hair-064","name":"Straw Hat","category":"hair","inGame":true,"source":"vantolo","v1":"hair64","shop":{"currency":"cash","price":12,"days":10,"level":1,"hidden":false}}.\
{"id":"hair-065","name":"Fez","category":"hair","inGame":true,"source":"vantolo","v1":"hair65","shop":{"currency":"cash","price":25,"days":10,"level":1,"hidden":false}}.\
{"id":"hair-066","name":"Police Cap","category":"hair","inGame":true,"source":"vantolo","v1":"hair66","shop":{"currency":"cash","price":30,"days":10,"level":1,"hidden":false}}.\
{"id":"hair-067","name":"Firefighter Helmet","category":"hair","inGame":true,"source":"vantolo","v1":"hair67","shop":{"currency":"cash","price":18,"days":10,"level":1,"hidden":false}}.\
{"id":"hair-068","name":"Lavender Hair","category":"hair","inGame":true,"source":"vantolo","v1":"hair68","shop":{"currency":"cash","price":10,"days":10,"level":1,"hidden":false}}.\
{"id":"hair-069","name":"Beaded Braids","category":"hair","inGame":true,"source":"vantolo","v1":"hair69","shop":{"currency":"cash","price":15,"days":10,"level":1,"hidden":false}}.\
{"id":"hair-070","name":"Propeller Cap","category":"hair","inGame":true,"source":"vantolo","v1":"hair70","shop":{"currency":"cash","price":20,"days":10,"level":1,"hidden":false}}.\
{"id":"hair-071","name":"Party Hat","category":"hair","inGame":true,"source":"vantolo","v1":"hair71","shop":{"currency":"cash","price":12,"days":10,"level":1,"hidden":false}}.\
{"id":"hair-072","name":"Graduate Cap","category":"hair","inGame":true,"source":"vantolo","v1":"hair72","shop":{"currency":"cash","price":25,"days":10,"level":1,"hidden":false}}.\
{"id":"hair-073","name":"Scrum Cap","category":"hair","inGame":true,"source":"vantolo","v1":"hair73","shop":{"currency":"cash","price":30,"days":10,"level":1,"hidden":false}}.\
{"id":"hair-074","name":"Cat Ears","category":"hair","inGame":true,"source":"vantolo","v1":"hair74","shop":{"currency":"cash","price":18,"days":10,"level":1,"hidden":false}}.\
{"id":"hair-075","name":"Traffic Cone","category":"hair","inGame":true,"source":"vantolo","v1":"hair75","shop":{"currency":"cash","price":10,"days":10,"level":1,"hidden":false}}.\
{"id":"hair-076","name":"Football Hair","category":"hair","inGame":true,"source":"vantolo","v1":"hair76","shop":{"currency":"cash","price":15,"days":10,"level":1,"hidden":false}}.\
{"id":"hair-077","name":"Frog Hat","category":"hair","inGame":true,"source":"vantolo","v1":"hair77","shop":{"currency":"cash","price":20,"days":10,"level":1,"hidden":false}}.\
{"id":"hair-078","name":"Detective Hat","category":"hair","inGame":true,"source":"vantolo","v1":"hair78","shop":{"currency":"cash","price":12,"days":10,"level":1,"hidden":false}}.\
{"id":"hair-079","name":"Bike Helmet","category":"hair","inGame":true,"source":"vantolo","v1":"hair79","shop":{"currency":"cash","price":25,"days":10,"level":1,"hidden":false}}.\
{"id":"hair-080","name":"Chicken Hat","category":"hair","inGame":true,"source":"vantolo","v1":"hair80","shop":{"currency":"cash","price":30,"days":10,"level":1,"hidden":false}}.\
{"id":"hair-081","name":"Felt Hat","category":"hair","inGame":true,"source":"vantolo","v1":"hair81","shop":{"currency":"cash","price":18,"days":10,"level":1,"hidden":false}}.\
{"id":"hair-082","name":"Safari Hat","category":"hair","inGame":true,"source":"vantolo","v1":"hair82"}.\
{"id":"hair-083","name":"Vampire Hair","category":"hair","inGame":true,"source":"vantolo","v1":"hair83","shop":{"currency":"cash","price":45,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":2,"defence":0}}.\
{"id":"hair-084","name":"Skull Mask","category":"hair","inGame":true,"source":"vantolo","v1":"hair84","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":2,"curve":1,"defence":0}}.\
{"id":"hair-085","name":"Snowman Head","category":"hair","inGame":true,"source":"vantolo","v1":"hair85","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":1,"defence":1}}.\
{"id":"hair-086","name":"Sheep Hood","category":"hair","inGame":true,"source":"vantolo","v1":"hair86","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":1,"defence":2}}.\
{"id":"hair-087","name":"Super Fan Hat","category":"hair","inGame":true,"source":"vantolo","v1":"hair87","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":1,"defence":1}}.\
{"id":"hair-088","name":"Referee Cap","category":"hair","inGame":true,"source":"vantolo","v1":"hair88","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":1,"defence":1}}.\
{"id":"hair-089","name":"Lion Head","category":"hair","inGame":true,"source":"vantolo","v1":"hair89","shop":{"currency":"cash","price":45,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":1,"defence":1}}.\
{"id":"hair-090","name":"Clown Wig","category":"hair","inGame":true,"source":"vantolo","v1":"hair90","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":2,"defence":0}}.\
{"id":"hair-091","name":"Ninja Hood","category":"hair","inGame":true,"source":"vantolo","v1":"hair91","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":2,"defence":0}}.\
{"id":"hair-092","name":"Caveman Hair","category":"hair","inGame":true,"source":"vantolo","v1":"hair92","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":2,"curve":1,"defence":0}}.\
{"id":"hair-093","name":"Cupid Curls","category":"hair","inGame":true,"source":"vantolo","v1":"hair93","shop":{"currency":"cash","price":45,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":1,"defence":1}}.\
{"id":"hair-094","name":"Chef Hat","category":"hair","inGame":true,"source":"vantolo","v1":"hair94","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":2,"defence":0}}.\
{"id":"hair-095","name":"Aviator Cap","category":"hair","inGame":true,"source":"vantolo","v1":"hair515"}.\
{"id":"hair-096","name":"Cowboy Hat","category":"hair","inGame":true,"source":"vantolo","v1":"hair96","shop":{"currency":"cash","price":45,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":1,"defence":1}}.\
{"id":"hair-097","name":"Sailor Cap","category":"hair","inGame":true,"source":"vantolo","v1":"hair517"}.\
{"id":"hair-098","name":"Musketeer Hat","category":"hair","inGame":true,"source":"vantolo","v1":"hair518"}.\
{"id":"hair-099","name":"Knight Helmet","category":"hair","inGame":true,"source":"vantolo","v1":"hair99","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":2,"defence":0}}.\
{"id":"hair-100","name":"Cupcake Hat","category":"hair","inGame":true,"source":"vantolo","v1":"hair100","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":2,"defence":0}}.\
{"id":"hair-101","name":"Parka Hood","category":"hair","inGame":true,"source":"vantolo","v1":"hair101","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":1,"defence":2}}.\
{"id":"hair-102","name":"Festival Cap","category":"hair","inGame":true,"source":"vantolo","v1":"hair102","shop":{"currency":"cash","price":45,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":2,"defence":0}}.\
{"id":"hair-103","name":"Racer Helmet","category":"hair","inGame":true,"source":"vantolo","v1":"hair103","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":2,"curve":1,"defence":0}}.\
{"id":"hair-104","name":"Genie Turban","category":"hair","inGame":true,"source":"vantolo","v1":"hair104","shop":{"currency":"cash","price":45,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":2,"curve":1,"defence":0}}.\
{"id":"hair-105","name":"Pharaoh Headdress","category":"hair","inGame":true,"source":"vantolo","v1":"hair105","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":2,"defence":0}}.\
{"id":"hair-106","name":"Dino Hood","category":"hair","inGame":true,"source":"vantolo","v1":"hair106","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":1,"defence":2}}.\
{"id":"hair-107","name":"Santa Claus Hat","category":"hair","inGame":true,"source":"vantolo","v1":"hair107","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":2,"defence":0}}.\
{"id":"hair-108","name":"Elf Hat","category":"hair","inGame":true,"source":"vantolo","v1":"hair108","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":2,"defence":0}}.\
{"id":"hair-109","name":"Samurai Helmet","category":"hair","inGame":true,"source":"vantolo","v1":"hair109","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":2,"curve":1,"defence":0}}.\
{"id":"hair-110","name":"Gas Mask","category":"hair","inGame":true,"source":"vantolo","v1":"hair110","shop":{"currency":"cash","price":45,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":1,"defence":2}}.\
{"id":"hair-111","name":"Frost Giant Helmet","category":"hair","inGame":true,"source":"vantolo","v1":"hair531"}.\
{"id":"hair-112","name":"Robot Head","category":"hair","inGame":true,"source":"vantolo","v1":"hair112","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":true},"stats":{"attack":2,"curve":1,"defence":0}}.\
{"id":"hair-113","name":"Brain Helmet","category":"hair","inGame":true,"source":"vantolo","v1":"hair113","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":1,"curve":2,"defence":0}}.\
{"id":"hair-114","name":"Panda Hood","category":"hair","inGame":true,"source":"vantolo","v1":"hair114","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":1,"defence":2}}.\
{"id":"hair-115","name":"God of Wealth Hat","category":"hair","inGame":true,"source":"vantolo","v1":"hair115","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":2,"curve":1,"defence":0}}.\
{"id":"hair-116","name":"Lion Dance Mask","category":"hair","inGame":true,"source":"vantolo","v1":"hair116","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":2,"curve":1,"defence":0}}.\
{"id":"hair-117","name":"Monkey King Crown","category":"hair","inGame":true,"source":"vantolo","v1":"hair117","shop":{"currency":"cash","price":45,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":2,"curve":1,"defence":0}}.\
{"id":"hair-118","name":"Pink Rabbit Hood","category":"hair","inGame":true,"source":"vantolo","v1":"hair118","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":1,"defence":2}}.\
{"id":"hair-119","name":"Gladiator Helmet","category":"hair","inGame":true,"source":"vantolo","v1":"hair119","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":true},"stats":{"attack":0,"curve":1,"defence":2}}.\
{"id":"hair-120","name":"Bumblebee Hood","category":"hair","inGame":true,"source":"vantolo","v1":"hair120","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":1,"defence":2}}.\
{"id":"hair-121","name":"Royal Crown","category":"hair","inGame":true,"source":"vantolo","v1":"hair121","shop":{"currency":"cash","price":45,"days":10,"level":1,"hidden":true},"stats":{"attack":2,"curve":1,"defence":0}}.\
{"id":"hair-122","name":"Doll Headscarf","category":"hair","inGame":true,"source":"vantolo","v1":"hair122","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":1,"defence":2}}.\
{"id":"hair-123","name":"Plague Doctor Mask","category":"hair","inGame":true,"source":"vantolo","v1":"hair123","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":false},"wheel":true,"stats":{"attack":0,"curve":1,"defence":2}}.\
{"id":"hair-124","name":"Forest Spirit Mask","category":"hair","inGame":true,"source":"vantolo","v1":"hair124"}.\
{"id":"hair-125","name":"Tomb Mummy Mask","category":"hair","inGame":true,"source":"vantolo","v1":"hair125"}.\
{"id":"hair-126","name":"Peking Opera Crown","category":"hair","inGame":true,"source":"tavlo-own","v1":"hair126","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":true},"stats":{"attack":1,"curve":2,"defence":0}}.\
{"id":"hair-127","name":"Pumpkin Hat","category":"hair","inGame":true,"source":"tavlo-own","v1":"hair127","shop":{"currency":"cash","price":45,"days":10,"level":1,"hidden":false},"wheel":true}.\
{"id":"hair-128","name":"Gingerbread Hood","category":"hair","inGame":true,"source":"tavlo-own","v1":"hair128","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true}.\
{"id":"hair-129","name":"Reindeer Antlers","category":"hair","inGame":true,"source":"tavlo-own","v1":"hair129","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":false},"wheel":true}.\
{"id":"hair-130","name":"Nutcracker Hat","category":"hair","inGame":true,"source":"tavlo-own","v1":"hair130","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true}.\
{"id":"hair-131","name":"Punk Pig Mask","category":"hair","inGame":true,"source":"tavlo-own","v1":"hair131","shop":{"currency":"cash","price":45,"days":10,"level":1,"hidden":false},"wheel":true}.\
{"id":"hair-132","name":"Battle Helmet","category":"hair","inGame":true,"source":"tavlo-own","v1":"hair132","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true}.\
{"id":"hair-133","name":"Phoenix Crest","category":"hair","inGame":true,"source":"tavlo-own","v1":"hair133","shop":{"currency":"cash","price":45,"days":10,"level":1,"hidden":false},"wheel":true}.\
{"id":"hair-134","name":"Pirate Hat","category":"hair","inGame":true,"source":"tavlo-own","girlCut":true,"v1":"hair134","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true}.\
{"id":"hair-135","name":"Astronaut Helmet","category":"hair","inGame":true,"source":"tavlo-own","v1":"hair135","shop":{"currency":"cash","price":500,"days":10,"level":1,"hidden":true}}.\
{"id":"hair-136","name":"Fawn Ears","category":"hair","inGame":true,"source":"tavlo-own","v1":"hair136","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true}.\
{"id":"hair-137","name":"Shark Hood","category":"hair","inGame":true,"source":"tavlo-own","v1":"hair137","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":true}}.\
{"id":"hair-138","name":"Teapot Hat","category":"hair","inGame":true,"source":"tavlo-own","v1":"hair138","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true}.\
{"id":"hair-139","name":"Laurel Wreath","category":"hair","inGame":true,"source":"tavlo-own","v1":"hair139","shop":{"currency":"cash","price":45,"days":10,"level":1,"hidden":false},"wheel":true}.\
{"id":"hair-140","name":"Viking Helmet","category":"hair","inGame":true,"source":"tavlo-own","girlCut":true,"v1":"hair140","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":true}}.\
{"id":"hair-141","name":"Ice Crown","category":"hair","inGame":true,"source":"tavlo-own","girlCut":true,"v1":"hair141","shop":{"currency":"cash","price":45,"days":10,"level":1,"hidden":true}}.\
{"id":"hair-142","name":"Young Wizard Hat","category":"hair","inGame":true,"source":"tavlo-own","girlCut":true,"v1":"hair142","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false},"wheel":true}.\
{"id":"hair-143","name":"Host Hair","category":"hair","inGame":true,"source":"tavlo-own","v1":"hair143","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false},"wheel":true}.\
{"id":"hair-144","name":"Blaze Hair","category":"hair","inGame":true,"source":"tavlo-own","v1":"hair144","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":false},"wheel":true}.\
{"id":"hair-145","name":"Samba Curls","category":"hair","inGame":true,"source":"tavlo-own","v1":"hair145","shop":{"currency":"cash","price":10,"days":10,"level":1,"hidden":false},"wheel":true}.\
{"id":"hair-146","name":"Nineties Mullet","category":"hair","inGame":true,"source":"tavlo-own","v1":"hair146","shop":{"currency":"cash","price":15,"days":10,"level":1,"hidden":false},"wheel":true}.\
{"id":"hair-147","name":"Textured Crop","category":"hair","inGame":true,"source":"tavlo-own","v1":"hair147"}.\
{"id":"hair-148","name":"High Ponytail","category":"hair","inGame":true,"source":"tavlo-own","v1":"hair148"}.\
{"id":"hair-149","name":"Side Braid","category":"hair","inGame":true,"source":"tavlo-own","v1":"hair149"}.\
{"id":"hair-150","name":"Wolf Cut","category":"hair","inGame":true,"source":"tavlo-own","v1":"hair150"}.\
{"id":"hair-151","name":"Bubble Braids","category":"hair","inGame":true,"source":"tavlo-own","v1":"hair151"}.\
{"id":"hair-152","name":"Jester Hat","category":"hair","inGame":true,"source":"tavlo-own","v1":"hair152","shop":{"currency":"cash","price":20,"days":10,"level":1,"hidden":false}}.\
{"id":"hair-153","name":"Mushroom Hat","category":"hair","inGame":true,"source":"tavlo-own","v1":"hair153","shop":{"currency":"cash","price":12,"days":10,"level":1,"hidden":false}}.\
{"id":"hair-154","name":"Star Fade","category":"hair","inGame":true,"source":"tavlo-own","v1":"hair154","shop":{"currency":"cash","price":25,"days":10,"level":1,"hidden":false}}.\
{"id":"hair-155","name":"Ribbon Hair","category":"hair","inGame":false,"tier":"common","source":"tavlo-own","gender":"girl","v1":"hair155"}.\
{"id":"hair-156","name":"Candy Pigtails","category":"hair","inGame":false,"tier":"rare","source":"tavlo-own","gender":"girl","v1":"hair156"}.\
{"id":"hair-157","name":"Bedhead","category":"hair","inGame":false,"tier":"common","source":"tavlo-own","gender":"boy","v1":"hair157"}.\
{"id":"hair-158","name":"Rockabilly","category":"hair","inGame":false,"tier":"rare","source":"tavlo-own","gender":"boy","v1":"hair158"}.\
{"id":"hair-159","name":"Flower Braid","category":"hair","inGame":false,"tier":"rare","source":"tavlo-own","gender":"girl","v1":"hair159"}.\
{"id":"hair-160","name":"Mermaid Hair","category":"hair","inGame":false,"tier":"epic","source":"tavlo-own","gender":"girl","v1":"hair160"}.\
{"id":"hair-161","name":"Electric Hair","category":"hair","inGame":false,"tier":"epic","source":"tavlo-own","gender":"boy","v1":"hair161"}.\
{"id":"hair-162","name":"Ice Spikes","category":"hair","inGame":false,"tier":"epic","source":"tavlo-own","gender":"boy","v1":"hair162"}.\
{"id":"hair-163","name":"Rainbow Hair","category":"hair","inGame":false,"tier":"epic","source":"tavlo-own","gender":"girl","v1":"hair163"}.\
{"id":"hair-164","name":"Drill Curls","category":"hair","inGame":false,"tier":"rare","source":"tavlo-own","gender":"girl","v1":"hair164"}.\
{"id":"hair-165","name":"Blossom Hair","category":"hair","inGame":false,"tier":"epic","source":"tavlo-own","gender":"girl","v1":"hair165"}.\
{"id":"hair-166","name":"Pizza Hat","category":"hair","inGame":false,"tier":"rare","source":"tavlo-own","gender":"boy","v1":"hair166"}.\
{"id":"hair-167","name":"Wolf Hood","category":"hair","inGame":false,"tier":"epic","source":"tavlo-own","gender":"boy","v1":"hair167"}.\
{"id":"hair-168","name":"Diver Helmet","category":"hair","inGame":false,"tier":"epic","source":"tavlo-own","gender":"boy","v1":"hair168"}.\
{"id":"hair-169","name":"Unicorn Hood","category":"hair","inGame":false,"tier":"epic","source":"tavlo-own","gender":"girl","v1":"hair169"}.\
{"id":"hair-170","name":"Falcon Helmet","category":"hair","inGame":false,"tier":"epic","source":"tavlo-own","gender":"boy","v1":"hair170"}.\
{"id":"hair-171","name":"Living Flame","category":"hair","inGame":false,"tier":"legendary","source":"tavlo-own","gender":"girl","v1":"hair171"}.\
{"id":"hair-172","name":"Starry Night","category":"hair","inGame":false,"tier":"legendary","source":"tavlo-own","gender":"girl","v1":"hair172"}.\
{"id":"hair-173","name":"Serpent Queen","category":"hair","inGame":false,"tier":"legendary","source":"tavlo-own","gender":"girl","v1":"hair173"}.\
{"id":"hair-174","name":"Sun Goddess","category":"hair","inGame":false,"tier":"legendary","source":"tavlo-own","gender":"girl","v1":"hair174"}.\
{"id":"beard-001","name":"Viking Beard","category":"beard","inGame":true,"source":"vantolo","v1":"beard01","shop":{"currency":"cash","price":30,"days":10,"level":1,"hidden":false,"body":"boy"},"stats":{"attack":1,"curve":1,"defence":1}}.\
{"id":"beard-002","name":"Goatee","category":"beard","inGame":true,"source":"vantolo","v1":"beard02","shop":{"currency":"cash","price":10,"days":30,"level":1,"hidden":false,"body":"boy"}}.\
{"id":"beard-003","name":"Full Beard","category":"beard","inGame":true,"source":"vantolo","v1":"beard03","shop":{"currency":"cash","price":20,"days":30,"level":1,"hidden":false,"body":"boy"}}.\
{"id":"beard-004","name":"Handlebar","category":"beard","inGame":true,"source":"vantolo","v1":"beard04","shop":{"currency":"cash","price":25,"days":30,"level":1,"hidden":false,"body":"boy"}}.\
{"id":"beard-005","name":"Sideburns","category":"beard","inGame":true,"source":"vantolo","v1":"beard05","shop":{"currency":"cash","price":5,"days":30,"level":1,"hidden":false,"body":"boy"}}.\
{"id":"beard-006","name":"Moustache","category":"beard","inGame":true,"source":"vantolo","v1":"beard06","shop":{"currency":"gold","price":60,"days":null,"level":1,"hidden":false,"body":"boy"}}.\
{"id":"beard-007","name":"Pencil Moustache","category":"beard","inGame":true,"source":"vantolo","v1":"beard07","shop":{"currency":"gold","price":120,"days":null,"level":1,"hidden":false,"body":"boy"}}.\
{"id":"beard-008","name":"Short Beard","category":"beard","inGame":true,"source":"vantolo","v1":"beard08","shop":{"currency":"gold","price":20,"days":null,"level":1,"hidden":false,"body":"boy"}}.\
{"id":"beard-009","name":"Horseshoe","category":"beard","inGame":true,"source":"vantolo","v1":"beard09","shop":{"currency":"cash","price":15,"days":30,"level":1,"hidden":false,"body":"boy"}}.\
{"id":"beard-010","name":"Lumberjack Beard","category":"beard","inGame":true,"source":"vantolo","v1":"beard10","shop":{"currency":"cash","price":20,"days":30,"level":1,"hidden":false,"body":"boy"}}.\
{"id":"beard-011","name":"Sage Beard","category":"beard","inGame":true,"source":"vantolo","v1":"beard11","shop":{"currency":"cash","price":40,"days":30,"level":1,"hidden":false,"body":"boy"}}.\
{"id":"beard-012","name":"Soul Patch","category":"beard","inGame":true,"source":"vantolo","v1":"beard12","shop":{"currency":"gold","price":249,"days":null,"level":1,"hidden":false,"body":"boy"}}.\
{"id":"beard-013","name":"Golden Beard","category":"beard","inGame":true,"source":"vantolo","v1":"beard13","shop":{"currency":"cash","price":9999,"days":null,"level":1,"hidden":false,"body":"boy"}}.\
{"id":"beard-014","name":"Bubble Beard","category":"beard","inGame":true,"source":"tavlo-own","v1":"beard14","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":false,"body":"boy"}}.\
{"id":"face-001","name":"Star Mark","category":"face","inGame":true,"source":"vantolo","v1":"facemisc01","shop":{"currency":"cash","price":30,"days":10,"level":1,"hidden":false}}.\
{"id":"face-002","name":"Clown Paint","category":"face","inGame":true,"source":"vantolo","v1":"facemisc02","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false}}.\
{"id":"face-003","name":"Opera Paint","category":"face","inGame":true,"source":"vantolo","v1":"facemisc03","shop":{"currency":"cash","price":300,"days":10,"level":1,"hidden":false}}.\
{"id":"face-004","name":"Freckles","category":"face","inGame":true,"source":"vantolo","v1":"facemisc04","shop":{"currency":"gold","price":100,"days":30,"level":1,"hidden":false}}.\
{"id":"face-005","name":"Eye Black","category":"face","inGame":true,"source":"vantolo","v1":"facemisc05","shop":{"currency":"gold","price":150,"days":30,"level":2,"hidden":false}}.\
{"id":"face-006","name":"Plaster","category":"face","inGame":true,"source":"vantolo","v1":"facemisc06","shop":{"currency":"gold","price":120,"days":10,"level":1,"hidden":false}}.\
{"id":"face-007","name":"Scar","category":"face","inGame":true,"source":"vantolo","v1":"facemisc07","shop":{"currency":"cash","price":35,"days":10,"level":3,"hidden":false}}.\
{"id":"face-008","name":"Rosy Cheeks","category":"face","inGame":true,"source":"vantolo","v1":"facemisc08","shop":{"currency":"cash","price":30,"days":10,"level":1,"hidden":false}}.\
{"id":"face-009","name":"War Paint","category":"face","inGame":true,"source":"vantolo","v1":"facemisc09","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false}}.\
{"id":"face-010","name":"Whiskers","category":"face","inGame":true,"source":"vantolo","v1":"facemisc10","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false}}.\
{"id":"face-011","name":"Mud","category":"face","inGame":true,"source":"vantolo","v1":"facemisc11","shop":{"currency":"cash","price":20,"days":10,"level":1,"hidden":false}}.\
{"id":"face-012","name":"Stubble","category":"face","inGame":true,"source":"vantolo","v1":"facemisc12","shop":{"currency":"cash","price":20,"days":10,"level":2,"hidden":false}}.\
{"id":"face-013","name":"Beauty Spot","category":"face","inGame":true,"source":"vantolo","v1":"facemisc13","shop":{"currency":"cash","price":25,"days":10,"level":1,"hidden":false}}.\
{"id":"face-014","name":"Black Eye","category":"face","inGame":true,"source":"vantolo","v1":"facemisc14","shop":{"currency":"cash","price":35,"days":10,"level":3,"hidden":false}}.\
{"id":"face-015","name":"Heart Cheeks","category":"face","inGame":true,"source":"vantolo","v1":"facemisc15","shop":{"currency":"cash","price":30,"days":10,"level":1,"hidden":false}}.\
{"id":"face-016","name":"Sunburn","category":"face","inGame":true,"source":"vantolo","v1":"facemisc16","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false}}.\
{"id":"face-017","name":"Anchor Tattoo","category":"face","inGame":true,"source":"vantolo","v1":"facemisc17","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false}}.\
{"id":"face-018","name":"Tribal Tattoo","category":"face","inGame":true,"source":"vantolo","v1":"facemisc18","shop":{"currency":"gold","price":2000,"days":10,"level":1,"hidden":false}}.\
{"id":"face-019","name":"Fan Stripes","category":"face","inGame":true,"source":"vantolo","v1":"facemisc19","shop":{"currency":"cash","price":20,"days":10,"level":2,"hidden":false}}.\
{"id":"face-020","name":"Bandit Mask","category":"face","inGame":true,"source":"vantolo","v1":"facemisc20","shop":{"currency":"cash","price":25,"days":10,"level":1,"hidden":false}}.\
{"id":"face-021","name":"Kiss Mark","category":"face","inGame":true,"source":"vantolo","v1":"facemisc21","shop":{"currency":"cash","price":35,"days":10,"level":3,"hidden":false}}.\
{"id":"face-022","name":"Stitches","category":"face","inGame":true,"source":"vantolo","v1":"facemisc22","shop":{"currency":"cash","price":30,"days":10,"level":1,"hidden":false}}.\
{"id":"face-023","name":"Football Cheeks","category":"face","inGame":true,"source":"vantolo","v1":"facemisc23","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false}}.\
{"id":"face-024","name":"Half and Half","category":"face","inGame":true,"source":"vantolo","v1":"facemisc24","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false}}.\
{"id":"face-025","name":"Lucky Cheeks","category":"face","inGame":true,"source":"vantolo","v1":"facemisc25","shop":{"currency":"cash","price":20,"days":10,"level":1,"hidden":false}}.\
{"id":"face-026","name":"Sun Cream","category":"face","inGame":true,"source":"tavlo-own","v1":"facemisc26","shop":{"currency":"cash","price":20,"days":10,"level":2,"hidden":false}}.\
{"id":"face-027","name":"Wrinkles","category":"face","inGame":true,"source":"tavlo-own","v1":"facemisc27","shop":{"currency":"cash","price":25,"days":10,"level":1,"hidden":false}}.\
{"id":"face-028","name":"Rainbow Cheeks","category":"face","inGame":false,"tier":"common","source":"tavlo-own","v1":"facemisc28"}.\
{"id":"face-029","name":"Camo Paint","category":"face","inGame":false,"tier":"common","source":"tavlo-own","v1":"facemisc29"}.\
{"id":"face-030","name":"Puppy Face","category":"face","inGame":false,"tier":"common","source":"tavlo-own","v1":"facemisc30"}.\
{"id":"face-031","name":"Paint Splash","category":"face","inGame":false,"tier":"common","source":"tavlo-own","v1":"facemisc31"}.\
{"id":"face-032","name":"Tiger Face","category":"face","inGame":false,"tier":"rare","source":"tavlo-own","v1":"facemisc32"}.\
{"id":"face-033","name":"Panda Face","category":"face","inGame":false,"tier":"rare","source":"tavlo-own","v1":"facemisc33"}.\
{"id":"face-034","name":"Mime","category":"face","inGame":false,"tier":"rare","source":"tavlo-own","v1":"facemisc34"}.\
{"id":"face-035","name":"Lightning Face","category":"face","inGame":false,"tier":"rare","source":"tavlo-own","v1":"facemisc35"}.\
{"id":"face-036","name":"Daisy Chain","category":"face","inGame":false,"tier":"rare","source":"tavlo-own","gender":"girl","v1":"facemisc36"}.\
{"id":"face-037","name":"Cobweb","category":"face","inGame":false,"tier":"rare","source":"tavlo-own","v1":"facemisc37"}.\
{"id":"face-038","name":"Chequered Flag","category":"face","inGame":false,"tier":"rare","source":"tavlo-own","v1":"facemisc38"}.\
{"id":"face-039","name":"Leopard Face","category":"face","inGame":false,"tier":"rare","source":"tavlo-own","v1":"facemisc39"}.\
{"id":"face-040","name":"Harlequin","category":"face","inGame":false,"tier":"rare","source":"tavlo-own","v1":"facemisc40"}.\
{"id":"face-041","name":"Pixel Face","category":"face","inGame":false,"tier":"rare","source":"tavlo-own","v1":"facemisc41"}.\
{"id":"face-042","name":"Butterfly Mask","category":"face","inGame":false,"tier":"epic","source":"tavlo-own","gender":"girl","v1":"facemisc42"}.\
{"id":"face-043","name":"Sugar Skull","category":"face","inGame":false,"tier":"epic","source":"tavlo-own","v1":"facemisc43"}.\
{"id":"face-044","name":"Cyborg","category":"face","inGame":false,"tier":"epic","source":"tavlo-own","v1":"facemisc44"}.\
{"id":"face-045","name":"Zombie","category":"face","inGame":false,"tier":"epic","source":"tavlo-own","v1":"facemisc45"}.\
{"id":"face-046","name":"Fox Mask","category":"face","inGame":false,"tier":"epic","source":"tavlo-own","v1":"facemisc46"}.\
{"id":"face-047","name":"Wrestler Mask","category":"face","inGame":false,"tier":"epic","source":"tavlo-own","v1":"facemisc47"}.\
{"id":"face-048","name":"Mermaid Scales","category":"face","inGame":false,"tier":"epic","source":"tavlo-own","gender":"girl","v1":"facemisc48"}.\
{"id":"face-049","name":"Flame Face","category":"face","inGame":false,"tier":"epic","source":"tavlo-own","v1":"facemisc49"}.\
{"id":"face-050","name":"Frostbite","category":"face","inGame":false,"tier":"epic","source":"tavlo-own","v1":"facemisc50"}.\
{"id":"face-051","name":"Moon and Star","category":"face","inGame":false,"tier":"epic","source":"tavlo-own","v1":"facemisc51"}.\
{"id":"face-052","name":"Comic Face","category":"face","inGame":false,"tier":"epic","source":"tavlo-own","v1":"facemisc52"}.\
{"id":"face-053","name":"Henna","category":"face","inGame":false,"tier":"epic","source":"tavlo-own","v1":"facemisc53"}.\
{"id":"face-054","name":"Golden Pharaoh","category":"face","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"facemisc54"}.\
{"id":"face-055","name":"Dragon Scales","category":"face","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"facemisc55"}.\
{"id":"face-056","name":"Nebula","category":"face","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"facemisc56"}.\
{"id":"face-057","name":"Mended Gold","category":"face","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"facemisc57"}.\
{"id":"face-058","name":"Sunset 1/1","category":"face","inGame":true,"source":"tavlo-own","v1":"facemisc58"}.\
{"id":"face-059","name":"Peacock Mask","category":"face","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"facemisc59"}.\
{"id":"face-060","name":"Sunflower 1/1","category":"face","inGame":true,"source":"tavlo-own","v1":"facemisc60"}.\
{"id":"face-061","name":"Magma Veins","category":"face","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"facemisc61"}.\
{"id":"face-062","name":"Lion 1/1","category":"face","inGame":true,"source":"tavlo-own","v1":"facemisc62"}.\
{"id":"accessory-001","name":"Eyepatch","category":"accessory","inGame":true,"source":"tavlo-own","v1":"acc01","shop":{"currency":"cash","price":120,"days":10,"level":1,"hidden":true}}.\
{"id":"accessory-002","name":"Nose Ring","category":"accessory","inGame":true,"source":"tavlo-own","v1":"acc02","shop":{"currency":"cash","price":100,"days":10,"level":1,"hidden":false}}.\
{"id":"accessory-003","name":"Red Nose","category":"accessory","inGame":true,"source":"tavlo-own","v1":"acc03","shop":{"currency":"cash","price":100,"days":10,"level":1,"hidden":false}}.\
{"id":"accessory-004","name":"Earbuds","category":"accessory","inGame":true,"source":"tavlo-own","v1":"acc04","shop":{"currency":"cash","price":150,"days":10,"level":1,"hidden":false}}.\
{"id":"accessory-005","name":"Ear Pencil","category":"accessory","inGame":true,"source":"tavlo-own","v1":"acc05","shop":{"currency":"cash","price":100,"days":10,"level":1,"hidden":false}}.\
{"id":"accessory-006","name":"Pointed Ears","category":"accessory","inGame":true,"source":"tavlo-own","v1":"acc06","shop":{"currency":"cash","price":180,"days":10,"level":1,"hidden":false}}.\
{"id":"accessory-007","name":"Lollipop","category":"accessory","inGame":true,"source":"tavlo-own","v1":"acc07","shop":{"currency":"cash","price":200,"days":10,"level":1,"hidden":false}}.\
{"id":"accessory-008","name":"Rope Hoops","category":"accessory","inGame":false,"tier":"common","source":"tavlo-own","v1":"acc08"}.\
{"id":"accessory-009","name":"Silver Studs","category":"accessory","inGame":false,"tier":"common","source":"tavlo-own","v1":"acc09"}.\
{"id":"accessory-010","name":"Cherry Drops","category":"accessory","inGame":false,"tier":"common","source":"tavlo-own","gender":"girl","v1":"acc10"}.\
{"id":"accessory-011","name":"Football Charms","category":"accessory","inGame":false,"tier":"common","source":"tavlo-own","v1":"acc11"}.\
{"id":"accessory-012","name":"Safety Pins","category":"accessory","inGame":false,"tier":"common","source":"tavlo-own","v1":"acc12"}.\
{"id":"accessory-013","name":"Pearl Drops","category":"accessory","inGame":false,"tier":"rare","source":"tavlo-own","gender":"girl","v1":"acc13"}.\
{"id":"accessory-014","name":"Feather Charms","category":"accessory","inGame":false,"tier":"rare","source":"tavlo-own","v1":"acc14"}.\
{"id":"accessory-015","name":"Dice Charms","category":"accessory","inGame":false,"tier":"rare","source":"tavlo-own","v1":"acc15"}.\
{"id":"accessory-016","name":"Lightning Bolts","category":"accessory","inGame":false,"tier":"epic","source":"tavlo-own","v1":"acc16"}.\
{"id":"accessory-017","name":"Butterfly Charms","category":"accessory","inGame":false,"tier":"epic","source":"tavlo-own","gender":"girl","v1":"acc17"}.\
{"id":"accessory-018","name":"Skull Charms","category":"accessory","inGame":false,"tier":"epic","source":"tavlo-own","v1":"acc18"}.\
{"id":"accessory-019","name":"Chilli Charms","category":"accessory","inGame":false,"tier":"epic","source":"tavlo-own","v1":"acc19"}.\
{"id":"accessory-020","name":"Silk Tassels","category":"accessory","inGame":false,"tier":"epic","source":"tavlo-own","gender":"girl","v1":"acc20"}.\
{"id":"accessory-021","name":"Crescent Charms","category":"accessory","inGame":false,"tier":"epic","source":"tavlo-own","v1":"acc21"}.\
{"id":"accessory-022","name":"Carnival Mask","category":"accessory","inGame":true,"source":"tavlo-own","v1":"acc22","shop":{"currency":"cash","price":250,"days":10,"level":1,"hidden":false}}.\
{"id":"accessory-023","name":"Emerald Chandeliers","category":"accessory","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"acc23"}.\
{"id":"accessory-024","name":"Dragon Cuffs","category":"accessory","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"acc24"}.\
{"id":"accessory-025","name":"Trophy Charms","category":"accessory","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"acc25"}.\
{"id":"accessory-026","name":"Planet Charms","category":"accessory","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"acc26"}.\
{"id":"accessory-027","name":"Twin Suns","category":"accessory","inGame":false,"tier":"mythic","source":"tavlo-own","v1":"acc27"}.\
{"id":"jewelry-001","name":"Gold Chain","category":"jewelry","inGame":true,"source":"tavlo-own","girlCut":true,"v1":"acc101","shop":{"currency":"cash","price":250,"days":10,"level":1,"hidden":false}}.\
{"id":"jewelry-002","name":"Pearl Necklace","category":"jewelry","inGame":true,"source":"tavlo-own","girlCut":true,"v1":"acc102","shop":{"currency":"cash","price":100,"days":10,"level":1,"hidden":false}}.\
{"id":"jewelry-003","name":"Winner Medal","category":"jewelry","inGame":true,"source":"tavlo-own","girlCut":true,"v1":"acc103","shop":{"currency":"cash","price":100,"days":10,"level":1,"hidden":true}}.\
{"id":"jewelry-004","name":"Shark Tooth","category":"jewelry","inGame":true,"source":"tavlo-own","v1":"acc104","shop":{"currency":"cash","price":150,"days":10,"level":1,"hidden":false}}.\
{"id":"jewelry-005","name":"Flower Garland","category":"jewelry","inGame":true,"source":"tavlo-own","v1":"acc105","shop":{"currency":"cash","price":100,"days":10,"level":1,"hidden":false}}.\
{"id":"jewelry-006","name":"Whistle","category":"jewelry","inGame":true,"source":"tavlo-own","v1":"acc106","shop":{"currency":"cash","price":180,"days":10,"level":1,"hidden":false}}.\
{"id":"jewelry-007","name":"Paisley Shawl","category":"jewelry","inGame":true,"source":"tavlo-own","v1":"acc107","shop":{"currency":"cash","price":200,"days":10,"level":1,"hidden":false}}.\
{"id":"pin-001","name":"Star Pin","category":"pin","inGame":true,"source":"tavlo-own","v1":"acc201","shop":{"currency":"cash","price":120,"days":10,"level":1,"hidden":false}}.\
{"id":"pin-002","name":"Heart Pin","category":"pin","inGame":true,"source":"tavlo-own","v1":"acc202","shop":{"currency":"cash","price":100,"days":10,"level":1,"hidden":false}}.\
{"id":"pin-003","name":"Rosette Pin","category":"pin","inGame":true,"source":"tavlo-own","v1":"acc203","shop":{"currency":"cash","price":100,"days":10,"level":1,"hidden":true}}.\
{"id":"pin-004","name":"Smiley Pin","category":"pin","inGame":true,"source":"tavlo-own","v1":"acc204","shop":{"currency":"cash","price":150,"days":10,"level":1,"hidden":false}}.\
{"id":"pin-005","name":"Rose Pin","category":"pin","inGame":true,"source":"tavlo-own","v1":"acc205","shop":{"currency":"cash","price":100,"days":10,"level":1,"hidden":false}}.\
{"id":"pin-006","name":"Trophy Pin","category":"pin","inGame":true,"source":"tavlo-own","v1":"acc206","shop":{"currency":"cash","price":180,"days":10,"level":1,"hidden":true}}.\
{"id":"pin-007","name":"Little Wings","category":"pin","inGame":true,"source":"tavlo-own","v1":"acc207","shop":{"currency":"cash","price":200,"days":10,"level":1,"hidden":false}}.\
{"id":"pin-008","name":"Hero Cape","category":"pin","inGame":true,"source":"tavlo-own","v1":"acc208","shop":{"currency":"cash","price":250,"days":10,"level":1,"hidden":false}}.\
{"id":"eyes-001","name":"Bright Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye01","shop":{"currency":null,"price":0,"days":null,"level":1,"hidden":false}}.\
{"id":"eyes-002","name":"Fierce Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye02","shop":{"currency":"gold","price":40,"days":null,"level":1,"hidden":false}}.\
{"id":"eyes-003","name":"Sleepy Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye03","shop":{"currency":"gold","price":10,"days":null,"level":1,"hidden":false}}.\
{"id":"eyes-004","name":"Blue Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye04","shop":{"currency":"gold","price":20,"days":null,"level":1,"hidden":false}}.\
{"id":"eyes-005","name":"Keen Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye05","shop":{"currency":"gold","price":30,"days":null,"level":1,"hidden":false}}.\
{"id":"eyes-006","name":"Happy Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye06","shop":{"currency":"gold","price":30,"days":null,"level":1,"hidden":false}}.\
{"id":"eyes-007","name":"Focused Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye07","shop":{"currency":"gold","price":50,"days":null,"level":2,"hidden":false}}.\
{"id":"eyes-008","name":"Surprised Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye08","shop":{"currency":"gold","price":60,"days":null,"level":2,"hidden":false}}.\
{"id":"eyes-009","name":"Sly Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye09","shop":{"currency":"gold","price":80,"days":null,"level":3,"hidden":false}}.\
{"id":"eyes-010","name":"Sad Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye10","shop":{"currency":"gold","price":70,"days":null,"level":3,"hidden":false}}.\
{"id":"eyes-011","name":"Dot Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye11","shop":{"currency":"gold","price":100,"days":null,"level":4,"hidden":false}}.\
{"id":"eyes-012","name":"Bushy Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye12","shop":{"currency":"gold","price":120,"days":null,"level":5,"hidden":false}}.\
{"id":"eyes-013","name":"Tired Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye13","shop":{"currency":"gold","price":90,"days":null,"level":1,"hidden":false}}.\
{"id":"eyes-014","name":"Doubtful Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye14","shop":{"currency":"gold","price":150,"days":null,"level":1,"hidden":false}}.\
{"id":"eyes-015","name":"Calm Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye15","shop":{"currency":"gold","price":60,"days":null,"level":1,"hidden":false}}.\
{"id":"eyes-016","name":"Gentle Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye16","shop":{"currency":null,"price":0,"days":null,"level":1,"hidden":false}}.\
{"id":"eyes-017","name":"Emerald Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye17","shop":{"currency":"gold","price":200,"days":null,"level":1,"hidden":false}}.\
{"id":"eyes-018","name":"Doll Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye18","shop":{"currency":"gold","price":250,"days":null,"level":1,"hidden":false}}.\
{"id":"eyes-019","name":"Cheeky Wink","category":"eyes","inGame":true,"source":"vantolo","v1":"eye19","shop":{"currency":"gold","price":300,"days":null,"level":2,"hidden":false}}.\
{"id":"eyes-020","name":"Winged Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye20","shop":{"currency":"gold","price":400,"days":null,"level":2,"hidden":false}}.\
{"id":"eyes-021","name":"Dreamy Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye21","shop":{"currency":"gold","price":500,"days":null,"level":3,"hidden":false}}.\
{"id":"eyes-022","name":"Puppy Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye22","shop":{"currency":"cash","price":4,"days":null,"level":1,"hidden":false}}.\
{"id":"eyes-023","name":"Smoky Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye23","shop":{"currency":"cash","price":8,"days":null,"level":1,"hidden":false}}.\
{"id":"eyes-024","name":"Starry Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye24","shop":{"currency":"cash","price":20,"days":null,"level":1,"hidden":false}}.\
{"id":"eyes-025","name":"Heart Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye25","shop":{"currency":"cash","price":20,"days":30,"level":1,"hidden":false}}.\
{"id":"eyes-026","name":"Dizzy Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye26","shop":{"currency":"cash","price":15,"days":30,"level":1,"hidden":false}}.\
{"id":"eyes-027","name":"Cat Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye27","shop":{"currency":"cash","price":25,"days":30,"level":1,"hidden":false}}.\
{"id":"eyes-028","name":"Robot Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye28","shop":{"currency":"cash","price":30,"days":30,"level":1,"hidden":false}}.\
{"id":"eyes-029","name":"Fiery Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye29","shop":{"currency":"cash","price":40,"days":30,"level":1,"hidden":false}}.\
{"id":"eyes-030","name":"Teary Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye30","shop":{"currency":"cash","price":10,"days":30,"level":1,"hidden":false}}.\
{"id":"eyes-031","name":"Googly Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye31","shop":{"currency":"cash","price":15,"days":30,"level":1,"hidden":false}}.\
{"id":"eyes-032","name":"Odd Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye32","shop":{"currency":"cash","price":35,"days":30,"level":1,"hidden":false}}.\
{"id":"eyes-033","name":"Alien Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye33","shop":{"currency":"cash","price":50,"days":30,"level":1,"hidden":false}}.\
{"id":"eyes-034","name":"Pixel Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye34","shop":{"currency":"cash","price":30,"days":10,"level":1,"hidden":false}}.\
{"id":"eyes-035","name":"Frozen Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye35","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false}}.\
{"id":"eyes-036","name":"Golden Eyes","category":"eyes","inGame":true,"source":"vantolo","v1":"eye36","shop":{"currency":"cash","price":9999,"days":null,"level":1,"hidden":false}}.\
{"id":"glasses-001","name":"Round Glasses","category":"glasses","inGame":true,"source":"vantolo","v1":"eye101","shop":{"currency":"cash","price":80,"days":10,"level":1,"hidden":false}}.\
{"id":"glasses-002","name":"Black Shades","category":"glasses","inGame":true,"source":"vantolo","v1":"eye102","shop":{"currency":"gold","price":150,"days":30,"level":1,"hidden":false}}.\
{"id":"glasses-003","name":"Aviators","category":"glasses","inGame":true,"source":"vantolo","v1":"eye103","shop":{"currency":"cash","price":120,"days":10,"level":1,"hidden":false}}.\
{"id":"glasses-004","name":"Heart Glasses","category":"glasses","inGame":true,"source":"vantolo","v1":"eye104","shop":{"currency":"cash","price":100,"days":10,"level":1,"hidden":false}}.\
{"id":"glasses-005","name":"Sport Visor","category":"glasses","inGame":true,"source":"vantolo","v1":"eye105","shop":{"currency":"cash","price":150,"days":10,"level":1,"hidden":false}}.\
{"id":"glasses-006","name":"Star Glasses","category":"glasses","inGame":true,"source":"vantolo","v1":"eye106","shop":{"currency":"cash","price":200,"days":10,"level":1,"hidden":false}}.\
{"id":"glasses-007","name":"Monocle","category":"glasses","inGame":true,"source":"tavlo-own","v1":"eye107","shop":{"currency":"gold","price":3500,"days":30,"level":1,"hidden":false}}.\
{"id":"glasses-008","name":"Swim Goggles","category":"glasses","inGame":true,"source":"tavlo-own","v1":"eye108","shop":{"currency":"cash","price":90,"days":10,"level":1,"hidden":false}}.\
{"id":"glasses-009","name":"Cinema Glasses","category":"glasses","inGame":true,"source":"tavlo-own","v1":"eye109","shop":{"currency":"cash","price":300,"days":10,"level":1,"hidden":false}}.\
{"id":"mouth-001","name":"Smile","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth01","shop":{"currency":null,"price":0,"days":null,"level":1,"hidden":false}}.\
{"id":"mouth-002","name":"Grin","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth02","shop":{"currency":"gold","price":10,"days":null,"level":1,"hidden":false,"body":"boy"}}.\
{"id":"mouth-003","name":"Smirk","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth03","shop":{"currency":"gold","price":20,"days":null,"level":1,"hidden":false,"body":"boy"}}.\
{"id":"mouth-004","name":"Snarl","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth04","shop":{"currency":"gold","price":40,"days":null,"level":1,"hidden":false,"body":"boy"}}.\
{"id":"mouth-005","name":"Confident","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth05","shop":{"currency":"gold","price":20,"days":null,"level":1,"hidden":false,"body":"boy"}}.\
{"id":"mouth-006","name":"Laugh","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth06","shop":{"currency":"gold","price":30,"days":null,"level":1,"hidden":false,"body":"boy"}}.\
{"id":"mouth-007","name":"Frown","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth07","shop":{"currency":"gold","price":30,"days":null,"level":2,"hidden":false,"body":"boy"}}.\
{"id":"mouth-008","name":"Gritted Teeth","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth08","shop":{"currency":"gold","price":60,"days":null,"level":1,"hidden":false,"body":"boy"}}.\
{"id":"mouth-009","name":"Gap Tooth","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth09","shop":{"currency":"gold","price":80,"days":null,"level":3,"hidden":false,"body":"boy"}}.\
{"id":"mouth-010","name":"Gold Tooth","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth10","shop":{"currency":"gold","price":249,"days":null,"level":5,"hidden":false,"body":"boy"}}.\
{"id":"mouth-011","name":"Shout","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth11","shop":{"currency":"gold","price":100,"days":null,"level":4,"hidden":false,"body":"boy"}}.\
{"id":"mouth-012","name":"Straight Face","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth12","shop":{"currency":"gold","price":50,"days":null,"level":1,"hidden":false,"body":"boy"}}.\
{"id":"mouth-013","name":"Sweet Smile","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth13","shop":{"currency":null,"price":0,"days":null,"level":1,"hidden":false,"body":"girl"}}.\
{"id":"mouth-014","name":"Pout","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth14","shop":{"currency":"gold","price":40,"days":null,"level":1,"hidden":false,"body":"girl"}}.\
{"id":"mouth-015","name":"Giggle","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth15","shop":{"currency":"gold","price":30,"days":null,"level":1,"hidden":false,"body":"girl"}}.\
{"id":"mouth-016","name":"Kiss","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth16","shop":{"currency":"gold","price":90,"days":null,"level":1,"hidden":false,"body":"girl"}}.\
{"id":"mouth-017","name":"Dimples","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth17","shop":{"currency":"gold","price":120,"days":null,"level":1,"hidden":false,"body":"girl"}}.\
{"id":"mouth-018","name":"Red Lips","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth18","shop":{"currency":"gold","price":200,"days":null,"level":2,"hidden":false,"body":"girl"}}.\
{"id":"mouth-019","name":"Shy","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth19","shop":{"currency":"gold","price":60,"days":null,"level":1,"hidden":false,"body":"girl"}}.\
{"id":"mouth-020","name":"Beaming","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth20","shop":{"currency":"gold","price":150,"days":null,"level":3,"hidden":false,"body":"girl"}}.\
{"id":"mouth-021","name":"Tongue Out","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth21","shop":{"currency":"cash","price":3,"days":null,"level":1,"hidden":false}}.\
{"id":"mouth-022","name":"Whistling","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth22","shop":{"currency":"cash","price":5,"days":30,"level":1,"hidden":false}}.\
{"id":"mouth-023","name":"Braces","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth23","shop":{"currency":"cash","price":10,"days":30,"level":1,"hidden":false}}.\
{"id":"mouth-024","name":"Buck Teeth","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth24","shop":{"currency":"cash","price":8,"days":30,"level":1,"hidden":false}}.\
{"id":"mouth-025","name":"Gasp","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth25","shop":{"currency":"cash","price":6,"days":30,"level":1,"hidden":false}}.\
{"id":"mouth-026","name":"Nervous","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth26","shop":{"currency":"cash","price":6,"days":30,"level":1,"hidden":false}}.\
{"id":"mouth-027","name":"Cat Mouth","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth27","shop":{"currency":"cash","price":15,"days":30,"level":1,"hidden":false}}.\
{"id":"mouth-028","name":"Toothpick","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth28","shop":{"currency":"cash","price":12,"days":30,"level":1,"hidden":false,"body":"boy"}}.\
{"id":"mouth-029","name":"Mouthguard","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth29","shop":{"currency":"cash","price":20,"days":30,"level":1,"hidden":false}}.\
{"id":"mouth-030","name":"Yawn","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth30","shop":{"currency":"cash","price":5,"days":30,"level":1,"hidden":false}}.\
{"id":"mouth-031","name":"Fangs","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth31","shop":{"currency":"cash","price":30,"days":10,"level":1,"hidden":false}}.\
{"id":"mouth-032","name":"Zipper","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth32","shop":{"currency":"cash","price":25,"days":10,"level":1,"hidden":false}}.\
{"id":"mouth-033","name":"Drool","category":"mouth","inGame":true,"source":"vantolo","v1":"mouth33","shop":{"currency":"cash","price":10,"days":10,"level":1,"hidden":false}}.\
{"id":"mouth-034","name":"Shark Teeth","category":"mouth","inGame":true,"source":"tavlo-own","v1":"mouth34","shop":{"currency":"cash","price":40,"days":10,"level":1,"hidden":false}}.\
{"id":"mouth-035","name":"Bubblegum","category":"mouth","inGame":true,"source":"tavlo-own","v1":"mouth35","shop":{"currency":"cash","price":20,"days":10,"level":1,"hidden":false}}.\
{"id":"mouth-036","name":"Robot Mouth","category":"mouth","inGame":true,"source":"tavlo-own","v1":"mouth36","shop":{"currency":"cash","price":50,"days":10,"level":1,"hidden":false}}.\
{"id":"mouth-037","name":"Tusks","category":"mouth","inGame":true,"source":"tavlo-own","v1":"mouth37","shop":{"currency":"cash","price":45,"days":10,"level":1,"hidden":false}}.\
{"id":"mouth-038","name":"Duck Bill","category":"mouth","inGame":true,"source":"tavlo-own","v1":"mouth38","shop":{"currency":"cash","price":35,"days":10,"level":1,"hidden":false}}.\
{"id":"mouth-039","name":"Stitched Smile","category":"mouth","inGame":true,"source":"tavlo-own","v1":"mouth39","shop":{"currency":"cash","price":30,"days":10,"level":1,"hidden":false}}.\
{"id":"mouth-040","name":"Lip Bite","category":"mouth","inGame":true,"source":"tavlo-own","v1":"mouth40","shop":{"currency":"cash","price":15,"days":10,"level":1,"hidden":false}}.\
{"id":"mouth-041","name":"Diamond Grin","category":"mouth","inGame":true,"source":"tavlo-own","v1":"mouth41","shop":{"currency":"cash","price":100,"days":10,"level":1,"hidden":false}}.\
{"id":"mouth-042","name":"Yummy","category":"mouth","inGame":true,"source":"tavlo-own","v1":"mouth42","shop":{"currency":"cash","price":10,"days":10,"level":1,"hidden":false}}.\
{"id":"mouth-043","name":"Pixel Smile","category":"mouth","inGame":true,"source":"tavlo-own","v1":"mouth43","shop":{"currency":"cash","price":25,"days":10,"level":1,"hidden":false}}.\
{"id":"mouth-044","name":"Rose Bite","category":"mouth","inGame":true,"source":"tavlo-own","v1":"mouth44","shop":{"currency":"cash","price":60,"days":10,"level":1,"hidden":false}}.\
{"id":"mouth-045","name":"Evil Grin","category":"mouth","inGame":true,"source":"tavlo-own","v1":"mouth45","shop":{"currency":"cash","price":40,"days":13,"level":1,"hidden":false}}.\
{"id":"makeup-001","name":"Ruby Lips","category":"makeup","inGame":true,"source":"tavlo-own","v1":"makeup01"}.\
{"id":"makeup-002","name":"Coral Lips","category":"makeup","inGame":true,"source":"tavlo-own","v1":"makeup02"}.\
{"id":"makeup-003","name":"Plum Lips","category":"makeup","inGame":true,"source":"tavlo-own","v1":"makeup03"}.\
{"id":"makeup-004","name":"Pink Gloss","category":"makeup","inGame":true,"source":"tavlo-own","v1":"makeup04"}.\
{"id":"makeup-005","name":"Blue Lips","category":"makeup","inGame":true,"source":"tavlo-own","v1":"makeup05"}.\
{"id":"makeup-006","name":"Peach Blush","category":"makeup","inGame":true,"source":"tavlo-own","v1":"makeup06","shop":{"currency":"cash","price":100,"days":10,"level":1,"hidden":false,"body":"girl"}}.\
{"id":"makeup-007","name":"Violet Shadow","category":"makeup","inGame":true,"source":"tavlo-own","v1":"makeup07","shop":{"currency":"cash","price":100,"days":10,"level":1,"hidden":false,"body":"girl"}}.\
{"id":"makeup-008","name":"Gold Shadow","category":"makeup","inGame":true,"source":"tavlo-own","v1":"makeup08","shop":{"currency":"cash","price":100,"days":10,"level":1,"hidden":false,"body":"girl"}}.\
{"id":"makeup-009","name":"Evening Look","category":"makeup","inGame":true,"source":"tavlo-own","v1":"makeup09","shop":{"currency":"cash","price":100,"days":10,"level":1,"hidden":false,"body":"girl"}}.\
{"id":"makeup-010","name":"Glitter Cheeks","category":"makeup","inGame":true,"source":"tavlo-own","v1":"makeup10","shop":{"currency":"cash","price":100,"days":10,"level":1,"hidden":false,"body":"girl"}}.\
{"id":"makeup-011","name":"Neon Liner","category":"makeup","inGame":true,"source":"tavlo-own","v1":"makeup11","shop":{"currency":"cash","price":100,"days":10,"level":1,"hidden":false,"body":"girl"}}.\
{"id":"makeup-012","name":"Gothic Look","category":"makeup","inGame":true,"source":"tavlo-own","v1":"makeup12","shop":{"currency":"cash","price":100,"days":10,"level":1,"hidden":false,"body":"girl"}}.\
{"id":"powerup-001","name":"Banana Ball","category":"powerup","inGame":true,"source":"vantolo","v1":"bananaball","shop":{"currency":"cash","price":2,"days":null,"level":1,"hidden":false}}.\
{"id":"powerup-002","name":"Distraction","category":"powerup","inGame":true,"source":"vantolo","v1":"fakeball","shop":{"currency":"gold","price":4,"days":null,"level":1,"hidden":false}}.\
{"id":"powerup-003","name":"Winter Distraction","category":"powerup","inGame":true,"source":"vantolo","v1":"fakeball_xmas","shop":{"currency":"gold","price":2,"days":null,"level":3,"hidden":false}}.\
{"id":"powerup-004","name":"Spring Distraction","category":"powerup","inGame":true,"source":"vantolo","v1":"fakeball_spring","shop":{"currency":"gold","price":5,"days":null,"level":5,"hidden":false}}.\
{"id":"powerup-005","name":"Rugby Ball","category":"powerup","inGame":true,"source":"vantolo","v1":"rugbyball","shop":{"currency":"cash","price":3,"days":null,"level":8,"hidden":false}}.\
{"id":"powerup-006","name":"Snowball","category":"powerup","inGame":true,"source":"vantolo","v1":"snowball"}.\
{"id":"powerup-007","name":"Tomato","category":"powerup","inGame":true,"source":"vantolo","v1":"tomato"}.\
{"id":"powerup-008","name":"Street Turf","category":"powerup","inGame":false,"tier":"common","source":"tavlo-own","v1":"bighand_street_turf"}.\
{"id":"powerup-009","name":"Foam Finger","category":"powerup","inGame":false,"tier":"common","source":"tavlo-own","v1":"bighand_foam_finger"}.\
{"id":"powerup-010","name":"Cardboard Box","category":"powerup","inGame":false,"tier":"common","source":"tavlo-own","v1":"bighand_cardboard_box"}.\
{"id":"powerup-011","name":"Rubber Duck","category":"powerup","inGame":false,"tier":"common","source":"tavlo-own","v1":"bighand_rubber_duck"}.\
{"id":"powerup-012","name":"Brick Wall","category":"powerup","inGame":false,"tier":"common","source":"tavlo-own","v1":"bighand_brick_wall"}.\
{"id":"powerup-013","name":"Candy Stripe","category":"powerup","inGame":false,"tier":"rare","source":"tavlo-own","v1":"bighand_candy_stripe"}.\
{"id":"powerup-014","name":"Jungle Vine","category":"powerup","inGame":false,"tier":"rare","source":"tavlo-own","v1":"bighand_jungle_vine"}.\
{"id":"powerup-015","name":"Ocean Wave","category":"powerup","inGame":false,"tier":"rare","source":"tavlo-own","v1":"bighand_ocean_wave"}.\
{"id":"powerup-016","name":"Tiger Paw","category":"powerup","inGame":false,"tier":"rare","source":"tavlo-own","v1":"bighand_tiger_paw"}.\
{"id":"powerup-017","name":"Pixel Arcade","category":"powerup","inGame":false,"tier":"rare","source":"tavlo-own","v1":"bighand_pixel_arcade"}.\
{"id":"powerup-018","name":"Toxic Slime","category":"powerup","inGame":false,"tier":"epic","source":"tavlo-own","v1":"bighand_toxic_slime"}.\
{"id":"powerup-019","name":"Neon Circuit","category":"powerup","inGame":false,"tier":"epic","source":"tavlo-own","v1":"bighand_neon_circuit"}.\
{"id":"powerup-020","name":"Frost Crystal","category":"powerup","inGame":false,"tier":"epic","source":"tavlo-own","v1":"bighand_frost_crystal"}.\
{"id":"powerup-021","name":"Stone Golem","category":"powerup","inGame":false,"tier":"epic","source":"tavlo-own","v1":"bighand_stone_golem"}.\
{"id":"powerup-022","name":"Molten Core","category":"powerup","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"bighand_molten_core"}.\
{"id":"powerup-023","name":"Royal Gold","category":"powerup","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"bighand_royal_gold"}.\
{"id":"powerup-024","name":"Steel Mecha","category":"powerup","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"bighand_steel_mecha"}.\
{"id":"powerup-025","name":"Thunder Storm","category":"powerup","inGame":false,"tier":"legendary","source":"tavlo-own","v1":"bighand_thunder_storm"}.\
{"id":"powerup-026","name":"Cosmic Void","category":"powerup","inGame":false,"tier":"mythic","source":"tavlo-own","v1":"bighand_cosmic_void"}.\
{"id":"powerup-027","name":"Dragon Fire","category":"powerup","inGame":false,"tier":"mythic","source":"tavlo-own","v1":"bighand_dragon_fire"}.\
{"id":"sticker-001","name":"Classic Faces","category":"sticker","inGame":true,"source":"tavlo-own","v1":"sticker01"}.\
{"id":"sticker-002","name":"Animal Kingdom","category":"sticker","inGame":true,"source":"tavlo-own","v1":"sticker02"}.\
{"id":"sticker-003","name":"Robots","category":"sticker","inGame":true,"source":"tavlo-own","v1":"sticker03"}.\
{"id":"sticker-004","name":"Monsters","category":"sticker","inGame":true,"source":"tavlo-own","v1":"sticker04"}`;
