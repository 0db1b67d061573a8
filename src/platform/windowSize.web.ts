// In a wide browser window, the app runs in a frame. `window` is this frame then, so this is the frame's size.
export const windowSize = {
  width: window.innerWidth,
  height: window.innerHeight,
  pixelRatio: window.devicePixelRatio || 1,
  fontScale: 1,
};
