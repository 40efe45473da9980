import assert from 'node:assert/strict';
import { test } from 'node:test';
import { frameLoop } from '#engine';
import { BURST_FRAMES, CardValues } from '#game';
import { run } from '../../../tools/dev/testStage';

test('new values are drawn once, and not ahead of the answer that comes with them and shows its effects', () => {
    let drawn = 0;
    const values = new CardValues(
        () => 7,
        () => {
            drawn++;
            values.shown();
        },
    );
    const change = () => [7, 7, 8].forEach(cardId => values.onChange({ data: { cardId } }));
    change();
    frameLoop.callLater(() => frameLoop.callLater(() => values.shown(), BURST_FRAMES));
    run(200);
    assert.equal(drawn, 0);
    change();
    run(200);
    assert.equal(drawn, 1);
});
