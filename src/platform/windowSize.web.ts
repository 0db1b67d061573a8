// In a wide window the page puts the app into a frame of its own, so this is the frame's size.
export const windowSize = {
  width: window.innerWidth,
  height: window.innerHeight,
  pixelRatio: window.devicePixelRatio || 1,
  fontScale: 1,
};
