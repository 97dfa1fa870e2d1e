/** Local time of the home in the Swedish format, "2027-01-01 08:30:00". */
export const localTime = (at: Date | number = Date.now()): string => new Date(at).toLocaleString("sv-SE");
