import type { Event, RadioButtonGroup } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    BaseItemRenderer,
    EVT_GUILD_INFO,
    EVT_GUILD_MEMBERS,
    EVT_RANK,
    HUNT_RANK_MIN_POINT,
    MainCommon,
    MsgCard2,
    ownName,
    PKRankToStr,
    RANK_TYPE,
    s_gift,
    ui,
    VQGuildMgr,
    WND,
    WndBase,
} from '#game';
import {
    askForMembers,
    HUNT_AWARDS,
    RankDataMgr,
    RankEntryTbl,
    s_hunt_auction,
    s_pk_daypos_award,
    type GuildMemberInfo,
    type RankDataInfo,
    type RankWindow,
    type s_hunt_auction_item,
    type s_pk_daypos_award_item,
} from '#late';
import type { BossRecordRowSkin, HuntMemberRankSkin, HuntRankSkin, RankAwardRowSkin, RankRowSkin } from '#types';
import { TEXT } from '#texts';

const TYPE = RANK_TYPE.guildHunt;
const TAB = { guilds: 1, guildAwards: 2, memberAwards: 3, leaderAwards: 4 };

/** "第4-10名"; nothing for a place with a medal. */
const bandText = (first: number, last: number) =>
    first === last && first <= 3 ? '' : ui.text(TEXT.place, first === last ? first : `${first}-${last}`);

/** The guilds by their hunt points, and what their places earn. */
export class WndHuntFamilyRank extends WndBase<HuntRankSkin> implements RankWindow {
    static get Ins(): WndHuntFamilyRank {
        return Ins(WndHuntFamilyRank);
    }
    static wnd = { id: WND.huntGuildRank, skin: 'HuntRankSkin', need_black: true };

    readonly RankType = TYPE;
    private mainType = TAB.guilds;

    OpenFor(tab: number = TAB.guilds): void {
        this.mainType = tab;
        UIMgr.Ins.OpenWindow(WND.huntGuildRank);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('pk1', (e: Event) => {
            this.mainType = Number((e.currentTarget as RadioButtonGroup).selectedValue);
            this.OnUpdateUI();
        });
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_RANK, EVT_GUILD_INFO]) this.listen(Observer, event, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const points = VQGuildMgr.Ins.GetMyGuildInfo()?.huntPoint ?? 0;
        this.askOnce(() => MsgCard2.CreateQueryRankInfo(TYPE).send(), points);
        const { curSkin: skin, mainType: tab } = this,
            isRanking = tab === TAB.guilds,
            ranking = RankDataMgr.Ins.getRankByType(TYPE),
            guilds = ranking?.GetAllRankData() ?? [];
        ui.SetSelectionVal(skin?.pk1, tab);
        this.showList(guilds);
        ui.ShowCtrl(skin?.none, isRanking && !!ranking && !guilds.length);
        ui.SetText(skin?.number1, ranking ? PKRankToStr(ranking.GetUserTop()) : '');
        ui.SetStr(skin?.tit2, isRanking ? TEXT.columnGuildScore : TEXT.columnPaidAt);
        ui.SetStr(skin?.tit3, isRanking ? TEXT.columnLeastScore : TEXT.columnPaidBy);
        ui.SetText(skin?.number2, isRanking ? points : ui.text(TEXT.huntSettlingTime));
        ui.SetText(skin?.number3, isRanking ? HUNT_RANK_MIN_POINT : ui.text(TEXT.paidByMail));
        ui.SetText(skin?.tit4, tab >= TAB.memberAwards ? ui.text(TEXT.huntAwardsByGuildPlace) : '');
    }

    private showList(guilds: readonly (RankDataInfo | undefined)[]): void {
        const list = this.curSkin?.list1,
            tab = this.mainType;
        if (tab === TAB.guilds) ui.InitList<RankDataInfo | undefined>(list, [...guilds], RankEntryTbl as never);
        else if (tab === TAB.guildAwards) ui.InitList(list, guildAwards(), AuctionAwardTbl);
        else ui.InitList(list, memberAwards(), tab === TAB.memberAwards ? MemberAwardTbl : MaterAwardTbl);
    }

    showEntry(parts: Partial<RankRowSkin>, guild: RankDataInfo): void {
        MainCommon.ShowRankTotalLevText(parts, { ...guild, val: guild.i64BattlePower, val2: guild.lev }, TYPE);
        ui.SetStr(parts.user_lev, TEXT.rankLevel, guild.lev);
        ui.SetText(parts.score, MainCommon.MoneyFormate(guild.val));
        for (const part of [parts.bt_detail, parts.bt_compare, parts.vip_lev]) ui.ShowCtrl(part, false);
    }
}

const guildAwards = () => s_hunt_auction.Ins.ofType(HUNT_AWARDS.guilds);
const memberAwards = () => s_pk_daypos_award.Ins.getYearRankDic(TYPE);

/** A bracket of places in `s_hunt_auction`, and what it earns. */
export class AuctionAwardTbl extends BaseItemRenderer<RankAwardRowSkin, s_hunt_auction_item> {
    static skin = 'RankAwardRowSkin';

    override OnDataChg(): void {
        const { parts, data: band } = this;
        ui.SetText(parts.pos, bandText(band.param1, band.param2));
        MainCommon.showGiftWithEffects(band.shownItems, parts, 'item');
        MainCommon.showRankUITbl(parts, band.param2, 'rankImg', 'bg');
    }
}

/** What its members get. */
class MemberAwardTbl extends BaseItemRenderer<RankAwardRowSkin, s_pk_daypos_award_item> {
    static skin = 'RankAwardRowSkin';

    protected get gift(): number {
        return this.data.gift;
    }

    override OnDataChg(): void {
        const { parts, data: band } = this;
        ui.SetText(parts.pos, bandText(band.high_pos, band.low_pos));
        MainCommon.showGiftWithEffects(s_gift.Ins.QueryImm(this.gift), parts, 'item');
        MainCommon.showRankUITbl(parts, band.high_pos, 'rankImg', 'bg');
    }
}

/** What its leader gets beside that. */
class MaterAwardTbl extends MemberAwardTbl {
    protected override get gift(): number {
        return this.data.ext_gift1;
    }
}

interface PlacedMember {
    member: GuildMemberInfo;
    place: number;
}

/** The members of the player's guild by their hunt points. */
export class WndHuntMemberRank extends WndBase<HuntMemberRankSkin> {
    static get Ins(): WndHuntMemberRank {
        return Ins(WndHuntMemberRank);
    }
    static wnd = { id: WND.huntMemberRank, skin: 'HuntMemberRankSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], HuntMemRankTbl);
        ui.SetStr(this.curSkin?.title, TEXT.huntScoreOfWeek);
        this.AddEvt('auto_time', this.OnUpdateUI, this, 'change');
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_GUILD_INFO, EVT_GUILD_MEMBERS]) this.listen(Observer, event, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        // When the guild's points have changed, the points of its members are asked for anew.
        this.askOnce(askForMembers, VQGuildMgr.Ins.GetMyGuildInfo()?.huntPoint);
        const { curSkin: skin } = this,
            hunters = VQGuildMgr.Ins.GetMyGuildMemberArry()
                .filter(it => it.huntPoint)
                .sort((a, b) => b.huntPoint - a.huntPoint);
        const placed = hunters.map((member, i): PlacedMember => ({ member, place: i + 1 })),
            own = placed.find(it => MainCommon.IsMe(it.member.idMember));
        ui.SetListData(skin?.list, ui.IsSelected(skin?.auto_time) ? placed.reverse() : placed);
        this.showNone(skin?.none, !placed.length);
        ui.ShowCtrl(skin?.bg_power, !!own);
        ui.SetText(skin?.myrank, PKRankToStr(own?.place ?? 0));
        ui.SetText(skin?.rName, ownName());
        ui.SetText(skin?.power, own?.member.huntPoint ?? 0);
    }
}

class HuntMemRankTbl extends BaseItemRenderer<BossRecordRowSkin, PlacedMember> {
    static skin = 'BossRecordRowSkin';

    override OnDataChg(): void {
        const { rank, rankImg, user_name, battle_power, title4 } = this.parts,
            { member, place } = this.data;
        ui.SetText(rank, bandText(place, place));
        ui.ShowCtrl(rankImg, place <= 3);
        if (place <= 3) ui.SetImg(rankImg, `vxwd377_${place}_png`);
        ui.SetText(user_name, member.userName);
        ui.SetText(battle_power, MainCommon.MoneyFormate(member.huntPoint));
        ui.ShowCtrl(title4, false);
    }
}
