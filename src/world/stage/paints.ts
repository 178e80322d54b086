import { Color, LinearSRGBColorSpace } from 'three';

/** The stage's shaders mix colours as a paint program does, and write them to the screen as they are. */
export const colourInput = () => ({ value: new Color() });

export const setColour = ({ value }: { value: Color }, colour: number) =>
  value.setHex(colour, LinearSRGBColorSpace);
