// In a wide window the app runs in a frame of its own (page), so this is the frame's size.
export const windowSize = {
  width: window.innerWidth,
  height: window.innerHeight,
  pixelRatio: window.devicePixelRatio || 1,
  fontScale: 1,
};
