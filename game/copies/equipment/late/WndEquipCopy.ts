import { Ins, Observer } from '#core';
import {
    ACT_TYPE,
    ATTR,
    BattleMgr,
    EVT_ACTIVITY_MAPS,
    EVT_RANK,
    EVT_SHOP_GOODS,
    FLAG,
    log,
    MainCommon,
    partN,
    RANK_TYPE,
    s_gift,
    s_map,
    s_map_ele,
    SHOP,
    ShopFlag,
    ui,
    VQActivityMapMgr,
    VQAttrObserver,
    WND,
    WndBase,
    type s_map_item,
} from '#game';
import { hasRoomForAwards, MsgCard2, RankDataMgr } from '#late';
import type { EquipCopySkin, EquipStageSkin } from '#types';
import { TEXT } from '#texts';

const TYPE = ACT_TYPE.equipmentCopy;
const SHOWN = 3;

/** Stages that the player has passed. */
const passed = () => VQActivityMapMgr.Ins.CalcActDataAmmount(TYPE);

/** A ladder of bosses that the player fights alone, and the best on it. */
export class WndEquipCopy extends WndBase<EquipCopySkin> {
    static get Ins(): WndEquipCopy {
        return Ins(WndEquipCopy);
    }
    static wnd = { id: WND.equipmentCopy, skin: 'EquipCopySkin' };

    /** The orange shop was opened from here. */
    private click = false;

    get Click(): boolean {
        return this.click;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('rank', () => ui.openFor(WND.progressRank, RANK_TYPE.equipmentCopy));
        this.AddEvt('orange_shop', this.onShopOrg);
        this.AddEvt('weal_shop', () => ui.openFor(WND.shop, SHOP.equipmentCopyPoints));
        this.AddEvt('fight', this.onFight);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_RANK, this.updateRank);
        this.listen(Observer, EVT_SHOP_GOODS, this.udpShopFlag);
        this.listen(Observer, EVT_ACTIVITY_MAPS, this.OnUpdateUI);
        this.listen(VQAttrObserver, ATTR.level, this.OnUpdateUI);
        this.bindDot(this.curSkin?.orange_shop.flag, FLAG.equipCopy);
        MsgCard2.CreateQueryRankInfo(RANK_TYPE.equipmentCopy, 0, SHOWN - 1).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin } = this;
        if (!skin) return;
        ui.ShowCtrl(skin.rank, ui.isBuilt(WND.progressRank));
        ui.ShowCtrl(skin.fight_flag, s_map.Ins.IsMaxMap(TYPE));
        this.udpShopFlag();
        const group = s_map.Ins.GetMapGroup(TYPE, passed(), SHOWN);
        for (let i = 0; i < SHOWN; i++) {
            const stage = partN(skin, 'copy', i + 1),
                map = group.arr[i] && s_map.Ins.Query(group.arr[i][0]);
            ui.showInLayout(stage, !!map);
            if (stage && map) showStage(stage, map, group.id + i, passed());
        }
        this.updateRank();
        this.updBtn();
    }

    private updateRank(): void {
        const ranking = RankDataMgr.Ins.getRankByType(RANK_TYPE.equipmentCopy),
            top = ranking?.getTopThree() ?? [];
        for (let i = 1; i <= SHOWN; i++) {
            const entry = top[i - 1],
                parts = [partN(this.curSkin, 'medal', i), partN(this.curSkin, 'rankname', i), partN(this.curSkin, 'ranknums', i)] as const;
            for (const part of parts) ui.ShowCtrl(part, !!entry);
            if (!entry) continue;
            ui.SetText(parts[1], entry.name);
            ui.SetStr(parts[2], TEXT.equipmentStagesPassed, entry.val);
        }
        ui.ShowCtrl(this.curSkin?.nobody, !!ranking && !top[0]);
    }

    private udpShopFlag(): void {
        MainCommon.SetShopCanBuy(this.curSkin?.weal_shop.flag, SHOP.equipmentCopyPoints);
    }

    private updBtn(): void {
        const next = s_map.Ins.GetMapArr(TYPE)[passed()];
        const text = !next ? TEXT.equipmentCopyCompleted : s_map.Ins.CanFight(next[0]) === 0 ? TEXT.fight : TEXT.notUnlockedYet;
        ui.SetBtnText(this.curSkin?.fight, ui.text(text));
    }

    private onShopOrg(): void {
        ui.openFor(WND.equipmentCopyShop);
        this.click = true;
        ShopFlag.Ins.Notify();
    }

    private onFight(): void {
        const records = Object.values(VQActivityMapMgr.Ins.GetActivity(TYPE) ?? {}),
            last = records.at(-1);
        if (last?.IsPhaseMax) return void ui.refuse(TEXT.allStagesPassed);
        const stage = last?.nPhase ?? s_map.Ins.GetCopyMapIdFirst(TYPE),
            level = s_map.Ins.CanFight(stage);
        if (level < 0) log.PrintError(`error map id ${stage}`);
        else if (level > 0) ui.refuse(TEXT.mapNeedsTeamLevel, level);
        else if (hasRoomForAwards()) BattleMgr.Ins.ReqBattleBoss(stage, TYPE);
    }
}

/** A boss of a ladder. @param n its place from 1 @param done how many are beaten */
export function showStage(part: EquipStageSkin, map: s_map_item, n: number, done: number): void {
    const row = s_map_ele.Ins.Query(map.id),
        isPassed = n <= done;
    MainCommon.SetMerBody(part.body, map.boss_show_id);
    MainCommon.ShowEle(part, 0, row?.eleType1 ?? 0, row?.eleVal1 ?? 0);
    MainCommon.ShowEle(part, 1, row?.eleType2 ?? 0, row?.eleVal2 ?? 0);
    MainCommon.ShowGift(s_gift.Ins.QueryImm(map.boss_gift), 3, 'item', part);
    ui.ShowCtrl(part.cleared, isPassed);
    ui.ShowCtrl(part.now, n === done + 1);
    ui.SetStr(part.name_txt, TEXT.stageNumber, n);
    ui.SetText(part.power, MainCommon.MoneyFormate(map.battle_power));
    ui.SetImg(part.frame, n === done + 1 ? 'row_on_png' : 'row_png');
}
