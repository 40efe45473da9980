import { Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    BaseItemRenderer,
    DEPTH,
    EVT_RACE_AWARDS,
    EVT_RACE_PLAYER,
    EVT_RANK,
    FAMILY_RACE_CFG,
    goTimerSAuto,
    GUILD_RACE_RANKING_TAB,
    MainCommon,
    ownName,
    PKRankToStr,
    RANK_TYPE,
    s_gift,
    ui,
    UITabMainBase,
    WND,
    WndBase,
} from '#game';
import {
    FamilyRaceMgr,
    RankAwardTbl,
    RankDataMgr,
    s_auction_gift,
    s_pk_daypos_award,
    awardBoxLayout,
    GUILD_CHECK_MS,
    showAwardBox,
    type FamilyRaceAwardBox,
    type RankDataInfo,
} from '#late';
import type { AwardBoxesSkin, AwardBoxRowSkin, RaceAuctionRowSkin, RacePointRowSkin, RaceRankHubSkin, RaceRankPageSkin } from '#types';
import { TEXT } from '#texts';

const MEDALS = 3;
const OPENING = 'ui_ghfp';
const RANKING = RANK_TYPE.guildRace;

const ownPlace = () => RankDataMgr.Ins.getUserTop(RANKING);

/** The race's ranking, with a page each for points, awards and the auction. */
export class WndFamilyRaceRankMain extends UITabMainBase<RaceRankHubSkin> {
    static get Ins(): WndFamilyRaceRankMain {
        return Ins(WndFamilyRaceRankMain);
    }
    static wnd = { id: WND.guildRaceRankHub, skin: 'RaceRankHubSkin', zVal: DEPTH.guildWarPopUp, need_black: true };

    override tab_type = Object.values<number>(GUILD_RACE_RANKING_TAB);
    override tab_str = [TEXT.tabRaceScores, TEXT.tabRacePlaceAwards, TEXT.tabRaceAuctionAwards];
    override tab_lev = [1, 1, 1];
    override tab_wnd = [WND.guildRacePointRank, WND.guildRaceRankAwards, WND.guildRaceAuctionGifts];
    override groupType = 'guildRaceRank';
    override subG = true;
    override curType: number = GUILD_RACE_RANKING_TAB.scores;

    /** @param tab of `GUILD_RACE_RANKING_TAB` */
    OpenFor(tab: number): void {
        this.curType = tab;
        UIMgr.Ins.OpenWindow(WND.guildRaceRankHub);
    }
}

/** A page of the ranking, with the player's own place below its rows. */
abstract class RaceRankPage extends WndBase<RaceRankPageSkin> {
    protected abstract readonly rowClass: new () => BaseItemRenderer<any, any>;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], this.rowClass);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_RANK, this.OnUpdateUI);
    }

    protected showRows(rows: readonly unknown[]): void {
        ui.SetListData<unknown>(this.curSkin?.list, [...rows]);
        this.showNone(this.curSkin?.none, !rows.length);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        ui.SetText(skin?.myrank, PKRankToStr(ownPlace()));
        ui.SetText(skin?.rName, ownName());
        ui.SetText(skin?.power0, RankDataMgr.Ins.getUserValue(RANKING));
    }
}

export class WndFamilyRaceRankPoint extends RaceRankPage {
    static get Ins(): WndFamilyRaceRankPoint {
        return Ins(WndFamilyRaceRankPoint);
    }
    static wnd = { id: WND.guildRacePointRank, skin: 'RaceRankPageSkin' };

    protected override readonly rowClass = FRRankPointTbl;

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showRows(RankDataMgr.Ins.GetRankDate(RANKING).flatMap(it => it ?? []));
        for (const part of [this.curSkin?.reward, this.curSkin?.noreward]) ui.ShowCtrl(part, false);
    }
}

class FRRankPointTbl extends BaseItemRenderer<RacePointRowSkin, RankDataInfo> {
    static skin = 'RacePointRowSkin';

    override OnDataChg(): void {
        const { parts, data } = this;
        MainCommon.showRankUITbl(parts, data.pos, 'rankImg', 'bg');
        if (data.pos > MEDALS) ui.SetStr(parts.rank, TEXT.place, data.pos);
        else ui.SetText(parts.rank, '');
        ui.SetText(parts.power1, data.val);
        ui.SetText(parts.rName, data.name);
    }
}

export class WndFamilyRaceRankAward extends RaceRankPage {
    static get Ins(): WndFamilyRaceRankAward {
        return Ins(WndFamilyRaceRankAward);
    }
    static wnd = { id: WND.guildRaceRankAwards, skin: 'RaceRankPageSkin' };

    protected override readonly rowClass = RankAwardTbl;

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const awards = s_pk_daypos_award.Ins,
            place = ownPlace(),
            gift = place ? awards.QueryAwardId(RANKING, place) : 0;
        this.showRows(awards.RefactorArray(awards.QueryRankType(RANKING)) ?? []);
        ui.ShowCtrl(this.curSkin?.reward, !!gift);
        ui.ShowCtrl(this.curSkin?.noreward, !gift);
        if (gift) MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(gift), this.curSkin?.reward, 'item');
    }
}

/** What the auction offers after a race, a line for each of its kinds. */
export class WndFamilyRaceRankAuction extends WndBase<RaceRankPageSkin> {
    static get Ins(): WndFamilyRaceRankAuction {
        return Ins(WndFamilyRaceRankAuction);
    }
    static wnd = { id: WND.guildRaceAuctionGifts, skin: 'RaceRankPageSkin' };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], FRRankAuctionTbl);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        ui.SetListData(skin?.list, s_auction_gift.Ins.GetTypeGift());
        for (const part of [skin?.own, skin?.none, skin?.reward, skin?.noreward]) ui.ShowCtrl(part, false);
    }
}

class FRRankAuctionTbl extends BaseItemRenderer<RaceAuctionRowSkin, number[]> {
    static skin = 'RaceAuctionRowSkin';

    override OnDataChg(): void {
        MainCommon.ShowGiftAuto(
            this.data.flatMap(gift => s_gift.Ins.QueryImm(gift)[0] ?? []),
            this.parts,
            'item',
        );
    }
}

// Boxes

export class WndFamilyRaceAwardBox extends WndBase<AwardBoxesSkin> {
    static get Ins(): WndFamilyRaceAwardBox {
        return Ins(WndFamilyRaceAwardBox);
    }
    static wnd = { id: WND.guildRaceBoxes, skin: 'AwardBoxesSkin', zVal: DEPTH.guildWarPopUp, need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], FamilyRaceAwardBoxTbl, awardBoxLayout());
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.raceBoxRulesTitle, TEXT.raceBoxRules));
    }

    override OnInit(): void {
        super.OnInit();
        FamilyRaceMgr.Ins.askForBoxes();
        this.every(GUILD_CHECK_MS, () => FamilyRaceMgr.Ins.askForBoxes());
        this.listen(Observer, EVT_RACE_AWARDS, this.OnUpdateUI);
        this.listen(Observer, EVT_RACE_PLAYER, () => ui.RefreshVisibleListData(this.curSkin?.list));
        this.every(1000, this.showTime);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showTime();
        ui.SetListData(this.curSkin?.list, [...FamilyRaceMgr.Ins.getAwardBoxes()]);
        ui.SetStr(this.curSkin?.title, FamilyRaceMgr.Ins.isVictory ? TEXT.raceWonOpenBox : TEXT.raceLostOpenBox);
    }

    private showTime(): void {
        const skin = this.curSkin,
            left = FamilyRaceMgr.Ins.getLeftTime4AwardBox();
        ui.SetText(skin?.time, left > 0 ? ui.text(TEXT.raceBoxTimeLeft, goTimerSAuto(left)) : ui.text(TEXT.raceBoxTimeOver));
        for (const part of [skin?.list, skin?.time, skin?.title]) ui.ShowCtrl(part, left > 0);
        ui.ShowCtrl(skin?.G_1, left <= 0);
    }
}

class FamilyRaceAwardBoxTbl extends BaseItemRenderer<AwardBoxRowSkin, FamilyRaceAwardBox> {
    static skin = 'AwardBoxRowSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this.parts.item2, () => this.data.isGot || FamilyRaceMgr.Ins.reqGetAwardBox(this.data.nPos));
        this.AddEvtObj(this.parts.item1.item, e => MainCommon.ShowItemTip(e));
    }

    override OnDataChg(): void {
        const { parts, data } = this,
            { gx } = parts.item2,
            isOpening = data.isGot && MainCommon.IsMe(data.UID) && FamilyRaceMgr.Ins.isReqAward,
            content = { player: data.isGot ? data.getUserName() : '', item: data.nItemType, count: data.nNum };
        showAwardBox(parts, data.isGot && !isOpening, FamilyRaceMgr.Ins.isVictory, content);
        UIEffect.DelSeqAni(gx);
        if (!isOpening) return;
        UIEffect.AddEffectFront(gx, OPENING);
        FamilyRaceMgr.Ins.endOpening(FAMILY_RACE_CFG.award_box_ani_time);
    }
}
