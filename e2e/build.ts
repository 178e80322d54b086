import { buildPage } from '../tools/build.ts';

export default () => buildPage();
