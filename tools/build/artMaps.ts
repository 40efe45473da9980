/** A tile set of a map file, with its picture. */
const TILE_SET =
    /<tileset firstgid="(\d+)" name="(\w+)" tilewidth="(\d+)" tileheight="(\d+)">\s*<image source="(\w+)\.jpg" width="(\d+)" height="(\d+)"\/>\s*<\/tileset>/g;

/** A piece of a ground, which is a picture of its own. */
export interface Tile {
    name: string;
    x: number;
    y: number;
    w: number;
    h: number;
}

/**
 * Makes a tile set of each tile of a map's ground, so that what the camera sees can load first: `field_jpg` becomes
 * `field_1_jpg` and so on, row by row. Returns the new map file, and the tiles by the name of their whole picture.
 */
export function splitGrounds(map: string): { text: string; grounds: [string, Tile[]][] } {
    const grounds: [string, Tile[]][] = [];
    const text = map.replace(TILE_SET, (whole, ...found: string[]) => {
        const [firstId, , w, h, , width, height] = found.map(Number),
            [, set, , , picture] = found;
        const columns = Math.floor(width / w),
            count = columns * Math.floor(height / h);
        if (count < 2) return whole;
        const tiles = Array.from({ length: count }, (_, i) => ({
            name: `${picture}_${i + 1}_jpg`,
            x: (i % columns) * w,
            y: Math.floor(i / columns) * h,
            w,
            h,
        }));
        grounds.push([`${picture}_jpg`, tiles]);
        return tiles
            .map(
                (_, i) =>
                    `<tileset firstgid="${firstId + i}" name="${set}${i + 1}" tilewidth="${w}" tileheight="${h}"><image source="${picture}_${i + 1}.jpg" width="${w}" height="${h}"/></tileset>`,
            )
            .join('');
    });
    return { text, grounds };
}
