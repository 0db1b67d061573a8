// In a wide browser window, the app runs in an iframe. `window` then belongs to this iframe, so these are its sizes.
export const windowSize = {
  width: window.innerWidth,
  height: window.innerHeight,
  pixelRatio: window.devicePixelRatio || 1,
  fontScale: 1,
};
