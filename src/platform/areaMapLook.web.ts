/**
 * The styles that the map library needs, designed like a phone's map. The library's own style sheet refers to pictures
 * that the bundler can't resolve.
 */
const RULES = `
.leaflet-container { overflow: hidden; background: #f5f2ea; outline-offset: -2px; -webkit-tap-highlight-color: transparent; touch-action: none; }
.leaflet-pane, .leaflet-layer, .leaflet-tile, .leaflet-tile-container, .leaflet-marker-icon { position: absolute; left: 0; top: 0; }
.leaflet-tile, .leaflet-marker-icon { user-select: none; -webkit-user-drag: none; }
.leaflet-tile { visibility: hidden; max-width: none; max-height: none; pointer-events: none; }
.leaflet-tile-loaded { visibility: inherit; }
.leaflet-pane { z-index: 400; }
.leaflet-tile-pane { z-index: 200; }
.leaflet-marker-pane { z-index: 600; }
.leaflet-popup-pane { z-index: 700; }
.leaflet-zoom-animated { transform-origin: 0 0; }
.leaflet-zoom-anim .leaflet-zoom-animated { transition: transform 0.25s cubic-bezier(0, 0, 0.25, 1); }
.leaflet-grab { cursor: grab; }
.leaflet-dragging .leaflet-grab { cursor: grabbing; }
.leaflet-interactive { cursor: pointer; }
.leaflet-control-container > div { position: absolute; z-index: 1000; }
.leaflet-top { top: 0; }
.leaflet-bottom { bottom: 0; }
.leaflet-left { left: 0; }
.leaflet-right { right: 0; }
.leaflet-control-zoom { margin: 10px; border-radius: 8px; overflow: hidden; box-shadow: 0 1px 5px rgba(0, 0, 0, 0.3); }
.leaflet-control-zoom a { display: flex; align-items: center; justify-content: center; width: 38px; height: 38px; background: white; color: black; font: 22px sans-serif; text-decoration: none; }
.leaflet-control-zoom a + a { border-top: 1px solid #ddd; }
.leaflet-control-zoom .leaflet-disabled { color: #aaa; cursor: default; }
.leaflet-popup { position: absolute; }
.leaflet-popup-content-wrapper { padding: 8px 12px; border-radius: 8px; background: white; box-shadow: 0 1px 6px rgba(0, 0, 0, 0.35); font: 14px sans-serif; text-align: center; }
`;

export function addMapLook(): void {
  const sheet = document.createElement('style');
  sheet.textContent = RULES;
  document.head.append(sheet);
}
