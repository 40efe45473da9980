import { Ins, Observer } from '#core';
import {
    AchieveMgr,
    ACT_TYPE,
    attMapFlag,
    BattleMgr,
    checkBagRoom,
    EVT_ACHIEVE_GOT,
    EVT_COPY_CHAPTER_POINTS,
    EVT_COPY_PROGRESS,
    EVT_COPY_SWEPT,
    FLAG,
    FORM_TYPE,
    GetPetChallengeOpenLev,
    GM_POS_SORT,
    GMPkFormationMgr,
    GOAL_CATEGORY,
    MainCommon,
    MsgAchieve2,
    MsgVX,
    partN,
    PET_CHALLENGE_MAX_STARS,
    PET_CHALLENGE_SWEEP_VIP_LEV,
    PetChallengeFlag,
    RANK_TYPE,
    s_achieve,
    s_gift,
    s_map,
    SkinSkillMgr,
    ui,
    VQAchCateObserver,
    VQActInsChapterMgr,
    VQActInsMapMgr,
    VQActivityMapMgr,
    WND,
    WndBase,
    WndOpenPackage,
    type s_map_item,
} from '#game';
import { isChallengeFormationLit, MsgML, WindowFights } from '#late';
import type { PetChallengeSkin } from '#types';
import { TEXT } from '#texts';

const TYPE = ACT_TYPE.petChallenge;
const PASSES = 6;
const FIGHT_TAP_MS = 700;

const chapters = () => VQActInsChapterMgr.Ins;
const recordOf = (mapId: number) => VQActInsMapMgr.Ins.GetActInsMapData(TYPE, mapId);
const formation = () => GMPkFormationMgr.Ins.getGloryData(FORM_TYPE.petChallenge);
const isPass = (mapId: number) => s_map.Ins.Query(mapId)?.activity_type === TYPE;

/** The ladder of the pet challenge, one chapter of six passes at a time. */
export class WndPetChallenge extends WndBase<PetChallengeSkin> {
    static get Ins(): WndPetChallenge {
        return Ins(WndPetChallenge);
    }
    static wnd = { id: WND.petChallenge, skin: 'PetChallengeSkin' };

    private readonly auto = new WindowFights({
        chkTag: 'auto_fight',
        tipTag: 'auto_txt',
        formation: WND.petChallengeFormation,
        wnd: () => this.wndId,
        CheckBattleType: kind => kind === TYPE,
        isReady: () => !!formation(),
        hasTeam: () => GM_POS_SORT.some(pos => formation()?.GetCardByBattlePos(pos)),
        fight: () => this.OnFight(),
    });
    /** Both count from 0. */
    private selectedChapter = 0;
    private latestSelectedPass = 0;
    /** The pass that a caller wants selected at the next opening. */
    private wantedMap = 0;
    private foughtMap = 0;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        this.AddEvt('button_left', this.OnLeft);
        this.AddEvt('button_right', this.OnRight);
        this.AddEvt('auto_fight', this.OnAutoFight, this, 'change');
        this.AddClickCTEvt('swap', this.OnSweep);
        this.AddClickCTEvt('fight', this.OnFight, this, FIGHT_TAP_MS);
        this.AddClickCTEvt('one_award', this.onAchOne);
        this.AddEvt('bpos', this.onPos);
        this.AddEvt('rank', () => ui.openFor(WND.progressRank, RANK_TYPE.petStars));
        chapters().pointValArr.forEach((goal, i) => this.AddEvtObj(partN(skin, 'award', i + 1), () => this.OnGetAward(goal)));
        for (let pass = 0; pass < PASSES; pass++) this.AddEvtObj(partN(skin, 'copy_pet_', pass), () => this.OnClick(pass));
    }

    override OnInit(): void {
        super.OnInit();
        const skin = this.curSkin!;
        attMapFlag.Ins.onLoginFlag();
        for (const event of [EVT_COPY_CHAPTER_POINTS, EVT_COPY_PROGRESS, EVT_ACHIEVE_GOT]) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(Observer, EVT_COPY_SWEPT, this.InitNotMaxStar);
        this.listen(VQAchCateObserver, GOAL_CATEGORY.petChapters, this.UpdateChapterAwardInfo);
        this.bindDot(skin.bpos_flag, [FLAG.gmBattle, FLAG.skinSkill, FLAG.petForm], isChallengeFormationLit);
        this.untilHidden(this.auto.OnWndShow(skin));
        MsgVX.AskGmPvpFormation(FORM_TYPE.petChallenge).send();
        SkinSkillMgr.Ins.reqSkinSkillInfo(FORM_TYPE.petChallenge);
        this.InitData();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin || !this.GetSelItem()) return;
        ui.SetStr(skin.chapter, TEXT.petChallengeChapter, this.selectedChapter + 1);
        for (let pass = 0; pass < PASSES; pass++) this.UpdTblInfo(pass);
        this.UpdatePassBaseInfo();
        this.UpdateChapterAwardInfo();
        ui.ShowCtrl(skin.button_left, this.selectedChapter > 0);
        const canSweep = VQActInsMapMgr.Ins.IsCanSweep(TYPE);
        ui.ShowCtrl(skin.swap_flag, canSweep);
        ui.toggleAbleShow(skin.swap, canSweep, () => this.OnSweep());
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.wantedMap = 0;
    }

    // What other windows ask

    IsPetMaxPointAchieve(type: number): boolean {
        return type >= chapters().petMaxPointBegId && type <= chapters().petMaxPointEndId;
    }
    GetPetMaxPointBegId(): number {
        return chapters().petMaxPointBegId;
    }
    GetPetFirstPassAchId(): number {
        return chapters().petFirstPassAchId;
    }
    /** Empty: the automatic mode sees by itself that a battle closes the window. */
    SetWndCloseByGoInBattle(): void {}

    /** Selects a pass, now and for the next opening. */
    SetMapInfo(mapId: number): void {
        // After a win on the last pass the caller names the next one, which doesn't exist.
        this.wantedMap = [mapId, mapId - 1].find(isPass) ?? 0;
        if (this.wantedMap) this.select(this.wantedMap);
        if (this.wantedMap < mapId) this.CloseAutoboss();
    }

    /** @param goesOn the battle of an automatic run was won */
    CloseAutoboss(goesOn = false): void {
        if (!goesOn) this.auto.EndLsn();
    }

    // Selection

    private mapAt(pass: number, chapter = this.selectedChapter): number {
        return chapters().petMapBegId + PASSES * chapter + pass;
    }

    private GetSelItem(): s_map_item | undefined {
        return s_map.Ins.Query(this.mapAt(this.latestSelectedPass));
    }

    private InitData(): void {
        // The player may have come back by himself.
        if (this.auto.IsLsning() && !this.auto.IsInBOSS) this.AutoFightNextPass();
        else this.select(this.wantedMap || VQActInsMapMgr.Ins.GetDefSelMapId(TYPE) || chapters().petMapBegId);
    }

    private select(mapId: number): void {
        const index = mapId - chapters().petMapBegId;
        this.selectedChapter = Math.floor(index / PASSES);
        this.latestSelectedPass = index % PASSES;
        PetChallengeFlag.Ins.updChapterFlag(this.selectedChapter + 1);
        this.OnUpdateUI();
    }

    /** The pass that a chapter shows first. */
    private GetSelPass(chapter: number): number {
        const first = this.mapAt(0, chapter),
            candidates = [VQActivityMapMgr.Ins.GetCurMapId(TYPE), VQActInsMapMgr.Ins.GetDefSelMapId(TYPE, chapter + 1)];
        return candidates.find(id => id >= first && id < first + PASSES) ?? first;
    }

    /** Goes to the first pass that lacks a star, as far as the level allows. */
    private InitNotMaxStar(): void {
        let mapId = chapters().petMapBegId;
        while (recordOf(mapId)?.u32Point === PET_CHALLENGE_MAX_STARS && isPass(mapId + 1) && s_map.Ins.CanFight(mapId + 1) === 0) mapId++;
        this.select(mapId);
    }

    private OnClick(pass: number): void {
        if (isPass(this.mapAt(pass))) this.select(this.mapAt(pass));
    }

    private OnLeft(): void {
        if (this.selectedChapter > 0) this.select(this.GetSelPass(this.selectedChapter - 1));
    }

    private OnRight(): void {
        const next = this.selectedChapter + 1,
            map = s_map.Ins.Query(this.mapAt(1, next));
        if (!map) ui.refuse(TEXT.lastChapterReached);
        else if (!MainCommon.CheckOpen(map.needlev)) ui.refuse(TEXT.nextChapterNeedsLevel, map.needlev);
        else if (next > chapters().GetMaxChapter(TYPE)) ui.refuse(TEXT.nextChapterNeedsStars);
        else this.select(this.GetSelPass(next));
    }

    // Drawing

    private firstPassGift(mapId: number) {
        return s_gift.Ins.QueryImm(s_achieve.Ins.QueryForTask(this.GetPetFirstPassAchId(), mapId)?.GiftID ?? 0);
    }

    private UpdTblInfo(pass: number): void {
        const cell = partN(this.curSkin, 'copy_pet_', pass)!,
            map = s_map.Ins.Query(this.mapAt(pass));
        ui.ShowCtrl(cell, !!map);
        if (!map) return;
        const record = recordOf(map.id),
            [prize] = this.firstPassGift(map.id);
        ui.SetText(cell.number, map.id - chapters().petMapBegId + 1);
        MainCommon.SetBossBody(cell.body, map.boss_show_id);
        MainCommon.ShowStarByPoint(cell.stars, record?.u32Point ?? 0);
        ui.ShowCtrl(cell.battle, pass === this.latestSelectedPass);
        ui.ShowCtrl(cell.cleared, !!record?.u8DailyFight);
        ui.ShowCtrl(cell.item1, !record && !!prize);
        if (prize) MainCommon.SetItemById(cell.item1, prize.itemtype);
    }

    private UpdatePassBaseInfo(): void {
        const skin = this.curSkin!,
            map = this.GetSelItem()!,
            record = recordOf(map.id);
        ui.SetStr(skin.pass_title, TEXT.stageNumber, map.id - chapters().petMapBegId + 1);
        ui.SetStr(skin.power, TEXT.recommendedPower, MainCommon.MoneyFormate(map.battle_power));
        MainCommon.ShowGift(s_gift.Ins.QueryImm(map.sweep_gift), 0, 'threestar_items_', skin);
        MainCommon.ShowGift(this.firstPassGift(map.id), 0, 'first_items_', skin);
        ui.ShowCtrl(skin.first_items_got, !!record);
        ui.ShowCtrl(skin.threestar_items_got, !!record?.u8DailyAward);
    }

    private UpdateChapterAwardInfo(): void {
        const skin = this.curSkin,
            chapter = this.selectedChapter + 1,
            type = this.GetPetMaxPointBegId() + this.selectedChapter;
        if (!skin) return;
        chapters().pointValArr.forEach((goal, i) => {
            const box = partN(skin, 'award', i + 1)!,
                award = s_achieve.Ins.QueryForTask(type, goal),
                canGet = !!award?.CanGet();
            MainCommon.showGiftState(box, canGet, AchieveMgr.Ins.IsDone(type, goal));
            ui.SetText(box.point, goal);
            ui.ShowCtrl(box.award_flag, canGet && !s_achieve.Ins.IsJumpGet(award!));
        });
        const canClaim = this.openAwards().length > 0;
        ui.ShowCtrl(skin.one_award_flag, canClaim);
        ui.toggleAbleShow(skin.one_award, canClaim, TEXT.noPetAwardsToClaim);
        ui.ShowCtrl(skin.left_flag, chapters().CanGetLimitChapterAch(TYPE, chapter, false));
        ui.ShowCtrl(skin.right_flag, chapters().CanGetLimitChapterAch(TYPE, chapter, true));
        const stars = chapters().GetActInsChapterData(TYPE, chapter)?.u32Point ?? 0;
        ui.fillBarWithCount(skin.pro, stars, PET_CHALLENGE_MAX_STARS * s_map.Ins.GetSubCArr(TYPE, chapter).length);
    }

    // Awards

    /** What can be claimed up to the chapter on show; in each chapter the highest goal comes first. */
    private openAwards(): [type: number, goal: number][] {
        return Array.from({ length: this.selectedChapter + 1 }, (_, i) => this.GetPetMaxPointBegId() + i).flatMap(type =>
            chapters()
                .pointValArr.toReversed()
                .flatMap((goal): [number, number][] => (AchieveMgr.Ins.CanGet(type, goal) ? [[type, goal]] : [])),
        );
    }

    private OnGetAward(goal: number): void {
        const type = this.GetPetMaxPointBegId() + this.selectedChapter,
            award = s_achieve.Ins.QueryForTask(type, goal);
        if (!award) return;
        WndOpenPackage.Ins.SetInfo(award.GiftID, AchieveMgr.Ins.CanGet(type, goal), goal, AchieveMgr.Ins.IsDone(type, goal));
        ui.openFor(WND.packagePreview, type);
    }

    private onAchOne(): void {
        const awards = this.openAwards();
        if (!awards.length) ui.refuse(TEXT.noPetAwardsToClaim);
        for (const [type, goal] of awards) MsgAchieve2.CreateGet(type, goal).send();
    }

    private OnSweep(): void {
        if (!MainCommon.requireVip(PET_CHALLENGE_SWEEP_VIP_LEV)) return;
        if (!VQActInsMapMgr.Ins.IsCanSweep(TYPE)) ui.refuse(TEXT.noPetStageToSweep);
        else if (checkBagRoom()) MsgML.AskPetChallengeSweep().send();
    }

    // Fighting

    private onPos(): void {
        ui.openFor(WND.petChallengeFormation, FORM_TYPE.petChallenge);
    }

    private OnFight(): void {
        const map = this.GetSelItem();
        if (!formation() || !map) return;
        if (!this.auto.hasTeam()) {
            // Pets alone aren't let in.
            ui.refuse(TEXT.placeGodFirst);
            this.onPos();
        } else if (!this.mayFight(map)) this.CloseAutoboss();
        else if (BattleMgr.Ins.ReqBattleBoss(map.id, TYPE)) this.foughtMap = map.id;
    }

    private mayFight(map: s_map_item): boolean {
        const level = Math.max(GetPetChallengeOpenLev(this.selectedChapter), map.needlev);
        if (!MainCommon.CheckTeamLev(level)) return ui.refuse(TEXT.challengeNeedsLevel, level);
        if (!checkBagRoom()) return false;
        if (map.id !== chapters().petMapBegId && !recordOf(map.id - 1)) return ui.refuse(TEXT.passEarlierStageFirst);
        return true;
    }

    private OnAutoFight(): void {
        if (BattleMgr.Ins.requests.refuseIfBusy()) this.CloseAutoboss();
        else this.auto.toggle();
    }

    private AutoFightNextPass(): void {
        this.SetMapInfo(this.foughtMap + 1);
    }
}
