import type { Event, RadioButtonGroup } from '#engine';
import { Ins, Observer } from '#core';
import {
    AllPKMgr,
    ATTR,
    BaseItemRenderer,
    BattleMgr,
    durationText,
    EVT_ACTIVITY_MAPS,
    EVT_BOSS_HELP,
    EVT_BOSS_HELP_LIST,
    EVT_PK_INFO,
    EVT_RANK,
    GoNewMapFlag,
    MAX_RBOSS_BEHELP_COUNT,
    MAX_RBOSS_HELP_COUNT,
    MINUTE_MS,
    MsgCard2 as MainMsgCard2,
    ownAttr,
    partN,
    RANK_TYPE,
    ui,
    UISubBase,
    VQActivityMapMgr,
    VQAttrObserver,
    WND,
    type WndBase,
} from '#game';
import { BossHelpMgr, MsgCard2, MsgML, RankDataMgr, stageBossText, type HelpInfo } from '#late';
import type { BossFightSkin, BossHelpRowSkin } from '#types';
import { TEXT } from '#texts';

const TAB = { fight: 1, help: 2 };
const STR_HELPS = [TEXT.othersHelpedToday, TEXT.othersHelpedAllUsed],
    STR_HELPED = [TEXT.helpReceivedToday, TEXT.helpReceivedAllUsed];
const LIST_MS = MINUTE_MS,
    TEXT_MS = 500;
const SHOWN_RANKS = 3;
/** The bosses of the stages count from here. */

/** The part of the stage boss's window that is about help: asking for it, and the players who need it. */
export class StageBossHelp extends UISubBase<BossFightSkin> {
    static get Ins(): StageBossHelp {
        return Ins(StageBossHelp);
    }

    private boundSkin: unknown = null;
    private curType = TAB.fight;
    /** The request that the player has chosen. */
    helpInfo: HelpInfo | null = null;

    /** The window has opened. */
    begin(host: WndBase<BossFightSkin>): void {
        this.parentUIC = host;
        if (this.boundSkin !== this.curSkin) this.bind();
        this.boundSkin = this.curSkin;
        this.curType = TAB.fight;
        for (const event of [EVT_RANK, EVT_PK_INFO]) this.listen(Observer, event, this.OnUpdaterank);
        this.listen(Observer, EVT_BOSS_HELP, this.UpdateHelpInfo);
        this.listen(Observer, EVT_BOSS_HELP_LIST, this.showList);
        for (const id of [ATTR.bossHelpsGiven, ATTR.bossHelpsReceived]) this.listen(VQAttrObserver, id, this.UpdateHelpInfo);
        this.every(TEXT_MS, this.OnTick);
        this.every(LIST_MS, this.askList);
        // A player who was helped leaves the list.
        this.listen(VQAttrObserver, ATTR.bossHelpsGiven, this.askList);
        this.listen(Observer, EVT_ACTIVITY_MAPS, this.askRank);
        this.askRank();
        this.askList();
        ui.showInLayout(this.curSkin?.tabs, true);
        this.showTab();
        this.showList();
        this.OnUpdaterank();
        this.UpdateHelpInfo();
    }

    private askRank(): void {
        MsgCard2.CreateMyPKRankPos(RANK_TYPE.stages).send();
        MainMsgCard2.CreateQueryRankInfo(RANK_TYPE.stages, 0, SHOWN_RANKS).send();
    }

    private askList(): void {
        MsgML.AskHelpList().send();
    }

    private bind(): void {
        this.AddRbtEvt('rbt1', (e: Event) => {
            this.curType = Number((e.currentTarget as RadioButtonGroup).selectedValue);
            this.showTab();
        });
        this.AddEvt('reqHelp', () => {
            if (BossHelpMgr.Ins.IsWaiting()) BossHelpMgr.Ins.ReqQuit();
            else ui.openFor(WND.askBossHelp, 1);
        });
        this.AddEvt('fight1', this.onHelpOther);
        this.AddEvt('rank', () => ui.openFor(WND.progressRank, RANK_TYPE.stages));
        ui.InitList(this.curSkin?.help_list, [], HelpTbl);
    }

    private showTab(): void {
        const { curSkin: skin, curType } = this;
        ui.showInLayout(skin?.G1, curType === TAB.fight);
        ui.showInLayout(skin?.G2, curType === TAB.help);
        ui.SetSelectionVal(skin?.rbt1, curType);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showList();
    }

    showList(): void {
        const requested = BossHelpMgr.Ins.GetHelpList();
        // A player who was helped asks no more, or for help with his next boss.
        this.helpInfo = requested.find(it => it.userId === this.helpInfo?.userId) ?? null;
        ui.SetListData(this.curSkin?.help_list, [...requested]);
        this.showNone(this.curSkin?.none, !requested.length);
        this.showHelpButton();
    }

    private showHelpButton(): void {
        const { helpInfo } = this;
        let why = 0;
        if (!BossHelpMgr.Ins.CanToHelp()) why = TEXT.bossHelpsOfDayUsed;
        else if (!helpInfo) why = TEXT.chooseHelpAskerFirst;
        else if (!VQActivityMapMgr.Ins.isFighted(helpInfo.mapId)) why = TEXT.reachBossBeforeHelping;
        ui.toggleAbleShow(this.curSkin?.fight1, !why, why);
    }

    private UpdateHelpInfo(): void {
        const given = ownAttr(ATTR.bossHelpsGiven),
            received = ownAttr(ATTR.bossHelpsReceived),
            help = BossHelpMgr.Ins;
        ui.SetStr(this.curSkin?.help_tips, STR_HELPS[Number(!help.CanToHelp())], `${given}/${MAX_RBOSS_HELP_COUNT}`);
        ui.SetStr(this.curSkin?.req_help_tips, STR_HELPED[Number(!help.CanReqHelp())], `${received}/${MAX_RBOSS_BEHELP_COUNT}`);
        this.showHelpButton();
        ui.SetBtnText(this.curSkin?.reqHelp, ui.text(help.IsWaiting() ? TEXT.withdrawBossHelp : TEXT.requestBossHelp));
        this.OnTick();
    }

    private OnTick(): void {
        ui.showInLayout(this.curSkin?.helpG, BattleMgr.Ins.CanBeHelp() && !GoNewMapFlag.Ins.FlagCache);
        const help = BossHelpMgr.Ins,
            waits = help.IsWaiting(),
            left = waits ? help.GetLeftT() : help.GetBeHelpCD();
        const text = left ? ui.text(waits ? TEXT.waitingForBossHelp : TEXT.nextBossHelpIn, waits ? left : durationText(left)) : '';
        ui.SetText(this.curSkin?.beHelpCD, text);
        const why = waits ? '' : help.whyNotAsk();
        ui.toggleAbleShow(this.curSkin?.reqHelp, !why, why);
    }

    private OnUpdaterank(): void {
        const { curSkin: skin } = this,
            own = AllPKMgr.Ins.GetData(RANK_TYPE.stages),
            entries = RankDataMgr.Ins.GetRankDate(RANK_TYPE.stages);
        ui.SetText(skin?.my_rank, own.KnowsCurRank ? own.GetCurRank() || ui.text(TEXT.unranked) : '');
        for (const n of [1, 2, 3, 4]) {
            const entry = entries[n - 1];
            ui.SetText(partN(skin, 'name', n), entry?.name ?? '');
            ui.SetText(partN(skin, 'round', n), entry ? stageBossText(entry.val) : '');
        }
    }

    /** Beats the boss of the chosen player. */
    private onHelpOther(): void {
        const { helpInfo } = this;
        if (!helpInfo || !BossHelpMgr.Ins.CheckCanFight(helpInfo.mapId)) return;
        BattleMgr.Ins.ReqHelpBattle(helpInfo.mapId, helpInfo.userId);
        // Somebody else may have helped him by now.
        this.askList();
    }
}

class HelpTbl extends BaseItemRenderer<BossHelpRowSkin, HelpInfo> {
    static skin = 'BossHelpRowSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this, () => {
            StageBossHelp.Ins.helpInfo = this.data;
            StageBossHelp.Ins.showList();
        });
    }

    override OnDataChg(): void {
        const { map_name, ask_role, tbl1 } = this.parts,
            { mapName, userName, userId } = this.data;
        ui.SetText(map_name, mapName);
        ui.SetStr(ask_role, TEXT.bossHelpAsker, userName);
        ui.SetSelected(tbl1, StageBossHelp.Ins.helpInfo?.userId === userId);
    }
}
