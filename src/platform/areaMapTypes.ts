export interface MapRegion {
  latitude: number;
  longitude: number;
  latitudeDelta: number;
  longitudeDelta: number;
}

export interface MapMarker {
  key: string;
  latitude: number;
  longitude: number;
  /** Shown when the marker is pressed. */
  title: string;
}

export interface AreaMapProps {
  /** Another one moves the map. */
  region: MapRegion;
  markers: readonly MapMarker[];
  markerColor: string;
  /** Somebody has moved or zoomed the map. Give the region back as `region`, or leave it as it was. */
  onMove: (region: MapRegion) => void;
}
