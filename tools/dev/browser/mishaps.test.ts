/*
 * Puts the page through three mishaps: a lost graphics context, storage that throws together with
 * a dropped socket, and touches whose end is never heard. Each test brings the mishap about inside
 * the page or on its connection, then checks what a player would notice: the same picture, arrival
 * in the game, or the focus in the input field. The first two also demand that no error was
 * recorded.
 */
import assert from 'node:assert/strict';
import { MSG_TYPE } from '#game';
import { GamePage } from '../gamePage';
import { addProbe } from './addProbe';
import { browserTest } from './browserTest';

browserTest('after the graphics context was lost and restored, the screen is as before', async open => {
    const { page, errors } = open;
    await page.goto(`${open.address}gallery.html#720x1280/0`);
    await page.waitForFunction('gallery.isReady');
    await addProbe(open);
    await page.evaluate(`{
        const { Bitmap, DisplayObjectContainer, player, RenderTexture, TextField } = vq.engine;
        const holder = new DisplayObjectContainer(), kept = new RenderTexture();
        holder.addChild(Object.assign(new TextField('kept'), { size: 60, textColor: 0xff0000 }));
        const draw = () => kept.drawToTexture(holder);
        draw();
        kept.redrawWhenLost(draw);
        gallery.visible = false;
        player.stage.addChild(new Bitmap(kept));
        // One batch of more than 16 textures, so that the upper units are never bound anew. The last text is drawn in strips.
        for (let i = 0; i < 22; i++) player.stage.addChild(Object.assign(new TextField('text ' + i), { y: 80 + i * 28 }));
        player.stage.addChild(Object.assign(new TextField('long\\n'.repeat(400)), { x: 300, y: -5000 }));
    }`);
    // Frames pass first so that pending drawing reaches the canvas before the screenshot.
    const picture = async () => {
        await page.evaluate('probe.frames(3)');
        return page.screenshot();
    };
    const before = await picture();
    // Restoring is put off by a timeout because a context can be restored only after the handlers
    // of its loss have finished. The promise settles at the restored event, and picture() then
    // leaves frames for redrawing.
    await page.evaluate(`new Promise(done => {
        const { canvas } = vq.engine.player, context = canvas.getContext('webgl2').getExtension('WEBGL_lose_context');
        canvas.addEventListener('webglcontextlost', () => setTimeout(() => context.restoreContext()));
        canvas.addEventListener('webglcontextrestored', () => done());
        context.loseContext();
    })`);
    assert.ok(before.equals(await picture()));
    assert.deepEqual(errors, []);
});

browserTest('with blocked storage, and a socket lost before the role record, the player still gets in', async open => {
    let sockets = 0;
    const options = { url: open.address, width: 405, height: 720, onError: (text: string) => open.errors.push(text) };
    const game = await GamePage.open(open.browser, options, async page => {
        await page.addInitScript("Object.defineProperty(window, 'localStorage', { get() { throw new Error('blocked'); } })");
        await page.routeWebSocket(/./, socket => {
            const server = socket.connectToServer();
            // The count is 0 only for the first socket. Later ones return here without a message
            // handler, so Playwright passes their traffic on unchanged.
            if (sockets++) return;
            server.onMessage(message => {
                // A frame holds several packets, each headed by its length and type.
                const frame = message as Buffer;
                let end = 0;
                // Walks from packet to packet, the length counting its own header. With packets of
                // 20 and 30 bytes before the H5 one, end goes 0, 20, 50, and those 50 bytes are
                // sent on before the socket closes. Without an H5 packet, end reaches frame.length
                // and the frame passes whole.
                while (end < frame.length && frame.readUInt16LE(end + 2) !== MSG_TYPE.H5) end += frame.readUInt16LE(end);
                if (end) socket.send(frame.subarray(0, end));
                if (end < frame.length) void socket.close();
            });
        });
    });
    await game.signIn('alice', 'secret1', true);
    await game.enter();
    await game.inGame();
    // Two sockets: the one cut off and the one that replaced it.
    assert.deepEqual([sockets, open.errors], [2, []]);
});

browserTest(
    'a touch that never ends blocks no other, one with the time of another clock counts, and a tap below the typed line keeps the focus',
    async ({ page, address }) => {
        await page.goto(`${address}gallery.html#720x1280/0`);
        await page.waitForFunction('gallery.isReady');
        await page.evaluate(`{
        const { player, TextField } = vq.engine;
        gallery.visible = false;
        player.stage.addChild(Object.assign(new TextField(), { type: 'input', width: 720, height: 1280 }));
        addEventListener('pointerup', e => globalThis.isDeaf && e.stopImmediatePropagation(), true);
        addEventListener('pointerdown', e => Object.defineProperty(e, 'timeStamp', { value: e.timeStamp - 1e6 }), true);
    }`);
        const phone = await page.context().newCDPSession(page);
        // For the first two touches the page's capturing listener swallows pointerup, so they seem
        // to stay down; the third ends normally and must still reach the field.
        for (const isDeaf of [true, true, false]) {
            await page.evaluate(`globalThis.isDeaf = ${isDeaf}`);
            await phone.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: 200, y: 300 }] });
            await phone.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
        }
        // The browser sends the mouse events of a tap a little later.
        await page.waitForTimeout(500);
        assert.equal(await page.evaluate('document.activeElement.tagName'), 'INPUT');
    },
);
