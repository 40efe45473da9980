/*
 * Checks packing by itself, then the whole art build on real files. The first test feeds `pack`
 * made-up sizes and looks only at the places it returns. The second builds everything into a
 * temporary directory, reads the sheets back from disk, and hands the names it collected to
 * `standIns`, so its steps depend on their order.
 */
import assert from 'node:assert/strict';
import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { test } from 'node:test';
import { buildArt, standIns } from './art';
import { pack, type Pixels } from './artPack';

const part = (w: number, h: number): Pixels => ({ data: new Uint8Array(w * h * 4).fill(255), w, h, x: 0, y: 0, sourceW: w, sourceH: h });

test('parts on a sheet keep their distance, and what does not fit starts another sheet', () => {
    let seed = 5;
    // A fixed seed gives the same sizes on each run: 5 * 48271 = 241355, which leaves 155 by 300,
    // so the first width is 156.
    const next = (max: number) => ((seed = (seed * 48271) % 2147483647) % max) + 1;
    const parts = Array.from({ length: 200 }, () => part(next(300), next(300)));
    const { places, sheets } = pack(parts);
    assert.ok(sheets.length > 1);
    for (const [i, a] of places.entries()) {
        assert.ok(a.x >= 2 && a.y >= 2 && a.x + parts[i].w < sheets[a.sheet].w && a.y + parts[i].h < sheets[a.sheet].h);
        for (const [j, b] of places.entries()) {
            if (i === j || a.sheet !== b.sheet) continue;
            // One side with a gap of 2 is enough, since parts may share columns or rows but not
            // both.
            assert.ok(
                a.x + parts[i].w + 2 <= b.x || b.x + parts[j].w + 2 <= a.x || a.y + parts[i].h + 2 <= b.y || b.y + parts[j].h + 2 <= a.y,
                `${i} and ${j} overlap`,
            );
        }
    }
});

test('every resource has its files, every nine-grid fits its picture, and only undrawn names get stand-ins', async () => {
    const dir = mkdtempSync(join(tmpdir(), 'art-'));
    try {
        const items = await buildArt(dir);
        for (const item of items)
            for (const url of [item.url, item.url2]) assert.ok(!url || existsSync(join(dir, url)), `${item.name}: ${url}`);
        // Subkeys carry the frames of a sheet and the second names of a single picture, so a clash
        // between either kind shows up here.
        const names = items.flatMap(item => [item.name, ...(item.subkeys?.split(',') ?? [])]);
        assert.deepEqual(
            names.filter((name, i) => names.indexOf(name) !== i),
            [],
            'names that stand for two things',
        );
        const frames = Object.assign(
            {},
            ...items.filter(i => i.type === 'sheet2').map(i => JSON.parse(readFileSync(join(dir, i.url), 'utf8')).frames),
        ) as Record<string, { sourceW: number; sourceH: number; scale9grid?: string }>;
        for (const [name, { sourceW, sourceH, scale9grid }] of Object.entries(frames)) {
            // A frame without a grid gets one that fits any picture of at least one pixel.
            const [x, y, w, h] = (scale9grid ?? '0,0,1,1').split(',').map(Number);
            assert.ok(w > 0 && h > 0 && x + w <= sourceW && y + h <= sourceH, `nine-grid of ${name}`);
        }
        const added = await standIns(dir, ['bg023_1_png', 'nobody_drew_this_png', 'nor_this_jpg'], new Set(names));
        assert.deepEqual(added.flatMap(i => i.subkeys?.split(',')).sort(), ['nobody_drew_this_png', 'nor_this_jpg']);
    } finally {
        rmSync(dir, { recursive: true, force: true });
    }
});
