import assert from 'node:assert/strict';
import { test } from 'node:test';
import { frameLoop } from '#engine';
import { CardValues } from '#game';
import { run } from '../../../tools/dev/testStage';

test('new values are drawn once, and not ahead of the answer that a frame later shows them with its effects', () => {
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
    frameLoop.callLater(() => values.shown());
    run(100);
    assert.equal(drawn, 0);
    change();
    run(100);
    assert.equal(drawn, 1);
});
