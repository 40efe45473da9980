import { Ins, Observer } from '#core';
import {
    AUCTION,
    AUCTION_SHARE_BASE,
    AuctionMgr,
    clockText,
    EVT_AUCTION_FUND,
    EVT_AUCTION_ITEM,
    EVT_AUCTION_ITEM_GONE,
    EVT_AUCTION_LIST,
    EVT_GUILD_DAILY_ACTIVE,
    EVT_GUILD_INFO,
    EVT_GUILD_LEFT,
    EVT_GUILD_MEMBER_GONE,
    EVT_SERVER_DAY,
    FAMILY_AUCTION_FUND_END_TIME,
    FAMILY_AUCTION_FUND_MIN_VAL,
    HOUR_SECONDS,
    SerTimeMgr,
    ui,
    VQGuildMgr,
    WND,
    WndBase,
    LIVENESS,
} from '#game';
import { MsgGuild, MsgML2 } from '#late';
import type { MaincityAuctionFundSkin } from '#types';
import { TEXT } from '#texts';

/** The guild's sub-menus whose proceeds make up the fund. */
const FUND_MENU = [12, 13, 14, 15];
const COLOR = { enough: 65300, tooLittle: 13041664 };
const REDRAWN_BY = [
    EVT_GUILD_INFO,
    EVT_GUILD_MEMBER_GONE,
    EVT_GUILD_LEFT,
    EVT_GUILD_DAILY_ACTIVE,
    EVT_AUCTION_FUND,
    EVT_AUCTION_LIST,
    EVT_AUCTION_ITEM,
    EVT_AUCTION_ITEM_GONE,
];

/** The page of the guild's fund, which its active members share each evening. */
export class WndAuctionFund extends WndBase<MaincityAuctionFundSkin> {
    static get Ins(): WndAuctionFund {
        return Ins(WndAuctionFund);
    }
    static wnd = { id: WND.auctionGuildFund, skin: 'Maincity_auction_fundSkin' };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('go', () => ui.openFor(WND.liveness, LIVENESS.guild));
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of REDRAWN_BY) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(Observer, EVT_AUCTION_ITEM_GONE, this.askTotal);
        this.listen(Observer, EVT_SERVER_DAY, this.askForDay);
        this.every(500, this.showTimeLeft);
        this.askForDay();
    }

    private askForDay(): void {
        MsgGuild.QueryDailyActiveReq().send();
        this.askTotal();
    }

    private askTotal(): void {
        MsgML2.AskAuctionSellTotal(0).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        const auction = AuctionMgr.Ins;
        const activity = VQGuildMgr.Ins.getDailyActive();
        const isActive = activity >= FAMILY_AUCTION_FUND_MIN_VAL;
        ui.SetAllTextAttr(
            skin?.hy_num,
            ui.text(TEXT.progressOfNeeded, activity, FAMILY_AUCTION_FUND_MIN_VAL),
            isActive ? COLOR.enough : COLOR.tooLittle,
        );
        this.showTimeLeft();
        const guild = VQGuildMgr.Ins.GetMyGuildInfo();
        const sources = guild ? FUND_MENU.filter(id => auction.GetAuctionById(AUCTION.guild, id).length || auction.GetShare(id) > 0) : [];
        const total = sources.reduce((sum, id) => sum + auction.getTotal(id), 0);
        ui.SetText(skin?.num, total);
        ui.SetText(skin?.fh_title, isActive ? Math.floor(total / Math.max(AUCTION_SHARE_BASE, guild?.todayMaxMemberNum ?? 0)) : 0);
    }

    private showTimeLeft(): void {
        const { hour, minuter, second } = FAMILY_AUCTION_FUND_END_TIME;
        const left = Math.ceil(hour * HOUR_SECONDS + minuter * 60 + second - SerTimeMgr.Ins.ServerDate.sinceMidnight / 1000);
        ui.SetText(this.curSkin?.left_time, left > 0 ? clockText(left) : ui.text(TEXT.guildFundSettledToday));
    }
}
