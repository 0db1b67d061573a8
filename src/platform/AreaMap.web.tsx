import {
  divIcon,
  type LatLngBoundsExpression,
  type LayerGroup,
  layerGroup,
  type Map,
  map,
  marker,
  tileLayer,
} from 'leaflet';
import { useEffect, useRef } from 'react';

import { addMapLook } from './areaMapLook';
import type { AreaMapProps, MapRegion } from './areaMapTypes';
import { readBuildSettings } from './settings';

addMapLook();

const boundsOf = ({ latitude, longitude, latitudeDelta, longitudeDelta }: MapRegion): LatLngBoundsExpression => [
  [latitude - latitudeDelta / 2, longitude - longitudeDelta / 2],
  [latitude + latitudeDelta / 2, longitude + longitudeDelta / 2],
];

function regionOf(view: Map): MapRegion {
  const bounds = view.getBounds();
  const { lat, lng } = view.getCenter();
  return {
    latitude: lat,
    longitude: lng,
    latitudeDelta: bounds.getNorth() - bounds.getSouth(),
    longitudeDelta: bounds.getEast() - bounds.getWest(),
  };
}

const pin = (color: string) =>
  divIcon({
    className: '',
    iconSize: [26, 36],
    iconAnchor: [13, 35],
    popupAnchor: [0, -32],
    html: `<svg width="26" height="36" viewBox="0 0 26 36"><path d="M13 35S1.500 22 1.500 13a11.500 11.500 0 0 1 23 0C24.500 22 13 35 13 35Z" fill="${color}" stroke="white" stroke-width="1.500"/><circle cx="13" cy="13" r="4.500" fill="white"/></svg>`,
  });

export default function AreaMap({ region, markers, markerColor, onMove }: AreaMapProps) {
  const frame = useRef<HTMLDivElement>(null);
  const parts = useRef<{ fit: () => void; pins: LayerGroup }>(null);
  /** The region that the map shows, or will show once its screen is visible. */
  const wanted = useRef(region);
  const report = useRef(onMove);
  useEffect(() => {
    report.current = onMove;
  }, [onMove]);

  useEffect(() => {
    const element = frame.current!;
    const view = map(element, { attributionControl: false, minZoom: 3, maxZoom: 16 });
    tileLayer(`${readBuildSettings().MAP_TILES_URL}/{z}/{x}/{y}.svg`, { maxZoom: 16 }).addTo(view);

    const reportMove = () => {
      wanted.current = regionOf(view);
      report.current(wanted.current);
    };
    let isFitted = false;
    const fit = () => {
      // The element has no size while another screen covers it.
      isFitted = element.clientHeight > 0;
      if (!isFitted) return;
      view.off('moveend', reportMove);
      view.invalidateSize({ animate: false });
      view.fitBounds(boundsOf(wanted.current), { animate: false });
      view.on('moveend', reportMove);
    };
    const observer = new ResizeObserver(() => isFitted || fit());
    observer.observe(element);
    parts.current = { fit, pins: layerGroup().addTo(view) };
    return () => {
      observer.disconnect();
      // Cancel a running zoom animation. Leaflet 1.9 would continue the animation after the map was removed, and throw.
      Object.assign(view, { _animatingZoom: false });
      view.remove();
    };
  }, []);

  useEffect(() => {
    if (region === wanted.current) return;
    wanted.current = region;
    parts.current?.fit();
  }, [region]);

  useEffect(() => {
    const pins = parts.current!.pins.clearLayers();
    for (const { latitude, longitude, title } of markers) {
      const text = document.createElement('span');
      text.textContent = title;
      marker([latitude, longitude], { icon: pin(markerColor), title, alt: title })
        .bindPopup(text, { closeButton: false })
        .addTo(pins);
    }
  }, [markerColor, markers]);

  return <div ref={frame} style={{ position: 'absolute', inset: 0, zIndex: 0 }} />;
}
