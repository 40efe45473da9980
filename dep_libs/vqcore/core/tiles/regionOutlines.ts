import { Shape } from '#engine';
import { Config, type SimplePt, type VQTiledMap, type VQTileMask, type VQTileRunPath } from '#core';

const RUN_PATH_COLOR = 0x3060ff;
const MESH_COLOR = 0x20c040;

/** Draws a map's obstacles, patrols and walkable ground, for those at work on it. */
export function regionOutlines(map: VQTiledMap): Shape {
    const shape = new Shape(),
        { graphics } = shape;
    const line = (pts: readonly SimplePt[], x: number, y: number) => graphics.drawPolyline(pts.flatMap(p => [x + p.x, y + p.y]));
    graphics.lineStyle(2, MESH_COLOR);
    for (const pts of map.layerMesh.GetShapes()) line([...pts, pts[0]], 0, 0);
    graphics.lineStyle(3, Config.region_color || 0xff0000);
    for (const mask of (map.layerMask?.GetAllObject() ?? []) as VQTileMask[]) line(mask.GetShapePts(), mask.x, mask.y);
    graphics.lineStyle(3, RUN_PATH_COLOR);
    for (const path of (map.layerRp?.GetAllObject() ?? []) as VQTileRunPath[]) line(path.GetAllPts(), path.x, path.y);
    return shape;
}
