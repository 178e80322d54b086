import * as engine from 'three';

Object.assign(globalThis, { engine });
