import { existsSync, readFileSync } from 'node:fs';
import type { Browser, Page } from 'playwright-core';

const ORIGIN = 'http://stage/';

export interface StageOptions {
    width: number;
    height: number;
    /** The wide layout of desktop browsers. */
    web?: boolean;
}

/** Opens a page with the built scripts, resources and tables, all windows registered, but no game running. */
export async function openStage(browser: Browser, { width, height, web = false }: StageOptions): Promise<Page> {
    const files = readFileSync('dist/vqvc.res.js', 'utf8'), setting = (key: string) => new RegExp(`window\\.${key} = "([^"]+)"`).exec(files)![1];
    const published = JSON.parse(readFileSync(`dist/${setting('vq_ver_cfg')}`, 'utf8')) as Record<string, string>;
    const page = await browser.newPage({ viewport: { width, height } });
    page.on('pageerror', e => console.error(e.stack ?? e.message));
    page.on('console', m => { if (m.type() === 'error' || /crash|ERROR|not find/.test(m.text())) console.error(m.text()); });
    await page.route(`${ORIGIN}**`, route => {
        const asked = decodeURI(new URL(route.request().url()).pathname.slice(1));
        if (!asked) return route.fulfill({ contentType: 'text/html', body: '<!doctype html><body style="margin:0;background:#0c0e1e"><div id="stage" style="position:absolute;inset:0"></div>' });
        const path = `dist/resource/${published[asked.replace(/^resource\//, '')] ?? ''}`, file = !path.endsWith('/') && existsSync(path) ? path : `dist/${asked}`;
        return existsSync(file) ? route.fulfill({ path: file }) : route.fulfill({ status: 404 });
    });
    await page.goto(ORIGIN);
    for (const path of ['build/page/vqencore.min.js', 'build/page/main.min.js', 'build/page/main.min.ext.js']) await page.addScriptTag({ path });
    await page.evaluate(startStage, { web, config: setting(web ? 'vq_res_cfg_web' : 'vq_res_cfg') });
    return page;
}

/** Runs in the page. */
async function startStage({ web, config }: { web: boolean; config: string }): Promise<void> {
    const { engine, core, game, loader } = (globalThis as any).vq, { player, resources, kitHooks } = engine;
    loader.Init(web ? { GAME_W: 2276, GAME_H: 1280, GAME_W_MAX: 2742, GAME_H_MAX: 1280, WEB_GAME: true, ZUK_RES_PATH: 'resource/zuk_skins/' }
        : { GAME_W: 720, GAME_H: 1280, GAME_W_MAX: 960, GAME_H_MAX: 1440, ZUK_RES_PATH: 'resource/zuk_skins/' });
    // Archives of this build hold one file.
    globalThis.zipUnpack = (data, onText, onFail) => {
        const bytes = new Uint8Array(data), head = new DataView(bytes.buffer, bytes.byteOffset), begin = 30 + head.getUint16(26, true) + head.getUint16(28, true);
        const packed = new Blob([bytes.slice(begin, begin + head.getUint32(18, true))]).stream();
        new Response(packed.pipeThrough(new DecompressionStream('deflate-raw'))).text().then(onText, onFail);
        return true;
    };
    player.screenAdapter = core.VQScreenAdapter.Ins;
    await player.start({ container: document.getElementById('stage')!, frameRate: 30 });
    loader.mapProcessors();
    resources.setProcessor('cfgzip', game.CfgZipProcessor);
    kitHooks.assets = new loader.AssetAdapter();
    kitHooks.skins = {
        getTheme: (path: string, done: (skin: unknown) => void, failed: () => void) => {
            const name = path.replace(/^.*\//, '');
            resources.load(name).then((text: string | null) => {
                if (!text) return failed();
                loader.JSONParseClass.Ins.parseContent(text);
                done(engine.findSkin(name.replace('.skml', '')) ?? null);
            }, failed);
        },
    };
    loader.RegPLIXSkin(engine.Button, 'ButtonSkin');
    loader.RegPLIXSkin(engine.TextInput, 'TextInputSkin');
    await resources.loadConfig(config, 'resource/');
    await resources.loadGroup('vembo');
    await Promise.all(['cfgjson_base_zip', 'cfgjson_zip'].map(name => resources.load(name)));
    game.VQDataResMgr.InitPreLoad();
    game.VQDataResMgr.InitAllCfg('cfgjson_base');
    game.VQDataResMgr.InitAllCfg('cfgjson');
    const back = new engine.Image('night_jpg'), layer = new engine.UILayer();
    back.horizontalCenter = back.verticalCenter = 0;
    layer.addChild(back);
    player.stage.addChild(layer);
    core.InitShow(player.stage);
    core.InitGameBase(player.stage, () => {});
    game.RegAllWndEx();
    game.UIFlyWndMgr.Ins.Init?.(core.SceneMgr.Ins.Top4);
}
