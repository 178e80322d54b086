// Soft edges for drawings.

/** Blurs a drawing that lies within 512 of 0 0. */
export const blurred = (radius: number, ...drawing: string[]) =>
  `<filter id="blur${radius}" filterUnits="userSpaceOnUse" x="-512" y="-512" width="1024" height="1024"><feGaussianBlur stdDeviation="${radius}"/></filter>
   <g filter="url(#blur${radius})">${drawing.join('')}</g>`;
