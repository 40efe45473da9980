import type { DisplayObject } from '#engine';
import { getScreenWidth, Ins, SIZE_RULE, VQScrObserver } from '#core';
import {
    ACTIVITY,
    BsnsSerInfoMgr,
    cityEntries,
    DEPTH,
    enterBy,
    Entries,
    foldIcons,
    InitFourTimesData,
    isEntryLit,
    LightPetDayGiftMgr,
    MsgGuild,
    MsgML,
    SHARE_KIND,
    SoundMgr,
    ui,
    WND,
    WndBase,
    type CityMenu,
    type Entry,
} from '#game';
import type { MainCitySkin } from '#types';

const MENUS: CityMenu[] = ['g_shop', 'pvpg', 'g_com'];
/** The part of the picture in which buildings stand; a wider stage shows more of its sides. */
const SCENE_WIDTH = 2240;
const MUSIC = 'city_mp3',
    MUSIC_SLOT = 2;
const ICON = { width: 86, gap: 6 };
/** Below the last row of unfolded icons. */
const GROUND_MARGIN = 16;

/** Activities whose entries need their content. */
// prettier-ignore
const ACTIVITIES = [
    ACTIVITY.tierGift, ACTIVITY.investmentFund, ACTIVITY.higherTierGift, ACTIVITY.secondInvestmentFund, ACTIVITY.yearFund,
    603, 604, 605, 606, 607, 608, // no entry is built
    ACTIVITY.treasureWheelRanking, 721, 722, 723, 724, 725, 731, 732, 733, 734, 735, // the draws of the day
    ACTIVITY.vipSeven, ACTIVITY.vipEight, ACTIVITY.threeDayRecharge, ACTIVITY.sevenDayRecharge, ACTIVITY.totalRecharge,
    284, ACTIVITY.recruitDiscount, ACTIVITY.questionnaire, ACTIVITY.weekGift, ACTIVITY.higherWeekGift,
    ACTIVITY.festivalLogin, ACTIVITY.festival, 11004, 11005, 11006, // the festival's recharges
    746, 747, 748, // tasks, in turn
    ACTIVITY.petDungeon, ACTIVITY.guildContribution, ACTIVITY.guildPrayers,
];

/** The city: one wide scene whose buildings lead to the features, with the offers above it and the tools below. */
export class WndMainCity extends WndBase<MainCitySkin> {
    static get Ins(): WndMainCity {
        return Ins(WndMainCity);
    }
    static wnd = { id: WND.mainCity, skin: 'MainCitySkin', zVal: DEPTH.city, adapter: SIZE_RULE.stage, covers: true };

    private entries!: Entries<MainCitySkin>;
    private readonly rows = cityEntries(menu => this.showMenu(menu));

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        this.entries = new Entries<MainCitySkin>(skin, this.rows, () => this.fitOffers());
        this.AddEvt('cshop', () => this.showMenu());
        this.AddEvt('image', this.fitOffers);
        this.AddEvt('bth_an', () => ui.ShowCtrl(skin.drawer2, !skin.bth_an.selected));
        MsgGuild.CreateQueryMyInfo().send();
    }

    override OnInit(): void {
        super.OnInit();
        this.untilHidden(this.entries.start());
        this.listen(VQScrObserver, VQScrObserver.SIZE_CHG, this.fitScene);
        this.fitScene();
        ui.PlayTweenG(this.curSkin?.anm, true);
        SoundMgr.Ins.playBGSound(MUSIC, MUSIC_SLOT);
        this.InitData();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showMenu();
        this.entries.refresh();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        SoundMgr.Ins.stopBGSound(MUSIC_SLOT);
    }

    InitData(): void {
        for (const type of [...ACTIVITIES, ...LightPetDayGiftMgr.Ins.getCurActs()]) BsnsSerInfoMgr.Ins.CheckInit(type);
        InitFourTimesData();
        MsgML.CreateShareReq(SHARE_KIND.city).send();
    }

    // Other windows use these entries, also while the city is closed.

    OnOpenWelfare(): void {
        enterBy(this.rows.welfare_hall!);
    }

    onTM(): void {
        enterBy(this.rows.bt_baozang!);
    }

    onGodKingAltar(): boolean {
        return enterBy(this.rows.swjt!);
    }

    OnKFBattle(): void {
        enterBy(this.rows.inter_service!);
    }

    /** Renews entries after changes that fire no event. */
    renew(...entries: (keyof MainCitySkin)[]): void {
        if (this.curSkin) this.entries.refresh(...entries);
    }

    private showMenu(menu?: CityMenu): void {
        ui.ShowCtrl(this.curSkin?.cshop, !!menu);
        for (const name of MENUS) ui.ShowCtrl(this.curSkin?.[name], name === menu);
    }

    private fitOffers(): void {
        const { offers, drawer1, image, ground } = this.curSkin!;
        foldIcons(offers, drawer1, image, Math.max(1, Math.floor((offers.width + ICON.gap) / (ICON.width + ICON.gap))));
        // Unfolded they reach down over the roofs.
        ui.ShowCtrl(ground, image.selected);
        ground.height = offers.height + GROUND_MARGIN;
    }

    /** Begins at the square in the middle, or where a building has a red dot if none there has one. */
    private fitScene(): void {
        const skin = this.curSkin,
            stage = getScreenWidth();
        if (!skin) return;
        skin.scene.width = Math.max(SCENE_WIDTH, stage);
        ui.SetScrollX(skin.scro_g, (skin.scene.width - stage) / 2, true);
        const lit = Object.entries<Entry<any>>(this.rows)
            .filter(([, row]) => row.building && (row.opens?.check(false) ?? true) && isEntryLit(row))
            .map(([name]) => skin[name as keyof MainCitySkin] as DisplayObject);
        if (lit.every(building => ui.flagPosInScroller(skin.scro_g, building))) ui.ScrollToPosH(skin.scro_g, lit[0]);
    }
}
