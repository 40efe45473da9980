const COLORS = [0xFFFFFF, 0xFFFFFF, 0x12922A, 0x2D67D2, 0xE208D3, 0xD56400, 0xFF1419, 0xFFF088, 0xF0E1FF, 0xF0E1FF];

/**
 * Text colour of a quality.
 * @param dark common things in grey, for light grounds */
export function GetColorByQua(quality: number, dark = false): number {
    return quality === 1 && dark ? 0x4F4F4F : COLORS[quality] ?? 0xFFFFFF;
}
