import { views } from './stadium-views.ts';
import type { Studio } from './studio.ts';
import { wordsPage } from './words.ts';

/** Each saves one or more pictures; `about` holds the words that followed its name on the command line. */
export type Place = (studio: Studio, about: string[]) => Promise<void>;

export const places: Record<string, Place> = {
  title: async studio => {
    const game = await studio.game();
    await game.page.waitForTimeout(3000);
    await studio.save(game.page, 'title');
    await game.close();
  },
  /** npm run look -- stadium classic keeper goal */
  stadium: async (studio, about) => {
    const wanted = about.filter(word => word in views);
    const model = about.find(word => !(word in views) && Number.isNaN(Number(word))) ?? 'christmas';
    const share = about.find(word => !Number.isNaN(Number(word))) ?? '1';
    const page = await studio.workshop(`stadium.html?model=${model}&share=${share}`);
    for (const view of wanted.length ? wanted : Object.keys(views)) {
      const drawn = await page.evaluate(`draw('${view}')`);
      await studio.save(page, `stadium-${model}-${view}`);
      console.log(JSON.stringify(drawn));
    }
    await page.close();
  },
  /** npm run look -- kit: every widget in both languages        npm run look -- kit shop level: these screens of it */
  kit: async (studio, about) => {
    const scenes = about.map(name => ({ name: `kit-${name}`, query: `scene=${name}` }));
    for (const { name, query } of scenes.length ? scenes : [{ name: 'kit', query: 'whole' }]) {
      const page = await studio.workshop(`kit.html?${query}&lang=${studio.persian ? 'fa' : 'en'}`);
      await studio.save(page, name, query === 'whole');
      await page.close();
    }
  },
  /** npm run look -- words online errors: these sections of the text catalogue, in both languages */
  words: async (studio, about) => {
    for (const section of about.length ? about : ['lobbyHome', 'online', 'errors']) {
      const page = await studio.paper(wordsPage([section]));
      await studio.save(page, `words-${section}`, true);
      await page.close();
    }
  },
  /** npm run look -- entrances        npm run look -- entrances betting */
  entrances: async (studio, [one = '', time = '0']) => {
    const page = await studio.workshop(`entrances.html?time=${time}${one && `&one=${one}`}`);
    await studio.save(page, `entrances${one && `-${one}`}`);
    console.log(await page.evaluate('JSON.stringify(told)'));
    await page.close();
  },
  /** npm run look -- shell settings first: these of the shell's own screens, with a stand-in for the server */
  shell: async (studio, about) => {
    for (const scene of about.length
      ? about
      : ['loading', 'connecting', 'first', 'settings', 'account', 'coach']) {
      const page = await studio.workshop(`shell.html?scene=${scene}&lang=${studio.persian ? 'fa' : 'en'}`);
      await page.waitForTimeout(800);
      await studio.save(page, `shell-${scene}`);
      await page.close();
    }
  },
  /** npm run look -- figure: round it, its face and its parts        npm run look -- figure girl kits/away */
  figure: async (studio, about) => {
    const kit = about.find(word => word.includes('/'));
    const body = about.find(word => !word.includes('/')) ?? 'remaster';
    for (const show of ['turn', 'face', 'parts']) {
      const page = await studio.workshop(`figure.html?show=${show}&body=${body}${kit ? `&kit=${kit}` : ''}`);
      await studio.save(page, `figure-${body}-${show}`);
      await page.close();
    }
  },
  /** npm run look -- clip st_shoot_00 90: a film strip from a side, in degrees from the figure's front */
  clip: async (studio, [name = 'idle', side = '60']) => {
    const page = await studio.workshop(`figure.html?show=clip&clip=${name}&side=${side}&library=1`);
    await studio.save(page, `clip-${name}`);
    await page.close();
  },
  /** npm run look -- kick save keeper-chip: each as a film strip, ten pictures a second from the run-up on */
  kick: async (studio, about) => {
    const page = await studio.workshop('kick.html', { width: 480, height: 270 });
    for (const scene of about.length ? about : ['goal-top-left', 'save', 'bar-in', 'keeper-save']) {
      await page.setViewportSize({ width: 480, height: 270 });
      await page.evaluate(`dress('${scene}')`);
      const { told, width, height } = await page.evaluate<{ told: unknown; width: number; height: number }>(
        `film('${scene}', { from: 1.4, to: 7 })`,
      );
      await page.setViewportSize({ width, height });
      await studio.save(page, `kick-${scene}`);
      console.log(JSON.stringify(told));
    }
    await page.close();
  },
  /** npm run look -- sounds: the whole sheet        npm run look -- sounds kick: these ones, larger */
  sounds: async (studio, about) => {
    const page = await studio.workshop(`sounds.html?names=${about.join('+')}`, { width: 1800, height: 300 });
    await studio.save(page, `sounds${about.length ? `-${about[0]}` : ''}`, true);
    console.log(await page.evaluate('JSON.stringify(told)'));
    await page.close();
  },
  /** npm run look -- robots */
  robots: async studio => {
    const page = await openMatch(studio);
    await page.evaluate('moments.robots()');
    await page.waitForTimeout(1500);
    await studio.save(page, 'robots');
    await page.close();
  },
  /** npm run look -- match        npm run look -- match save hard: this kick against this robot */
  match: async (studio, [kick = 'goal-top-left', robot = 'medium']) => {
    const page = await openMatch(studio);
    await page.evaluate(`moments.match('${robot}')`);
    await studio.save(page, 'match-aim');
    await page.evaluate(`moments.shoot('${kick}')`);
    for (const [name, selector] of [
      ['outcome', '.fh.reacting'],
      ['keeper', '.fh.keeping.turn-open'],
      ['conceded', '.fh.keeping.reacting'],
    ]) {
      await page.waitForSelector(selector);
      await page.waitForTimeout(500);
      await studio.save(page, `match-${name}`);
    }
    await page.close();
  },
  /** npm run look -- review        npm run look -- review no-goal */
  review: async (studio, [verdict = 'goal']) => {
    const page = await openMatch(studio);
    await page.evaluate('moments.match()');
    await page.evaluate(`moments.shoot('review-${verdict}')`);
    for (const [name, selector] of [
      ['replay', '.vh-pip:not([hidden])'],
      ['verdict', '.vh-clear'],
    ]) {
      await page.waitForSelector(selector);
      await page.waitForTimeout(500);
      await studio.save(page, `review-${name}`);
    }
    await page.close();
  },
  /** npm run look -- result        npm run look -- result lost */
  result: async (studio, [how = 'won']) => {
    const page = await openMatch(studio);
    await page.evaluate('moments.match()');
    await page.evaluate(`moments.end('${how === 'won' ? '10 11 10 1' : '01 11 01 0'}')`);
    await page.waitForTimeout(900);
    await studio.save(page, `result-${how}`);
    await page.close();
  },
};

const openMatch = (studio: Studio) => studio.workshop(`match.html?lang=${studio.persian ? 'fa' : 'en'}`);
