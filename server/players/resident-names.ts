/** A country, then four boys and four girls. */
const homes = `
  br Mateus Caio Davi Renan Luana Bia Yara Talita
  nl Daan Sem Joost Ruben Lotte Femke Sanne Noor
  gh Kwame Kofi Yaw Kojo Abena Efua Akosua Esi
  no Eirik Sindre Leif Torben Ingrid Solveig Tuva Runa
  ma Tariq Anas Ilyas Hamza Salma Imane Hiba Kenza
  es Iker Pau Mario Nacho Sofía Lucía Alba Nerea
  de Jonas Finn Lukas Moritz Greta Lena Jule Marie
  jp Haruto Ren Sota Kaito Aiko Yui Hina Sakura
  tr Emre Kerem Baran Mert Elif Defne Zeynep Ece
  fr Hugo Théo Rémi Bastien Chloé Manon Inès Léa
  ng Chidi Tunde Emeka Femi Amara Ngozi Zainab Bisi
  it Luca Matteo Enzo Dario Giulia Chiara Noemi Viola
  pl Kuba Bartek Wojtek Janek Zofia Kasia Ola Hania
  ir Omid Arash Kian Babak Shirin Mina Roya Yasmin
  ir Navid Sina Pouya Farhad Sara Neda Darya Parisa
  ir Dariush Reza Saman Behnam Leila Negar Setareh Azadeh
  mx Diego Chuy Lalo Memo Ximena Itzel Lupita Dulce
  xe Callum Ollie Rhys Archie Poppy Isla Maisie Freya
  ar Santi Facu Nico Tiago Mica Juli Abril Paloma
  kr Minjun Jiho Doyun Hyun Yuna Sora Jiwoo Hana
  eg Samir Karim Omar Ziad Nour Farida Mariam Dina
  se Axel Nils Viggo Elias Astrid Saga Ebba Tilda
  us Jamal Tyler Mason Cody Riley Harper Zoey Maya
  in Arjun Rohan Kabir Dev Priya Anika Isha Meera
  pt Bruno Nuno Duarte Vasco Marta Rita Leonor Bruna`;

/**
 * Turns the table of homes into people once, when the module loads, and gives each of them a
 * second entry with a nickname on request. The 25 lines of eight names make 200 people, so
 * residentNames returns 400 entries, plain name and nickname in turn. The caller's numberBelow
 * makes all the choices: the same run of numbers gives the same list.
 */
const people = homes
  .trim()
  .split('\n')
  .flatMap(line => {
    const [nation, ...names] = line.trim().split(' ');
    // The place in the line decides the body, so a line needs its four boys first.
    return names.map((name, index) => ({
      name,
      nation,
      body: index < 4 ? ('boy' as const) : ('girl' as const),
    }));
  });

/**
 * The number is 2 to 99 if numberBelow stays below its limit. With 14, Mateus becomes Mateus14,
 * mateus_14, Mateus F. (14 % 12 = 2), Lucky Mateus (14 % 6 = 2) or Mateus Ace (14 % 5 = 4).
 */
const nicknames = [
  (name: string, number: number) => `${name}${number}`,
  (name: string, number: number) => `${name.toLowerCase()}_${number}`,
  (name: string, number: number) => `${name} ${'BDFGKLMRSTVZ'[number % 12]}.`,
  (name: string, number: number) =>
    `${['Super', 'Turbo', 'Lucky', 'Rocket', 'Magic', 'Golden'][number % 6]} ${name}`,
  (name: string, number: number) => `${name} ${['FC', 'Jr', 'Goal', 'Star', 'Ace'][number % 5]}`,
];

/** No name twice. Each has a plain one, and one that people give themselves in a game. */
export const residentNames = (numberBelow: (limit: number) => number) =>
  people.flatMap(person => [
    person,
    { ...person, name: nicknames[numberBelow(nicknames.length)](person.name, 2 + numberBelow(98)) },
  ]);
