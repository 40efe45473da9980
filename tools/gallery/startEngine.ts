import { player } from '#engine';
import { gLoaderCfg, loader, VQScreenAdapter } from '#core';

/** Names of the build's files, as its version file tells them to the page. */
declare const vq_ver_cfg: string, vq_res_cfg: string, vq_thm_cfg: string;

/** Brings up the engine, the skins and the first pictures the way the game does, then calls `begin` in its place. */
export async function startEngine(container: HTMLElement, begin: () => void): Promise<void> {
    Object.assign(gLoaderCfg, {
        NEED_LOADING: false,
        nocache: true,
        pre_vc_cfg: vq_ver_cfg,
        RES_CFG: vq_res_cfg,
        THM_CFG: vq_thm_cfg,
        RES_PRE_G: 'vembo',
        ZUK_RES_PATH: 'resource/zuk_skins/',
        BegGameCB: begin,
    });
    loader.Init({ GAME_W: 720, GAME_H: 1280, GAME_W_MAX: 960, GAME_H_MAX: 1440, ZUK_RES_PATH: 'resource/zuk_skins/', LOG_TAG: 'gallery' });
    player.screenAdapter = VQScreenAdapter.Ins;
    await player.start({ container, entryClass: 'vq.loader.Main' });
}
