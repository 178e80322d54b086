/** Reads a table of `data/`: JSON records separated by full stops, so no record may contain a full stop. */
export const readRecords = <Row>(text: string): readonly Row[] => text.split('.').map(row => JSON.parse(row));
