/*
 * Holds what the console can do inside the client, from opening windows and dressing the hero to
 * sample chat lines and battle reports. `WndPM` splits a command at spaces and tabs, looks up its
 * first word here and calls the entry with that word and the remaining pieces as strings. Pieces
 * may be missing, so the entries convert them and choose defaults themselves. For reports,
 * `copyReport` turns the state of `BattleInfoMgr` into JSON, and `playReport` builds the objects
 * again from such a text.
 */
import { Event, HttpRequest } from '#engine';
import { CacheNew, Config as CoreConfig, Observer, UIMgr } from '#core';
import {
    BattleCard,
    BattleInfoMgr,
    BattleInfoUnit,
    BattleMgr,
    BtlDescInfo,
    BtlExtInfo,
    CfgOpFunc,
    CHANNEL,
    CHAT_LINE,
    ChatInfoMgr,
    copyTextToClipboard,
    EVT_ACHIEVE_GOT,
    EVT_DRAW_ACTIVITY,
    GameSettingTmp,
    PlayerMainMgr,
    PowerShowMgr,
    SetWXiOSPayFlag,
    ui,
    UIFlyWndMgr,
    UpdPayWnd,
    VQLotteryInfoMgr,
    WND,
    WndOpenPackage,
} from '#game';
import { TEXT } from '#texts';

type Command = (name: string, ...parameters: (string | undefined)[]) => void;

/** Dresses the hero on the map. */
const dress =
    (operation: 'SetWing' | 'SetWeapon' | 'SetMount' | 'SetDress' | 'SetTalisman'): Command =>
    (_, id, more) =>
        PlayerMainMgr.Ins.hero[operation](Number(id), Number(more));

const nothing: Command = () => {};

/**
 * Taken from `AddChat` itself, so a change of its parameters shows up as type errors in the
 * samples.
 */
type Line = Parameters<ChatInfoMgr['AddChat']>;

/** Chat lines as the game makes them, by their number. */
const CHAT_SAMPLES: Record<string, () => Line> = {
    // Each sample is a function, so its text is made when the command is typed, not while the
    // module loads.
    1: () => ['玩家帮助', ui.text(TEXT.playerAsksForBossHelp, '', 14180, 1001), 0, CHANNEL.all, 0, CHAT_LINE.system],
    2: () => ['玩家求助', ui.text(TEXT.youAskedForBossHelp, ''), 0, CHANNEL.all, 0, CHAT_LINE.system],
    3: () => ['玩家男', '发言内容男孩子', 1, CHANNEL.world, 119000000],
    4: () => ['玩家女', '发言内容女孩子', 1, CHANNEL.world, 319000000],
    6: () => ['', ui.text(TEXT.bossFightNews, '开boss', '90级boss', 1001), 0, CHANNEL.all, 0, CHAT_LINE.system],
    7: () => ['', ui.text(TEXT.bossHelpNews, '协助者', '求助者', ui.text(TEXT.worldBoss)), 0, CHANNEL.all, 0, CHAT_LINE.system],
    8: () => ['玩家名', ui.text(TEXT.equipmentShown, 194, 1100004), 0, CHANNEL.experienceTeam],
    9: () => ['玩家名', ui.text(TEXT.itemShown, 194, 1100004), 0, CHANNEL.experienceTeam],
    11: () => ['雲中鶴', ui.text(TEXT.playerAsksForBossHelp, '', 1111, 1001), 0, CHANNEL.all, 0, CHAT_LINE.system],
    12: () => ['', ui.text(TEXT.cardRankNews, '雲中鶴', '坐骑', 10, 10), 0, CHANNEL.all],
};

/** What the hidden console does in the client, by the word after "/". */
export const consoleCommands: Record<string, Command> = {
    // Windows
    opnwnd: (_, id) => {
        // The id is still a string here: a missing or empty one is ignored, but "0" passes and
        // means window 0.
        if (id) UIMgr.Ins.OpenWindow(Number(id));
    },
    clswnd: (_, id) => {
        if (id) UIMgr.Ins.CloseWindow(Number(id));
    },
    // On without a parameter or with any number but 0; `/ui_debug 0` turns it off.
    ui_debug: (_, flag) => UIMgr.Ins.SetUIDebug(flag === undefined || Number(flag) !== 0),
    ui: () => {
        UIMgr.Ins.visible = !UIMgr.Ins.visible;
    },
    nm: () => {
        UIMgr.Ins.OpenWindow(WND.shareHub);
    },
    cfgop: (_, id) => {
        if (id) CfgOpFunc(parseInt(id, 10));
    },
    rotate() {
        const settings = GameSettingTmp.Ins;
        settings.SetWebFlag(!settings.GetWebFlag());
        settings.doRotate();
    },
    reloc(_, address) {
        const query = globalThis.location.search.slice(1);
        // Without an address the command only shows the current query in the chat.
        if (!address) {
            ChatInfoMgr.Ins.AddChat('', query, 0, CHANNEL.all);
            return;
        }
        // Keeps the query of the page and resolves a relative address against it: on a page with
        // `?a=1`, `/reloc test.html` leads to `test.html?a=1` in the same folder.
        const target = new URL(query ? `${address}?${query}` : address, globalThis.location.href);
        // Any other kind of address would run in the page itself.
        if (/^https?:$/.test(target.protocol)) globalThis.location.href = target.href;
    },

    // Hero and map
    dbmap: () => {
        CoreConfig.show_region = !CoreConfig.show_region;
    },
    stop: () => PlayerMainMgr.Ins.StopAtkDB(),
    power: (_, current, added, flag) => {
        // Needs a third parameter to be present, though its value is not read: `/power 1000 50 1`
        // shows 50 added to 1000.
        if (flag !== undefined) PowerShowMgr.Ins.ShowPowerAdded(Number(current), Number(added));
    },
    wing: dress('SetWing'),
    weapon: dress('SetWeapon'),
    mount: dress('SetMount'),
    dress: dress('SetDress'),
    talisman: dress('SetTalisman'),
    halos: (_, id) => PlayerMainMgr.Ins.hero.SetHalosTitle(Number(id)),
    map(_, id) {
        // `GetMapRCInfo` takes no id, so the map has to change first for the hero to be placed by
        // the new map's values. Without an id, map 0 is taken.
        BattleMgr.Ins.ChgBgMapRc(Number(id ?? 0), 0);
        const map = BattleMgr.Ins.GetMapRCInfo();
        if (!map) return;
        PlayerMainMgr.Ins.SetHeroPos(map.bornX, map.bornY);
        // Turns the hero towards the point at half of both sizes: 2000 and 1200 give 1000 and 600.
        PlayerMainMgr.Ins.SetHeroDirTo(map.mW / 2, map.mH / 2);
    },
    // Any parameter loads a report; `/b` alone copies the one that is held.
    b: (_, load) => (load ? loadReport() : copyReport()),

    // Chat
    g1(_, count) {
        // A missing, zero or unreadable count gives one round. `/g1 3` adds six lines, a styled
        // and a plain one for each of 0, 1 and 2.
        for (let i = 0; i < (Number(count) || 1); i++) {
            ChatInfoMgr.Ins.AddSys(`<font color=0xffffff>系统广播测试-有样式</font>${i}`);
            ChatInfoMgr.Ins.AddSys(`系统广播测试-无样式${i}`);
        }
    },
    ego(_, kind = '') {
        if (kind === '5') ChatInfoMgr.Ins.AddTimeChat();
        // Kind 5 has no sample, so nothing more follows its time line. The own-key test keeps
        // inherited names such as `constructor` from being called.
        const line = Object.hasOwn(CHAT_SAMPLES, kind) ? CHAT_SAMPLES[kind]!() : null;
        if (line) ChatInfoMgr.Ins.AddChat(...line);
    },

    // Gifts, draws and payment
    bgt() {
        WndOpenPackage.Ins.SetInfo(300003, true, 500005, false);
        Observer.dispatchEvent(EVT_ACHIEVE_GOT);
    },
    op(_, kind) {
        VQLotteryInfoMgr.Ins.SetEggTime(1499875200, 1499961600);
        // A missing, zero or unreadable kind becomes 2.
        VQLotteryInfoMgr.Ins.OpenLottery = Number(kind) || 2;
        Observer.dispatchEvent(EVT_DRAW_ACTIVITY);
        UIMgr.Ins.CloseWindow(WND.commandConsole);
    },
    // The window and its method are named by strings, so renaming either means changing them here
    // too.
    egf: (_, a, b) => ui.callInsFn('WndLotteryEx', 'PlayLotteryRel', Number(a), Number(b)),
    turnCZ(_, flag) {
        // Only the presence of a parameter counts: `/turnCZ 0` passes true, `/turnCZ` alone false.
        // The flag is set before the payment windows are updated.
        SetWXiOSPayFlag(!!flag, true);
        UpdPayWnd();
    },

    // Without a meaning now; testers have them in their notes.
    s: nothing,
    lg: nothing,
    g2: nothing,
    g3: nothing,
    spd: nothing,
    spdn: nothing,
    spattr: nothing,
    sms: nothing,
};

/** The battle report that is held, as a text. */
function copyReport(): void {
    const report = JSON.stringify(BattleInfoMgr.Ins),
        tell = (result: string) => () => {
            UIFlyWndMgr.Ins.openSuccessTipWindow(result);
        };
    console.log(report);
    copyTextToClipboard(report, tell('复制战报成功'), tell('复制战报失败'));
}

/** Plays a report that lies on the page's server, in the form that is copied. */
function loadReport(): void {
    const request = new HttpRequest();
    request.addEventListener(Event.COMPLETE, () => {
        // An empty answer is ignored, which leaves the held report as it is.
        if (request.response) playReport(JSON.parse(request.response));
    });
    request.open('/battle.txt');
    request.send();
}

function playReport(report: { infoUnits: any[] }): void {
    const mgr = BattleInfoMgr.Ins;
    // Parsed JSON has no classes, so the values are laid over real instances whose methods the
    // battle can call.
    const make = <T extends object>(type: new () => T, values?: object): T => Object.assign(CacheNew(type), values);
    // Fills the existing container instead of replacing it. Keys arrive as strings, as in any JSON
    // object.
    const refill = (target: Record<string, any>, source: object, read: (value: any, key: string) => unknown) => {
        for (const [key, value] of Object.entries(source)) target[key] = read(value, key);
    };
    // Must come before the loop, or the new units would join those of the report held so far.
    mgr.ClearCache();
    for (const { dicCamp, dicPosExtInfo, dicDescInfo, totalRound, result, deqData } of report.infoUnits) {
        const unit = make(BattleInfoUnit, { totalRound, result });
        refill(unit.dicCamp, dicCamp, cards => {
            const camp = {};
            // The id is taken from the key and made a number again: "12" becomes 12, whatever id
            // the card itself carries.
            refill(camp, cards, (card, id) => make(BattleCard, { ...card, id: Number(id) }));
            return camp;
        });
        refill(unit.dicPosExtInfo, dicPosExtInfo, info => {
            const ext = make(BtlExtInfo);
            // Has to run before the values are assigned, since clearing afterwards would wipe
            // them.
            ext.Clear();
            return Object.assign(ext, info);
        });
        refill(unit.dicDescInfo, dicDescInfo, info => make(BtlDescInfo, info));
        // The type number selects the kind of event object; the saved fields then go on top. The
        // order of the list is kept.
        for (const event of deqData) unit.deqData.push(Object.assign(mgr.CreateEvt(event.u8EventType)!, event));
        mgr.infoUnits.push(unit);
    }
    // Called once, after the last unit has been added, so that the manager finds the report
    // complete.
    mgr.OnAllEvtRcv();
}
