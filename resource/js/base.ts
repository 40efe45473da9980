// First script of the page: who starts, with what edition, and the loading panel.

const g = globalThis as typeof globalThis & Record<string, any>;
const element = (id: string) => document.getElementById(id);

/** Query keys and their raw values; a later piece overwrites an earlier one of the same key. */
export function parseQuery(address: string): Record<string, string | undefined> {
    const map: Record<string, string | undefined> = Object.create(null);
    const query = address.split('?')[1];
    if (query)
        for (const piece of query.split('&')) {
            const [key, value] = piece.split('=');
            map[key] = value;
        }
    return map;
}

const TITLE = '雲境群英';

/** How the start screen shows itself on a channel. */
export function editionOf(channel: number): EditionRecord {
    const edition: EditionRecord = { game_name: TITLE, logo: 'logo_pruvk', logo_loc: 'q8_jpg013_png', notice: 'cb2' };
    const plain = (more: EditionRecord): EditionRecord => ({ game_name: TITLE, logo: '', ...more });
    const hidden = { logo_loc: 'q8_jpg013_png', logoHide: 1 };
    const seventh: EditionRecord = {
        game_name: TITLE,
        logo: 'logo7_qd',
        logo_loc: 'qd_logo7_png',
        notice: '',
        logoCtrl: 'logo2',
        awardTips: 'award_tips_png',
        privacyCtrl: 'titile2',
        hidePresenter: true,
    };
    switch (channel) {
        case 3682:
            return plain({ logo_loc: 'qd_logo1_png', notice: 'cb3', loginBG: 'qd_bjt1_jpg', tag: 'loc' });
        case 3645:
            return plain({ logo_loc: 'qd_logo2_png', notice: 'cb3', loginBG: 'qd_bjt2_jpg', tag: 'loc' });
        case 3674:
        case 3660:
            return { ...edition, loginBG: 'loginbg_huawei' };
        case 3685:
            return plain({ logo_loc: 'qd_logo3_png', notice: 'cb3', loginBG: 'qd_bjt3_jpg', tag: 'loc' });
        case 3688:
            return plain({ logo_loc: 'qd_logo4_png', notice: 'cb3', loginBG: 'qd_bjt4_jpg', tag: 'loc' });
        case 3648:
        case 3694:
            return plain({ ...hidden, notice: 'cb2' });
        case 3697:
            return plain({ ...hidden, notice: 'cb2', loginBG: 'qd_bjt5_jpg' });
        case 3700:
        case 3705:
        case 3706:
            return plain({ ...hidden, notice: 'cb5' });
        case 3709:
            return seventh;
        case 3715:
            return { ...seventh, loginBG: 'qd_bjt1_jpg' };
        default:
            return edition;
    }
}

const PANEL_W = 600,
    PANEL_H = 948;

/** Where the loading panel's design box stands in a window. */
export function panelPlace(windowW: number, windowH: number): { scale: number; left: number; top: number } {
    const scale = Math.min(windowW / PANEL_W, windowH / PANEL_H);
    return { scale, left: (windowW - PANEL_W * scale) / 2, top: (windowH - PANEL_H * scale) / 2 };
}

export function start(): void {
    g.vqUpdVQIdxInfo = () => {
        const d = document.documentElement,
            b = document.body;
        g.gVQIdxInfo = {
            windowW: d.clientWidth || b?.clientWidth || innerWidth,
            windowH: d.clientHeight || b?.clientHeight || innerHeight,
        };
    };
    g.vqUpdVQIdxInfo();
    g.gGameInfo = { app: VQAPPID, chn: VQSDKP, ver: hv ?? 0, gs: 0, opnDC: !!globalThis.vqSwitches?.dataCollection };
    g.$_GET = parseQuery(location.href);
    g.CS_INFO = editionOf(gGameInfo.chn);

    const write = (id: string) => (text: string) => {
        const at = element(id);
        if (at) at.innerHTML = text;
    };
    g.vqSetLoadingTips = write('vqTag');
    g.vqSetDebugTips = write('vqTips');
    g.vqGetCssStyle = (of: Element, property: string) => getComputedStyle(of).getPropertyValue(property);
    g.vqShowPro = (percent: number) => {
        const fill = element('loadingfill');
        if (fill) fill.style.width = `${percent}%`;
    };
    g.vqUpdLoadingShow = () => {
        const { scale, left, top } = panelPlace(gVQIdxInfo.windowW, gVQIdxInfo.windowH);
        const box = element('loadingShow'),
            strip = element('loadingShowBG');
        if (box) box.style.cssText = `left:${left}px;top:${top}px;transform:scale(${scale})`;
        if (strip) Object.assign(strip.style, { left: `${left}px`, width: `${PANEL_W * scale}px` });
    };
    g.vqAdapterScr = () => {
        g.vqUpdVQIdxInfo();
        g.vqUpdLoadingShow();
    };
    g.removeLoading = () => {
        clearInterval(g.gLoadingInterID);
        const panel = element('loadingUi');
        if (!panel) return;
        panel.style.display = 'none';
        panel.remove();
    };
    showPanel();
}

/** The build puts the published names in, wherever the page's scripts have an address in full. */
const LOGOS: Record<string, string> = {
    logo_pruvk: 'resource/loading/res/logo_pruvk.png',
    logo7_qd: 'resource/loading/res/logo7_qd.png',
};

function showPanel(): void {
    const panel = element('loadingUi'),
        strip = element('loadingShowBG');
    if (panel && strip) panel.style.background = g.vqGetCssStyle(strip, 'background') || g.vqGetCssStyle(strip, 'background-color');
    const logo = element('gameLogo'),
        edition = CS_INFO!;
    if (logo && edition.logo) {
        logo.style.backgroundImage = `url(${LOGOS[edition.logo]})`;
        logo.style.display = 'block';
        if (edition.game_name) document.title = edition.game_name;
    }
    g.vqUpdLoadingShow();
    g.vqAdapterScr();
    addEventListener('resize', g.vqAdapterScr);

    // The bar shows that something happens, not how much is left.
    g.gLoadPercent = 0;
    g.vqShowPro(0);
    g.vqLoadCodeAndRes = () => {
        g.gLoadPercent += 2;
        const full = g.gLoadPercent >= 100;
        g.vqShowPro(full ? 100 : g.gLoadPercent);
        if (full) g.gLoadPercent = 0;
    };
    g.gLoadingInterID = setInterval(g.vqLoadCodeAndRes, 30);
}

if (typeof document !== 'undefined') start();
