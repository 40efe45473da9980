import { Ins, Observer } from '#core';
import {
    ACT_TYPE,
    BattleMgr,
    checkBagRoom,
    EVT_ACTIVITY_MAPS,
    EVT_GUILD_MAP_BOSS,
    FmlMapMonsMgr,
    goTimerSAuto,
    MainCommon,
    partN,
    s_gift,
    s_map,
    ui,
    WND,
    WndBase,
} from '#game';
import { MsgGuild, VQGuildMapMgr } from '#late';
import type { FmlBossFightSkin } from '#types';
import { TEXT } from '#texts';

const TICK_MS = 500;
const ITEMS = 2;

/** The boss of the guild's map, with what it leaves and when the player may attack it. */
export class WndFmlBossFight extends WndBase<FmlBossFightSkin> {
    static get Ins(): WndFmlBossFight {
        return Ins(WndFmlBossFight);
    }
    static wnd = { id: WND.guildMapBoss, skin: 'FmlBossFightSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('fight', this.onFight);
        for (let i = 0; i < ITEMS; i++) this.AddEvtObj(partN(this.curSkin, 'item', i), e => MainCommon.ShowItemTip(e));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ACTIVITY_MAPS, this.showTime);
        this.listen(Observer, EVT_GUILD_MAP_BOSS, this.OnUpdateUI);
        this.every(TICK_MS, this.showTime);
        MsgGuild.CreateQueryGuildBoss().send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            map = s_map.Ins.Query(VQGuildMapMgr.Ins.GetMapInfo().nMapId);
        if (!skin || !map) return;
        ui.SetText(skin.map_name, map.name);
        ui.SetText(skin.map_desc, map.map_des);
        const gift = s_gift.Ins.QueryImm(map.boss_show_gift);
        for (let i = 0; i < ITEMS; i++) {
            const cell = partN(skin, 'item', i),
                it = gift[i];
            ui.ShowCtrl(cell, !!it);
            ui.ShowCtrl(partN(skin, 'item_name', i), !!it);
            if (!it) continue;
            MainCommon.SetItemById(cell, it.itemtype, it.item_data);
            MainCommon.SetItemNameFull(partN(skin, 'item_name', i), it.itemtype);
        }
        MainCommon.SetBody(skin.boss_body, map.boss_show_id);
        this.showTime();
    }

    private showTime(): void {
        const left = VQGuildMapMgr.Ins.cooldown,
            { nMapId, i64CurHp } = VQGuildMapMgr.Ins.GetMapInfo(),
            // Others may beat the boss while the panel is open.
            isBeaten = !!nMapId && i64CurHp <= 0,
            state = ui.text(isBeaten ? TEXT.guildLandBoxWaiting : TEXT.bossCanBeFought);
        ui.SetText(this.curSkin?.left_times, left && !isBeaten ? goTimerSAuto(left) : state);
        ui.toggleAbleShow(this.curSkin?.fight, VQGuildMapMgr.Ins.isDue, TEXT.fightCoolingDown);
    }

    private onFight(): void {
        this.SimpleClose();
        if (!FmlMapMonsMgr.Ins.TryRunForBoss()) this.DoForBoss();
    }

    /** The hero has reached the boss, which may be dead by now. */
    DoForBoss(): void {
        const { nMapId, i64CurHp, bGotGift } = VQGuildMapMgr.Ins.GetMapInfo();
        if (!nMapId) return;
        if (i64CurHp <= 0) {
            if (!bGotGift) MsgGuild.CreateGetMapGift().send();
            return;
        }
        if (!s_map.Ins.Query(nMapId) || !checkBagRoom()) return;
        if (VQGuildMapMgr.Ins.cooldown) return void ui.refuse(TEXT.fightCoolingDown);
        BattleMgr.Ins.ReqBattleBoss(nMapId, ACT_TYPE.guildMapBoss);
        this.SimpleClose();
    }
}
