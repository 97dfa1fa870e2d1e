/** The built-in wallpapers by number; the second is the one a new house has. */
export const HouesPicture = Array.from({ length: 6 }, (_, place) => `house/house_${place}.png`);
