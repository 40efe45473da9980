/**
 * Settles whether the game runs wide or portrait and leaves the answer in the global VQ_WEB_GAME.
 * A stored choice counts only where vqCanChgWebFlag allows one; otherwise isWebByDefault decides
 * from the device, the host, these two channel lists and the query. The backdrop comes last
 * because it depends on that answer.
 */
const PORTRAIT_ONLY = [343, 302, 147, 6080, 3100, 3030, 394, 6030, 391, 7080];
const PORTRAIT_FIRST = [271, 20];

const query = (key: string) => parseInt($_GET[key] ?? '', 10) || 0;
const isVideoHost = () => 'mivideo' in globalThis;

/** Decides between the wide layout and the portrait one, and dresses the page for it. */
export function decideLayout(): void {
    const g = globalThis;
    // Set before anything can throw: when localStorage is barred, the page stays portrait.
    g.VQ_WEB_GAME = false;
    g.isMobile = () => /Android|webOS|iPhone|iPad|iPod|BlackBerry|IEMobile|Opera Mini/i.test(navigator.userAgent);
    g.vqCanChgWebFlag = () => !isMobile() && !isVideoHost() && !PORTRAIT_ONLY.includes(VQSDKP) && !query('VQ_FORCE_WEB_GAME');
    try {
        const stored = vqCanChgWebFlag() ? localStorage.getItem(`vq_web_game_type${VQSDKP}`) : null;
        g.VQ_WEB_GAME = stored === null ? isWebByDefault() : stored === '1';
        if (!VQ_WEB_GAME && isMobile()) document.body.style.background = 'url(resource/loading/res/idx_bg.jpg) center / cover';
    } catch (e) {
        console.log(e);
    }
    if (needShowGameBG() && !VQ_WEB_GAME) showBackdrop();
}

function isWebByDefault(): boolean {
    if (isMobile() || isVideoHost() || PORTRAIT_FIRST.includes(VQSDKP) || PORTRAIT_ONLY.includes(VQSDKP)) return false;
    // A missing key reads as 0 and gives portrait; '1' gives wide.
    return query('VQ_WEB_GAME') !== 0;
}

function needShowGameBG(): boolean {
    if (VQSDKP === 0 || globalThis.vqSwitches?.backdrop) return !isMobile();
    const host = (globalThis as { OPEN_DATA?: { qua?: { app?: string } } }).OPEN_DATA;
    return VQSDKP === 157 && host?.qua?.app === 'PC';
}

/** Fills a desktop window beside the portrait stage. The page's styles say when it shows. */
function showBackdrop(): void {
    const bg = document.createElement('div');
    bg.id = 'game_bg';
    bg.append(document.createElement('i'));
    document.getElementById('gamePlayer')!.before(bg);
}
