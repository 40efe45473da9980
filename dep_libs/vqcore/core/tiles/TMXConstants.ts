/** Names in the map files: elements and orientations of the format, and the game's own layers. */
export const TMXConstants = {
    LAYER: 'layer',
    OBJECT_GROUP: 'objectgroup',
    PROPERTIES: 'properties',
    DATA: 'data',
    OBJECT: 'object',
    IMAGE: 'image',
    IMAGE_LAYER: 'imagelayer',
    TILE_SET: 'tileset',
    TILE: 'tile',
    TILE_OFFSET: 'tileoffset',
    ANIMATION: 'animation',
    DEFAULT_COLOR: 0x00ff00,
    DRAWORDER_INDEX: 'index',
    POLYGON: 'polygon',
    POLYLINE: 'polyline',
    ELLIPSE: 'ellipse',
    TILE_OBJECT_GROUP: 'tileobjectgroup',
    ORIENTATION_ORTHOGONAL: 'orthogonal',
    ORIENTATION_ISOMETRIC: 'isometric',
    ORIENTATION_STAGGERED: 'staggered',
    ORIENTATION_HEXAGONAL: 'hexagonal',

    /** Tiles that hide the walkers behind them. */
    LAYER_MASK: 'mask',
    LAYER_OBJ: 'object',
    /** Run paths. */
    LAYER_RP: 'rp',
    /** Navigation mesh. */
    LAYER_MESH: 'mesh',
} as const;
