/** Names of the built-in wallpapers, by number. New houses have the second one. */
export const HouesPicture = Array.from({ length: 6 }, (_, index) => `house/house_${index}.png`);
