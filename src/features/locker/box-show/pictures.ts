/*
 * Makes the still pictures of boxes and keys, loaded eagerly; without a box, the general box
 * picture stands in for its kind.
 */
import { itemIconBox } from '../../../items/pictures/box.ts';
import { iconArt } from '../../../panels/rewards/pictures.ts';
import { h } from '../../../ui/element.ts';

export const boxPicture = (name: 'key' | 'key-piece' | 'box' | `box-${string}`) =>
  itemIconBox(iconArt('boxes', name), { host: h('span', { class: 'kit-art cl-boxpic' }), loading: 'eager' });

export const boxPictureOf = (box?: { kind: string } | null) => boxPicture(box ? `box-${box.kind}` : 'box');
