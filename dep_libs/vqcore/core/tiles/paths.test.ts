import assert from 'node:assert/strict';
import { test } from 'node:test';
import { CacheClear, RunPathInfo, TileFunc, VQTiledMap, VQTileMesh, type TiledPt } from '#core';

const object = (id: number, shape: string, at = 'x="0" y="0"', more = '') => `<object id="${id}" ${at}>${shape}${more}</object>`;
const polygon = (points: string) => `<polygon points="${points}"/>`;
const group = (name: string, ...objects: string[]) => `<objectgroup name="${name}">${objects.join('')}</objectgroup>`;

function mapOf(...groups: string[]): VQTiledMap {
    const map = new VQTiledMap();
    assert.ok(
        map.CreateBase(`<map orientation="staggered" width="2" height="3" tilewidth="512" tileheight="512">${groups.join('\n')}</map>`),
    );
    return map;
}

/** Way points as text; "-" when there is no way. */
function path(map: VQTiledMap, from: [number, number], to: [number, number]): string {
    const out: TiledPt[] = [],
        found = map.GetPathPt(out, ...from, ...to);
    assert.equal(found, out.length > 0);
    const text = out.map(p => `${p.x},${p.y}`).join(' ') || '-';
    CacheClear(out);
    return text;
}

const pond = mapOf(
    group(
        'mesh',
        object(50, polygon('64,200 960,200 612,668 412,668')),
        object(51, polygon('960,200 960,1472 612,868 612,668')),
        object(52, polygon('960,1472 64,1472 412,868 612,868')),
        object(53, polygon('64,1472 64,200 412,668 412,868')),
    ),
    group('mask', object(30, polygon('0,0 200,0 200,200 0,200 0,0'), 'x="412" y="668"')),
);

test('walkers go round what the mesh leaves out', () => {
    const cases: [from: [number, number], to: [number, number], way: string][] = [
        [[512, 1100], [512, 400], '412,868 412,668 512,400'],
        [[300, 1200], [724, 400], '612,868 724,400'],
        [[200, 800], [800, 800], '412,668 612,668 800,800'],
        [[512, 1100], [300, 1300], '300,1300'],
        [[512, 1100], [513, 1100], '-'],
        // Off the ground: from its nearest point, to its nearest point.
        [[512, 700], [512, 300], '512,668 512,300'],
        [[512, 300], [512, 10], '512,200'],
    ];
    for (const [from, to, way] of cases) assert.equal(path(pond, from, to), way);
});

test('polygons join by their shared corners; a way stays among those that are joined', () => {
    const mesh = new VQTileMesh(),
        squares = (...corners: string[]) =>
            TileFunc.parseMap(group('mesh', '<properties/>', ...corners.map((c, i) => object(i + 1, polygon(c))))).children;
    const way = (...p: [number, number, number, number]) =>
        mesh
            .FindPath(...p)
            ?.pts.map(pt => `${pt.x},${pt.y}`)
            .join(' ') ?? '-';
    mesh.ParseInfo(squares('0,0 100,0 100,100 0,100', '100,0 200,0 200,100 100,100', '100,100 200,100 200,200 100,200'));
    assert.equal(way(50, 80, 110, 190), '100,100 110,190');
    mesh.ParseInfo(squares('0,0 100,0 100,100 0,100', '104.9,0 200,0 200,100 104.9,100'));
    assert.equal(way(50, 50, 150, 50), '150,50');
    mesh.ParseInfo(squares('0,0 100,0 100,100 0,100', '105,0 200,0 200,100 105,100'));
    assert.equal(way(50, 50, 150, 50), '100,50');
    mesh.Reset();
    assert.equal(way(50, 50, 150, 50), '-');
});

test('without a mesh, walkers pass each obstacle on the side with fewer corners', () => {
    const square = object(1, '', 'x="100" y="100" width="100" height="100"'),
        one = mapOf(group('mask', square));
    const cases: [map: VQTiledMap, from: [number, number], to: [number, number], way: string][] = [
        [one, [50, 50], [250, 60], '250,60'],
        [one, [50, 150], [250, 160], '100,200 200,200 250,160'],
        // Into the obstacle: up to its edge.
        [one, [50, 150], [150, 160], '100,155'],
        [mapOf(), [0, 0], [9, 9], '-'],
        [mapOf(group('mask')), [0, 0], [99, 9], '99,9'],
        // A goal off the ground is pulled back to its edge.
        [
            mapOf(
                group(
                    'mask',
                    object(2, '', 'x="0" y="0" width="300" height="300"', '<properties><property name="inc" value="1"/></properties>'),
                ),
            ),
            [50, 100],
            [150, 500],
            '100,300',
        ],
    ];
    for (const [map, from, to, way] of cases) assert.equal(path(map, from, to), way);
    const far = { x: 50, y: 50 },
        inside = { x: 150, y: 150 };
    one.CheckDstPt(far);
    one.CheckDstPt(inside);
    assert.deepEqual([far, [100, 200].includes(inside.x), [100, 200].includes(inside.y)], [{ x: 50, y: 50 }, true, true]);
});

test('a patrol begins at the nearest point, then takes another path the other way round', () => {
    const line = (id: number, points: string, at?: string) => object(id, `<polyline points="${points}"/>`, at);
    const map = mapOf(group('rp', line(1, '0,0 100,0 105,0 200,0', 'x="10" y="20"'), line(2, '0,500 100,500'))),
        cursor = new RunPathInfo();
    const at = (x: number, y: number) => {
        const p = cursor.GetOnePt(x, y);
        return p ? `${p.x},${p.y}` : '-';
    };
    assert.ok(map.GetOneRunPath(cursor, 120, 40));
    assert.deepEqual([at(110, 20), at(210, 20), cursor.id], ['210,20', '-', 1]);
    assert.ok(map.GetOneRunPath(cursor, 210, 20));
    assert.deepEqual([cursor.id, cursor.sign, at(0, 0)], [2, -1, '100,500']);

    const single = mapOf(group('rp', line(7, '0,0 50,0')));
    cursor.Reset();
    for (let i = 0; i < 3; i++) {
        assert.ok(single.GetOneRunPath(cursor, 0, 0));
        assert.deepEqual([cursor.sign, at(-20, 0)], [1, '0,0']);
    }
    assert.equal(mapOf().GetOneRunPath(cursor, 0, 0), false);
});
