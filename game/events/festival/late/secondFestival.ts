// The second festival has the pages of the first, as windows of its own.
import { Ins, type WND_REG } from '#core';
import { DEPTH, ui, WND } from '#game';
import {
    WndFestActIndex,
    WndFestActDailyLogin,
    WndFestActDailyRecarhe,
    WndFestActDailyRecharge,
    WndFestActCollectShop,
    WndFestActShop,
    WndFestActLottery,
    WndFestActRechargeRank,
    WndFestActRechargeRankAward,
} from '#late';

export class WndFestActIndex2 extends WndFestActIndex {
    static override get Ins(): WndFestActIndex2 {
        return Ins(WndFestActIndex2);
    }
    static override wnd: WND_REG = { id: WND.secondFestivalIndex, skin: 'FestivalIndexSkin' };
}

export class WndFestActDailyLogin2 extends WndFestActDailyLogin {
    static override get Ins(): WndFestActDailyLogin2 {
        return Ins(WndFestActDailyLogin2);
    }
    static override wnd: WND_REG = { id: WND.secondFestivalLogin, skin: 'EventPageSkin' };
}

export class WndFestActDailyRecarhe2 extends WndFestActDailyRecarhe {
    static override get Ins(): WndFestActDailyRecarhe2 {
        return Ins(WndFestActDailyRecarhe2);
    }
    static override wnd: WND_REG = { id: WND.secondFestivalDailyRecharge, skin: 'EventPageSkin' };
}

export class WndFestActDailyRecharge2 extends WndFestActDailyRecharge {
    static override get Ins(): WndFestActDailyRecharge2 {
        return Ins(WndFestActDailyRecharge2);
    }
    static override wnd: WND_REG = { id: WND.secondFestivalRechargeCounts, skin: 'EventPageSkin' };
}

export class WndFestActCollectShop2 extends WndFestActCollectShop {
    static override get Ins(): WndFestActCollectShop2 {
        return Ins(WndFestActCollectShop2);
    }
    static override wnd: WND_REG = { id: WND.secondFestivalCollectShop, skin: 'EventPageSkin' };
}

export class WndFestActShop2 extends WndFestActShop {
    static override get Ins(): WndFestActShop2 {
        return Ins(WndFestActShop2);
    }
    static override wnd: WND_REG = { id: WND.secondFestivalPointShop, skin: 'EventPageSkin' };
}

export class WndFestActLottery2 extends WndFestActLottery {
    static override get Ins(): WndFestActLottery2 {
        return Ins(WndFestActLottery2);
    }
    static override wnd: WND_REG = { id: WND.secondFestivalLottery, skin: 'FestivalLotterySkin' };
}

export class WndFestActRechargeRank2 extends WndFestActRechargeRank {
    static override get Ins(): WndFestActRechargeRank2 {
        return Ins(WndFestActRechargeRank2);
    }
    static override wnd: WND_REG = { id: WND.secondFestivalDrawRank, skin: 'EventRankPageSkin' };

    protected override openAwards(): void {
        ui.openFor(WND.secondFestivalDrawRankAwards, this.rankType);
    }
}

export class WndFestActRechargeRankAward2 extends WndFestActRechargeRankAward {
    static override get Ins(): WndFestActRechargeRankAward2 {
        return Ins(WndFestActRechargeRankAward2);
    }
    static override wnd: WND_REG = {
        id: WND.secondFestivalDrawRankAwards,
        skin: 'EventWindowSkin',
        zVal: DEPTH.eventAwards,
        need_black: true,
    };
}
