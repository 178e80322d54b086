import type { Value } from '../twin.ts';

const some = (n: number, one: string, many = `${one}s`) => `${n} ${n === 1 ? one : many}`;

export const boss101 = {
  challengeOf: "Boss's Challenge",
  tag: (step: Value, of: Value) => `Boss ${step} of ${of}`,
  level: (n: Value) => `level ${n}`,
  skills: (she: boolean) => (she ? 'Her skills' : 'His skills'),
  stat: {
    attack: 'Power',
    defence: 'Defence',
    curve: 'Curve',
  },
  prize: 'Prize',
  once: (she: boolean) => `once, when you beat ${she ? 'her' : 'him'}`,
  now: 'now',
  more: (n: Value) => `+ ${n} more`,
  coach: 'Coach',
  parkLine: 'A Park match: it counts for Win Coin and your streak.',
  challenge: 'Challenge',
  challengeName: (boss: Value) => `Challenge ${boss}`,
  ladder: 'The boss ladder',
  ladderOpen: 'See the whole ladder',
  beatenOf: (n: Value, of: Value) => `${n} of ${of} beaten`,
  paysOnce: 'each boss pays once',
  tile: (step: Value, level: Value) => `Boss ${step} · level ${level}`,
  lastTile: (level: Value) => `the last · level ${level}`,
  slayer: 'Boss Slayer',
  moreBosses: (n: Value, level: Value) => `${n} more bosses, up to level ${level} · scroll`,
  ladderRule: (fee: Value) =>
    `Beat them in order. Every match is a Park match (fee ${fee}) and counts for Win Coin and your streak.`,
  plate: (step: Value, of: Value, level: Value) => `Boss ${step} of ${of} · level ${level}`,
  plateDone: 'Every boss beaten',
  coachLine: 'Beat the Coach first',
  doneTitle: 'Boss Slayer!',
  doneText: 'You have beaten every boss.',
  won: {
    title: 'Great job!',
    beat: (boss: Value, step: Value, of: Value) => `You beat ${boss} · boss ${step} of ${of}`,
    prize: (prize: Value) => `Prize: ${prize}`,
    noPrize: (she: boolean) => (she ? 'She paid her prize before.' : 'He paid his prize before.'),
    fans: (n: Value) => `+${n} fans`,
    next: (boss: Value, level: Value, prize: Value) => `Next boss: ${boss} · level ${level} · prize ${prize}`,
    nextPlain: (boss: Value, level: Value) => `Next boss: ${boss} · level ${level}`,
    slayer: (n: number) => `Boss Slayer! The trophy and ${some(n, "Captain's Armband")} are yours.`,
    lobby: 'Lobby',
    nextBoss: 'Next boss',
  },
  slayerMailTitle: 'Boss Slayer!',
  slayerMail: (n: Value) => `Boss Slayer! You beat every boss: ${n} Captain's Armband for you.`,
  // Each line plays on the boss's nickname, which stands behind it.
  lines: {
    boss01: 'For the honour of your team, do you dare challenge me?', // Big Talk Tony
    boss02: 'Another little bug on my pitch. Squash!', // Bug Squasher
    boss03: 'Hear the thunder? That is my next shot.', // Maya Storm
    boss04: 'One of us was chosen to win. Not you.', // The Chosen Juan
    boss05: 'I beat you with my eyes shut. Want to see?', // Blindfold Bob
    boss06: 'Pick a corner. I hit the other one.', // Sharpshooter Sara
    boss09: 'Nervous? I take a nap before penalties.', // Cool Cat Carlos
    boss10: 'Stop staring at my hair. Look at the score.', // Pretty Boy Pepe
    boss11: 'Boom, boom, goal. Feel the rhythm?', // Drummer Dani
    boss12: 'You looked at me funny once. I never forget.', // Grudge Gary
    boss13: 'Make it quick, my dinner is getting cold.', // Hurry-Home Hank
    boss14: 'Blink, and it is in.', // Lightning Luna
    boss15: 'Hear that drum? It is your heart.', // Drummer Daria
    boss16: 'Sit down. Lesson one: how to lose.', // Professor Penalty
    boss17: 'I scored here before you could walk.', // Old Lion Leo
    boss18: 'This goal is my den. Stay out.', // Lioness Layla
    boss19: 'I almost lost once. Almost.', // Almost Andy
    boss20: 'Read my name again. Slowly.', // Unbeatable Ugo
    boss21: 'One stripe for every win. Count them.', // Tiger Tim
    boss22: 'I play with my food first.', // Tigress Tara
    boss23: 'Oh look, a challenger. How sweet.', // Captain Snark
    boss24: 'Pass me the ball and say goodbye to it.', // Pass-Me Pablo
    boss25: 'Soft touch, hard defeat.', // Velvet Vera
    boss26: 'Ever tried to shoot through a wall?', // Brick Lou
    boss27: 'Film this. You will want to see it again.', // Show-Off Sergio
    boss28: 'I do not play friendlies.', // Mean Mike
    boss29: 'I have never said sorry for a goal.', // Fierce Freya
    boss30: 'Your laces are open. Ha! Made you look.', // Dirty Trick Dirk
    boss31: 'Knock all you like. This goal is shut.', // Door Slammer Diego
    boss32: 'The earth moves before I do.', // Earth Keeper Erik
    boss33: 'Bring a hammer. You will need it.', // Iron Wall Elena
    boss34: 'Iron does not bend. Neither do I.', // Iron Ivan
    boss35: 'Straight, sharp, top corner.', // Spear Sam
    boss36: 'Sorry. Sorry again. One more, sorry.', // Gentle Giant Gus
    boss37: 'Soon your face is as red as my shirt.', // Crimson Clara
    boss38: 'My goals are so bright, I need the shades.', // Shades Santi
    boss39: 'My legs are glass. My shots are not.', // Glass Legs Luca
    boss40: 'Now you see the ball. Now you do not.', // Ghost Gino
    boss41: 'You will not even hear it hit the net.', // Phantom Mina
    boss42: 'Gold is for me. Silver looks good on you.', // Golden Lion Li
    boss43: 'Bow first. Then you may shoot.', // Queen Naya
    boss44: 'I bet you lose.', // Bookie Boris
  },
  lineFallback: 'Think you can beat me? Show me.',
};

const startsWithVowelSound = /^\s*(?:[aeio]|u(?!ru|ni|ef|kr|sa))/i;

export const legend101 = {
  title: 'Legend Match',
  today: 'Today',
  endsIn: 'Ends in',
  help: 'How the Legend Match works',
  helpLines: [
    'Every day brings a new famous final. Pick the team you play for.',
    'A Legend Match costs 7 badges and is played in the Park, against a legend robot at level 60.',
    "Win it and the prize wheel spins once, free: win a Silver or Gold numbered shirt, a Lucky Box, or a Captain's Armband.",
    'Lost? One rematch for 10 cash, within 60 seconds.',
  ],
  helpWear:
    "Wear a shirt of that team to play: home, away, keeper or numbered, any of the team's shirts counts. No shirt on, no match.",
  helpPractice: 'No shirt of that team? You can still play for practice: nothing is taken, nothing is won.',
  wearing: 'You wear its shirt',
  notWearing: 'Not wearing its shirt',
  wearToPlay: (team: string) => `Wear ${startsWithVowelSound.test(team) ? 'an' : 'a'} ${team} shirt to play`,
  toLocker: 'Locker',
  youPlayAs: 'you play as',
  tapToPlay: 'tap to play as',
  vs: 'VS',
  against: (level: Value, power: Value, defence: Value, curve: Value) =>
    `level ${level} · ${power} / ${defence} / ${curve}`,
  noShirt: 'no shirt yet',
  prize: 'Prize',
  prizeLine: '1 spin on the Legend wheel',
  yourBadges: 'Your badges',
  badgesOf: (n: Value, price: Value) => `${n} of ${price}`,
  howTitle: 'How to get badges',
  howWin: 'Win a counted match, not a friendly: +1.',
  howLose: 'Losing never takes a badge.',
  howMax: (n: Value) => `You can hold ${n} at most.`,
  footLine: 'Played as a Park match.',
  rematchRule: (cash: Value, seconds: Value) => `Lost? One rematch for ${cash} cash, within ${seconds} s.`,
  challenge: 'Challenge',
  moreBadges: (n: number) => `${n} more ${n === 1 ? 'badge' : 'badges'} to play`,
  revenge: 'Revenge',
  revengeLeft: (seconds: Value) => `${seconds} s left`,
  practiceTitle: 'Play for practice?',
  practiceText: (team: Value) =>
    `You have no ${team} shirt. A practice match takes no badges and spins no wheel.`,
  practice: 'Practice',
  notNow: 'Not now',
  wheel: {
    title: 'Legend Prize Wheel',
    won: (final: Value, year: Value) => `You won the Legend Match · ${final} ${year}`,
    freeTitle: 'One spin, free',
    freeText: 'The light runs round and stops on your prize. It goes straight to your Locker.',
    armbandKind: (n: number) => some(n, "Captain's Armband"),
    armbandLine: 'upgrades a shirt to Captain',
    legendKind: (n: number) => some(n, 'Gold Legend shirt'),
    legendLine: 'gold glow, +43 stats',
    plainKind: (n: number) => some(n, 'Silver shirt'),
    plainLine: 'numbered jersey (10 days)',
    packKind: (n: number) => some(n, 'Lucky Box', 'Lucky Boxes'),
    packLine: 'open in Locker for a surprise',
    armbandName: "Captain's Armband",
    packName: 'Lucky Box',
    stop: 'STOP!',
    number: (n: Value) => `No. ${n}`,
    tierPlain: 'Silver',
    tierLegend: 'Legend',
    tierCaptain: 'Captain',
    putOn: 'Put it on',
    openLucky: 'Open in Locker',
    useArmband: 'Use Armband',
    collect: 'Collect',
    worn: 'You are wearing it now.',
    laurel: (n: Value) => `Legend's Laurel: ${n} ${n === 1 ? 'win' : 'wins'}`,
  },
  lost: {
    title: 'You lost the Legend Match',
    text: (cash: Value) => `Play it again right now for ${cash} cash?`,
    revenge: 'Revenge',
    lobby: 'Lobby',
  },
  badge: {
    claimedTitle: 'Badge claimed!',
    claimed: (name: Value) => `You've claimed 1 badge from ${name}.`,
    earnedTitle: 'Badge earned!',
    earned: (n: number) => `You earned ${some(n, 'badge')}.`,
    robbedTitle: 'Badge lost',
    robbed: (name: Value) => `You've been robbed by ${name}: 1 badge.`,
    now: (n: Value, of: Value) => `Your badges: ${n} of ${of}`,
    full: (max: Value) => `Badges full (${max})`,
    ok: 'OK',
  },
};
