/** The home's own time as "2027-01-01 08:30:00", which is how Swedes write it. */
export const localTime = (at: Date | number = Date.now()): string => new Date(at).toLocaleString("sv-SE");
