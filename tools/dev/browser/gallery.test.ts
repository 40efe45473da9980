/*
 * Drives the gallery page in a browser, once to collect what the probe finds wrong on its sheets
 * and once to use it as a player would. Both tests enter through openGallery, which sets the
 * viewport, waits for the page and adds the probe; later steps read `gallery` and `probe` as
 * globals of the page. Whatever the page throws or logs as an error gathers in `errors` meanwhile,
 * so each test compares that list last.
 */
import assert from 'node:assert/strict';
import { addProbe } from './addProbe';
import { browserTest } from './browserTest';
import type { OpenPage } from './openPage';

const SHAPES = ['720x1280', '960x1280', '720x1440'];

async function openGallery(open: OpenPage, shape: string): Promise<void> {
    // '720x1280' gives a viewport of 360 by 640, while the hash still names the full shape.
    const [width, height] = shape.split('x').map(Number);
    // Half the size shows the same stage in a quarter of the time.
    await open.page.setViewportSize({ width: width! / 2, height: height! / 2 });
    await open.page.goto(`${open.address}gallery.html#${shape}/0`);
    await open.page.waitForFunction('gallery.isReady');
    await addProbe(open);
}

browserTest('every sheet of the gallery is whole in every shape of the screen', async open => {
    const { page, errors } = open,
        faults: string[] = [];
    for (const shape of SHAPES) {
        // A page that is open already only gets another hash.
        await page.goto('about:blank');
        // A navigation drops the globals of the page, so the probe has to be added anew for each
        // shape.
        await openGallery(open, shape);
        const count = (await page.evaluate('gallery.count')) as number;
        for (let i = 0; i < count; i++) {
            await page.evaluate(`gallery.show(${i})`);
            await page.waitForFunction('gallery.isReady');
            await page.evaluate('probe.frames(2)');
            // Faults are gathered rather than asserted here, so one run names every bad sheet.
            for (const fault of (await page.evaluate('gallery.sheet.isMadeUp ? [] : probe.faults()')) as string[])
                faults.push(`${shape} sheet ${i}, ${fault}`);
        }
    }
    assert.deepEqual([...faults, ...errors], []);
});

browserTest('the gallery is tapped, scrolled and typed into', async open => {
    const { page, errors } = open;
    await openGallery(open, SHAPES[0]!);
    const at = (object: string) => page.evaluate(`probe.middleOf(${object})`) as Promise<{ x: number; y: number }>;
    const tap = async (object: string) => {
        const { x, y } = await at(object);
        await page.mouse.click(x, y);
        await page.evaluate('probe.frames(1)');
    };
    const said = () => page.evaluate('gallery.sheet.said.text');
    // Waiting for the title as well as isReady matters: isReady alone could still be true for the
    // sheet being left.
    const go = async (sheet: number) => {
        await tap(`gallery.tabs[${sheet}]`);
        await page.waitForFunction(`gallery.sheet.title === gallery.tabs[${sheet}].label && gallery.isReady`);
    };

    await tap('gallery.sheet.gold');
    assert.equal(await said(), '領取：點了 1 次');

    await go(1);
    await tap('gallery.sheet.nick');
    await page.keyboard.type('雲中鶴與長名字的人');
    // Turning the device ends the typing and keeps the text.
    await page.setViewportSize({ width: 400, height: 640 });
    await page.waitForFunction(`!document.querySelector('input')`);
    await tap('gallery.sheet.send');
    assert.equal(await said(), '你好，雲中鶴與長名字的！');
    await tap('gallery.sheet.music');
    assert.equal(await said(), '音樂已關閉');
    await tap('gallery.sheet.pick2');
    assert.equal(await said(), '畫質：標準');

    await go(4);
    const { x, y } = await at('gallery.sheet.scroll'),
        sheetAt = () => page.evaluate('gallery.window.holder.scrollV');
    await page.mouse.move(x, y);
    await page.mouse.down();
    // Ten steps of 15 pixels drag 150 pixels upwards, which scrolls the list down.
    for (let i = 1; i <= 10; i++) await page.mouse.move(x, y - i * 15);
    await page.mouse.up();
    assert.match(String(await said()), /^共 1,000 列，畫面上 [456] 列$/);
    assert.ok(((await page.evaluate('gallery.sheet.list.scrollV')) as number) > 100);
    assert.equal(await sheetAt(), 0, 'of two scrollers only the inner one moves');
    await tap('gallery.sheet.last');
    // Rows count from 0, so 999 is the last of the 1,000.
    await page.waitForFunction('gallery.sheet.list.getElementAt(999)');
    assert.deepEqual(errors, []);
});
