import { Ins, Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    ATTR,
    DEPTH,
    EVT_MAP_PACKAGES,
    EVT_RANK,
    EVT_TOWER_PROGRESS,
    MainCommon,
    MsgCard2,
    partN,
    RANK_TYPE,
    s_map,
    SENDAI_OPN_LEV,
    SendaiMgr,
    ui,
    VQActivityMapMgr,
    VQAttrObserver,
    WND,
} from '#game';
import { GodGiftMgr, RankDataMgr, showStage, WndTowerFight } from '#late';
import type { TrialLadderSkin } from '#types';
import { TEXT } from '#texts';

const GROUP = 4,
    TOP = 3;
const STR_RULES = [TEXT.godTowerRulesTitle, TEXT.godTowerRules];

/** The bosses of a tower, four at a time. */
export class Wnd_CopySendai extends WndTowerFight<TrialLadderSkin> {
    static get Ins(): Wnd_CopySendai {
        return Ins(Wnd_CopySendai);
    }
    static wnd = { id: WND.trialBossLadder, skin: 'TrialLadderSkin', zVal: DEPTH.trialTower, need_black: true, noEntrance: true };

    protected get autoParts() {
        return this.curSkin ?? undefined;
    }

    openFor(type: number = ACT_TYPE.godTrial): void {
        if (!MainCommon.requireLevel(SENDAI_OPN_LEV)) return;
        this.actType = type;
        UIMgr.Ins.OpenWindow(WND.trialBossLadder);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.auto.holdTime = 5000;
        this.AddEvt('bt_fight', this.onFight);
        this.AddEvt('bt_rank', () => ui.openFor(WND.progressRank, RANK_TYPE.godTrial));
        this.AddEvt('god_gift', () => ui.openFor(WND.trialRechargeGift));
        this.AddEvt('rule', () => ui.openFor(WND.rules, ui.text(STR_RULES[0]), ui.text(STR_RULES[1])));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_TOWER_PROGRESS, this.OnUpdateUI);
        this.listen(Observer, EVT_MAP_PACKAGES, this.OnUpdateUI);
        this.listen(Observer, EVT_RANK, this.showTop);
        this.listen(VQAttrObserver, ATTR.level, this.OnUpdateUI);
        MsgCard2.CreateQueryRankInfo(RANK_TYPE.godTrial, 0, TOP).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, actType } = this;
        if (!skin) return;
        const passed = VQActivityMapMgr.Ins.CalcActDataAmmount(actType),
            group = s_map.Ins.GetMapGroup(actType, passed, GROUP, false);
        for (let n = 1; n <= GROUP; n++) {
            const row = group.arr[n - 1],
                part = partN(skin, 'boss_g', n)!;
            ui.showInLayout(part, !!row);
            if (row) showStage(part, s_map.Ins.Query(row[0])!, s_map.Ins.GetMapIndex(actType, row[0]), passed);
        }
        const map = s_map.Ins.Query(SendaiMgr.Ins.getCurMapId(actType));
        ui.SetText(skin.tip_desc, map && !map.can_fight ? ui.text(TEXT.floorNeedsLevel, map.needlev) : '');
        ui.ShowCtrl(skin.god_gift, GodGiftMgr.Ins.hasGift());
        ui.ShowCtrl(skin.bt_rank, ui.isBuilt(WND.progressRank));
        this.showTop();
    }

    private showTop(): void {
        const { curSkin: skin } = this,
            top = RankDataMgr.Ins.getRankByType(RANK_TYPE.godTrial)?.getTopThree() ?? [];
        for (let n = 1; n <= TOP; n++) {
            const entry = top[n - 1];
            ui.ShowCtrl(partN(skin, 'rank_g', n), !!entry);
            if (!entry) continue;
            ui.SetText(partN(skin, 'rank_name', n), entry.name);
            ui.SetStr(partN(skin, 'rank_val', n), TEXT.equipmentStagesPassed, entry.val);
            ui.SetStr(partN(skin, 'rank_num', n), TEXT.godTowerPlace, n);
        }
    }
}
