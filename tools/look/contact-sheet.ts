// Many small pictures with their names on one sheet, made without a browser.
import sharp from 'sharp';
import { letters, svg } from '../../art/tools/picture.ts';

export type Contact = { picture: string | Buffer; label: string };

const perSheet = 60;
const columns = 10;
const [wide, high] = [190, 210];

/** Saves the pictures on as many sheets as they need: looks/NAME-1.png and so on. */
export const saveContactSheets = async (name: string, contacts: Contact[]) => {
  for (let first = 0; first < contacts.length; first += perSheet) {
    const cells = contacts
      .slice(first, first + perSheet)
      .map((contact, k) => ({ ...contact, left: (k % columns) * wide, top: Math.floor(k / columns) * high }));
    const ground = svg(
      { width: Math.min(columns, cells.length) * wide, height: Math.ceil(cells.length / columns) * high },
      '<rect width="100%" height="100%" fill="#5876b4"/>',
      ...cells.map(({ label, left, top }) =>
        letters(label, {
          x: left + wide / 2,
          y: top + high - 8,
          size: 16,
          weight: 600,
          maxWidth: wide - 8,
          style: 'fill="#fff"',
        }),
      ),
    );
    const pictures = cells.map(async ({ picture, left, top }) => ({
      input: await sharp(picture)
        .resize(wide - 8, wide - 8, { fit: 'inside' })
        .png()
        .toBuffer(),
      left: left + 4,
      top: top + 4,
    }));
    const file = `looks/${name}-${first / perSheet + 1}.png`;
    await sharp(Buffer.from(ground))
      .composite(await Promise.all(pictures))
      .toFile(file);
    console.log(file);
  }
};
