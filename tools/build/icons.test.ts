import assert from 'node:assert/strict';
import { test } from 'node:test';
import { recipes } from '../../resource/art/recipes';
import { readGameData } from './data';

test('every item and skill of the tables has an icon, and no two items look the same', () => {
    const tables = readGameData().base as Record<string, any>,
        drawn: Record<string, string> = Object.assign({}, ...Object.values(recipes.pictures).map(draw => draw())),
        aliases = recipes.aliases();
    const ids = (table: string): number[] => tables[`${table}_json`][table].map((row: number[]) => row[0]);
    const drawingOf = (key: string) => {
        const name = tables.icons_json[key] ?? `${key}_png`;
        return drawn[name] ?? drawn[aliases[name]];
    };
    // Item 1 is a card, which shows its face.
    const items = [...new Set([...ids('s_item_type'), ...ids('s_equip')])].filter(id => id !== 1).map(id => `item_${id}`),
        skills = [...new Set(ids('s_skill').map(id => `skill_${Math.floor(id / 1000)}`))];
    assert.deepEqual(
        [...items, ...skills].filter(key => !drawingOf(key)),
        [],
    );
    const owners = new Map(items.map(key => [drawingOf(key), key]));
    assert.deepEqual(
        items.filter(key => owners.get(drawingOf(key)) !== key),
        [],
    );
});
