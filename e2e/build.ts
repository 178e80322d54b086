import { buildGame } from '../tools/build.ts';

export default buildGame;
