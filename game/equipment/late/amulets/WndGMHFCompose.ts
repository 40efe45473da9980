import { TileLayout, type DisplayObjectContainer } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    AMULET_BASE_SKILLS,
    AMULET_PROTECT_USE_LEV,
    AMULET_RECAST_STAR_LEV,
    AMULET_TYPES,
    amuletCosts,
    AMULETS_PER_COMPOSITION,
    amuletSkills,
    amuletsToCompose,
    ASK_BOX,
    askToPay,
    BaseItemRenderer,
    cardWearing,
    CHOICE,
    ConfirmCmd,
    CONVERT,
    EVT_AMULET_DISMANTLED,
    EVT_AMULET_GAINED,
    EVT_AMULET_RECAST,
    EVT_AMULET_TARGET_GONE,
    EVT_AMULETS,
    EVT_RECAST_STONE_BOUGHT,
    FLAG,
    Flag,
    GodMerMgr,
    hasAmuletSkills,
    hasSkillKind,
    isMaterialAmulet,
    ITEM,
    MainCommon,
    MsgVX,
    MsgVX2,
    partN,
    ReconnetMgr,
    s_amulet_compose,
    s_amulet_compose_item,
    s_item_type,
    skillAtLevelOf,
    ui,
    UIFlyWndMgr,
    USE_OR_NOT,
    VQAmuletMgr,
    VQComAttrMgr,
    VQItemInfo,
    WND,
    WndConfirm,
    WndSweepConfirm,
    YES_NO,
} from '#game';
import {
    AMULET_CHOICE,
    AMULET_WORK,
    lockAmuletPlace,
    openAmuletHandbook,
    showAmuletLines,
    showAmuletPlace,
    showGearCost,
    wearerText,
    WndAmuletTips,
    WndGearBase,
    WndGMESTipCompose,
    WndGMHFRecast,
} from '#late';
import type { AmuletPlaceSkin, AmuletWorkshopSkin, ItemSkin } from '#types';
import { TEXT } from '#texts';

const COMPOSE_PLACES = [1, 2, 3, 4, 5],
    STAR_PLACES = [1, 2, 3];

const isHeld = (amulet: VQItemInfo) => VQComAttrMgr.Ins.QueryItem(amulet.ID) === amulet && amulet.IsEffect();

/** The amulet workshop: composes, stars up, dismantles and recasts. */
export class WndGMHFCompose extends WndGearBase<AmuletWorkshopSkin> {
    static get Ins(): WndGMHFCompose {
        return Ins(WndGMHFCompose);
    }
    static wnd = { id: WND.amuletWorkshop, skin: 'AmuletWorkshopSkin' };

    protected override readonly events = [EVT_AMULETS, EVT_AMULET_GAINED];
    protected override readonly items = [...AMULET_TYPES, ITEM.amuletProtect, ITEM.recastStone, ITEM.money];
    private curTab = AMULET_WORK.compose;
    private useItemInfo: VQItemInfo | null = null;
    /** The materials by place, from 1, and the place that the picker fills. */
    private costItemInfoObj: Record<number, VQItemInfo> = {};
    private costIndex = 1;
    /** The amulet that was last sent to be taken apart. */
    private dismantled: VQItemInfo | null = null;
    /** From 1; 0 for none. */
    private curRecastSkillIndex = 0;
    private onShowConfirm = true;
    /** The player wants this star-up protected; and each one, if he isn't asked any more. */
    private isProtected = false;
    private protectsAll = false;
    /** A stone is being bought for the recast that is chosen. Another choice ends that: the player then only has the stone. */
    private isBuyRecastStone = false;

    OpenFor(parent: DisplayObjectContainer | null = null, tab = AMULET_WORK.compose, uid = 0): void {
        this.goTab(tab, VQComAttrMgr.Ins.QueryItem(uid));
        UIMgr.Ins.OpenWindow(WND.amuletWorkshop, parent);
    }

    get UseItemInfo(): VQItemInfo | null {
        return this.useItemInfo;
    }
    set UseItemInfo(amulet: VQItemInfo | null) {
        this.goTab(this.curTab, amulet);
    }

    set CostItemInfo(amulet: VQItemInfo) {
        this.costItemInfoObj[this.costIndex] = amulet;
        this.isBuyRecastStone = false;
        this.OnUpdateUI();
    }

    isInCostItem(uid: number): boolean {
        return this.materials.some(it => it.ID === uid);
    }

    setOnShowConfirm(asks: boolean): void {
        this.onShowConfirm = asks;
    }

    private get materials(): VQItemInfo[] {
        return Object.values(this.costItemInfoObj);
    }

    private goTab(tab: number, target: VQItemInfo | null = null): void {
        this.curTab = tab;
        this.useItemInfo = target;
        this.costItemInfoObj = {};
        this.curRecastSkillIndex = 0;
        this.isBuyRecastStone = false;
        this.isProtected = !this.onShowConfirm && this.protectsAll && !!this.starRow?.falRat;
        ui.SetListData(this.curSkin?.award_list, []);
        this.OnUpdateUI();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        ui.InitList(skin.award_list, [], AmuletReturnTbl, Object.assign(new TileLayout(), { requestedColumnCount: 3, horizontalGap: 20 }));
        this.AddRbtEvt('rb1', () => this.goTab(ui.GetSelectionVal(skin.rb1)));
        this.AddRbtEvt('skill_xilian1', () => {
            this.curRecastSkillIndex = ui.GetSelectionVal(skin.skill_xilian1);
            this.isBuyRecastStone = false;
            this.OnUpdateUI();
        });
        this.bindTarget(skin.need_item5, AMULET_CHOICE.starUp);
        this.bindTarget(skin.target_item, AMULET_CHOICE.dismantle);
        this.bindTarget(skin.recast_item1, AMULET_CHOICE.recast);
        for (const n of COMPOSE_PLACES) this.bindMaterial(partN(skin, 'com_need_item', n)!, n, AMULET_CHOICE.composeMaterial);
        for (const n of STAR_PLACES) this.bindMaterial(partN(skin, 'need_item', n)!, n, AMULET_CHOICE.starMaterial);
        this.bindMaterial(skin.recast_item2, 1, AMULET_CHOICE.recastMaterial);
        this.AddEvt('com_item', () => {
            const [first] = this.materials;
            if (first) ui.openFor(WND.amuletTip, first.TypeID + 1, 0, true);
            else ui.refuse(TEXT.placeFiveAmuletsOfQuality);
        });
        for (const i of AMULET_TYPES.slice(0, -1).keys()) this.AddEvtObj(partN(skin, 'stock', i), MainCommon.ShowItemTip);
        this.AddEvt('com_ony_key', this.fillComposition);
        this.AddEvt('compose_bt', this.compose);
        this.AddEvt('compose', this.onStarUp);
        this.AddEvt('display', () => (this.isProtected = ui.IsSelected(skin.display)));
        this.AddEvt('bt_chaijie', this.dismantle);
        this.AddEvt('xilian', this.onRecast);
        this.AddEvt('roll', () => {
            WndGMHFRecast.Ins.ReItemInfo = this.useItemInfo;
            ui.openFor(WND.amuletSkillRecast);
        });
        this.AddEvt('handbook', () => openAmuletHandbook(cardWearing(this.useItemInfo)?.TypeID));
        this.AddEvt('qwsj', () => this.goTab(AMULET_WORK.starUp, this.useItemInfo));
    }

    private bindTarget(place: AmuletPlaceSkin, kind: number): void {
        this.AddEvtObj(place.hufu, () => ui.openFor(WND.amuletChoice, kind));
        this.AddEvtObj(place.sub, () => (this.UseItemInfo = null));
    }

    private bindMaterial(place: AmuletPlaceSkin, n: number, kind: number): void {
        this.AddEvtObj(place.hufu, () => {
            const amulet = this.costItemInfoObj[n];
            if (kind !== AMULET_CHOICE.composeMaterial && !this.useItemInfo) return ui.refuse(TEXT.placeAmuletFirst);
            if (kind === AMULET_CHOICE.starMaterial && n > this.costNum) return ui.refuse(TEXT.materialPlaceNotNeeded);
            if (amulet) return ui.openFor(WND.amuletTip, amulet.TypeID, amulet.ID);
            this.costIndex = n;
            ui.openFor(WND.amuletChoice, kind, this.materials[0]?.TypeID);
        });
        this.AddEvtObj(place.sub, () => {
            delete this.costItemInfoObj[n];
            this.OnUpdateUI();
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.isBuyRecastStone = false;
        this.listenFlag(FLAG.gmAmulet, () => this.updFlag());
        // By then the player may have chosen another amulet.
        this.listen(Observer, EVT_AMULET_DISMANTLED, () => this.useItemInfo === this.dismantled && (this.UseItemInfo = null));
        this.listen(Observer, EVT_AMULET_TARGET_GONE, () => (this.UseItemInfo = null));
        this.listen(Observer, EVT_AMULET_RECAST, this.onRecastSuc);
        this.listen(Observer, EVT_RECAST_STONE_BOUGHT, () => this.isBuyRecastStone && this.sendRecast());
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.useItemInfo = null;
        this.costItemInfoObj = {};
    }

    protected draw(skin: AmuletWorkshopSkin): void {
        for (const [place, amulet] of Object.entries(this.costItemInfoObj)) if (!isHeld(amulet)) delete this.costItemInfoObj[Number(place)];
        const pages = [skin.hufu_compose_g, skin.hufu_star_up_g, skin.hufu_chaijie_g, skin.hufuxilian_group];
        pages.forEach((page, i) => ui.ShowCtrl(page, i + 1 === this.curTab));
        ui.SetSelected(partN(skin, 'rb', this.curTab), true);
        [this.drawComposition, this.drawStarUp, this.drawDismantling, this.drawRecast][this.curTab - 1]?.call(this, skin);
    }

    // Composing

    private drawComposition(skin: AmuletWorkshopSkin): void {
        const result = this.materials[0] ? this.materials[0].TypeID + 1 : 0;
        for (const n of COMPOSE_PLACES) showAmuletPlace(partN(skin, 'com_need_item', n)!, this.costItemInfoObj[n], '', true);
        MainCommon.SetGMAmuletItem(skin.com_item.hufu, result);
        ui.ShowCtrl(skin.com_item.hufu.add, false);
        ui.toggleAbleShow(skin.compose_bt, this.materials.length >= AMULETS_PER_COMPOSITION, TEXT.placeFiveAmuletsOfQuality);
        ui.SetText(skin.com_item.tishi, result ? s_item_type.Ins.QueryName(result) : '');
        AMULET_TYPES.slice(0, -1).forEach((type, i) => {
            MainCommon.SetItemById(partN(skin, 'stock', i), type);
            ui.SetText(partN(skin, 'stock_name', i), `${s_item_type.Ins.QueryName(type)} ×${VQComAttrMgr.Ins.GetItemTypeArr(type).length}`);
        });
        this.updFlag();
    }

    /** The dot of the button that fills the places goes out once they are full. */
    private updFlag(): void {
        ui.toggleAbleShow(this.curSkin?.com_ony_key, !!amuletsToCompose(), TEXT.noFiveAmuletsOfQuality);
        ui.ShowCtrl(this.curSkin?.com_ony_key_flag, this.materials.length < AMULETS_PER_COMPOSITION && !!Flag.Get(FLAG.gmAmulet));
    }

    private fill(amulets: VQItemInfo[]): void {
        this.costItemInfoObj = Object.fromEntries(amulets.map((amulet, i) => [i + 1, amulet]));
        this.OnUpdateUI();
    }

    private fillComposition(): void {
        this.fill(amuletsToCompose() ?? []);
    }

    private compose(): void {
        if (MsgVX2.AmuletComposeReq(this.materials.map(it => it.ID)).send()) this.fill([]);
    }

    // Stars

    private get starRow(): s_amulet_compose_item | undefined {
        return s_amulet_compose.Ins.QueryByID(this.useItemInfo?.ID ?? 0);
    }

    private get costNum(): number {
        return this.starRow?.selfNum ?? 0;
    }

    private get isCanStarUp(): boolean {
        return this.materials.length >= this.costNum;
    }

    private drawStarUp(skin: AmuletWorkshopSkin): void {
        const target = this.useItemInfo,
            { costNum } = this;
        showAmuletPlace(skin.need_item5, target, ui.text(TEXT.placeAmulet), true);
        for (const n of STAR_PLACES) {
            const place = partN(skin, 'need_item', n)!;
            showAmuletPlace(place, this.costItemInfoObj[n], n <= costNum ? ui.text(TEXT.placeMaterial) : '', true);
            lockAmuletPlace(place, n > costNum);
        }
        showAmuletLines(skin.star_lines, target);
        ui.ShowCtrl(skin.star_empty, !target);
        ui.SetStr(skin.star_empty.labelDisplay, TEXT.placeAmulet);
        const step = this.starRow,
            mayProtect = !!step && step.starLev >= AMULET_PROTECT_USE_LEV;
        showGearCost(skin.js, step?.costType1, step?.costNum1);
        showGearCost(skin.js2, step?.costType2, step?.costNum2);
        showGearCost(skin.protection, ITEM.amuletProtect, 1);
        ui.ShowCtrl(skin.G1_baohu, mayProtect);
        this.isProtected &&= mayProtect;
        ui.SetSelected(skin.display, this.isProtected);
        ui.SetText(skin.suc_rate, step ? ui.text(TEXT.successRate, step.sucRate / 100) : target ? ui.text(TEXT.highestLevelReached) : '');
        ui.ShowCtrl(skin.compose, !!step);
        ui.toggleAbleShow(
            skin.compose,
            this.isCanStarUp || this.marked.some(it => !this.isInCostItem(it.ID)),
            this.marked.length ? TEXT.materialAmuletsShort : TEXT.noAmuletMarkedAsMaterial,
        );
        ui.SetBtnText(skin.compose, ui.text(this.isCanStarUp ? TEXT.starUpAmulet : TEXT.oneKeyPlaceMaterials));
    }

    private onStarUp(): void {
        const step = this.starRow;
        if (!step) return void ui.refuse(TEXT.placeAmuletFirst);
        if (!this.isCanStarUp)
            return WndSweepConfirm.Ins.askOrAct(ui.text(TEXT.askPlaceMarkedAmulets), CHOICE.fillMarkedAmulets, () =>
                this.fill(this.marked.slice(0, this.costNum)),
            );
        if (this.isProtected || !step.falRat || !this.onShowConfirm) return this.sendStarUp();
        const answer = (protects: boolean) => () => {
            this.isProtected = this.protectsAll = protects;
            this.OnUpdateUI();
            this.sendStarUp();
        };
        const question = new ConfirmCmd(() => (this.starRow ? ui.text(TEXT.askUseAmuletProtection) : ''), YES_NO);
        question.SetOKCB(this, answer(true));
        question.SetCancelCB(this, answer(false));
        WndConfirm.Ins.OpenWindow(question, ASK_BOX.amuletProtection, false, USE_OR_NOT);
    }

    /** What the player keeps as material. */
    private get marked(): VQItemInfo[] {
        return VQComAttrMgr.Ins.GetAmuletArrFiter(it => it.TypeID === ITEM.amulet && isMaterialAmulet(it) && it !== this.useItemInfo);
    }

    private sendStarUp(): void {
        const { starRow: step, useItemInfo: target, isProtected: protect } = this;
        if (!step || !target) return;
        if (!this.isCanStarUp) return void ui.refuse(TEXT.materialAmuletsShort);
        const costs = [
            [step.costType1, step.costNum1],
            [step.costType2, step.costNum2],
            [ITEM.amuletProtect, +protect],
        ];
        if (!costs.every(([type, count]) => !count || MainCommon.requireItems(type, count))) return;
        WndGMESTipCompose.Ins.setToComposedItem(target.ID);
        if (MsgVX.stSJAmuletComposeReq(target.ID, protect, step.selfNum, this.costItemInfoObj).send()) this.UseItemInfo = null;
    }

    // Dismantling

    updDismantleInfo(amulet: VQItemInfo): void {
        this.UseItemInfo = amulet;
        const question = MsgVX2.QueryDismantleAmuletItem(amulet.ID);
        question.send();
        // The answer doesn't say for which amulet it is.
        ReconnetMgr.Ins.whenAnswered(isLost => !isLost && this.useItemInfo === amulet && this.showReturns(), question);
    }

    private drawDismantling(skin: AmuletWorkshopSkin): void {
        const target = this.useItemInfo,
            costs = target ? amuletCosts(target.TypeID) : undefined;
        showAmuletPlace(skin.target_item, target, ui.text(TEXT.placeAmulet), true);
        showGearCost(skin.cost_g, costs?.dismantle_cost_item1, costs?.dismantle_cost_num1);
        ui.ShowCtrl(skin.no_returns, !target);
        ui.toggleAbleShow(skin.bt_chaijie, !!target, TEXT.placeAmuletToSplitFirst);
    }

    private showReturns(): void {
        const preview = VQAmuletMgr.Ins.GetItemInfo();
        if (!preview || !this.useItemInfo) return;
        ui.SetListData<Returned>(this.curSkin?.award_list, [
            {
                type: ITEM.amulet,
                count: 1,
                skills: amuletSkills(this.useItemInfo, AMULET_BASE_SKILLS).map(skill => skillAtLevelOf(skill, 0)),
            },
            { type: ITEM.amulet, count: preview.amuletNum, skills: [] },
            ...preview.arr.map(it => ({ type: it.idItemType, count: it.unItemAmount })),
        ]);
    }

    private dismantle(): void {
        const target = this.useItemInfo,
            costs = target && amuletCosts(target.TypeID);
        if (!target || !costs) return;
        if (!MainCommon.CheckItemNum(costs.dismantle_cost_item1, costs.dismantle_cost_num1))
            ui.openFor(WND.currencyConversion, CONVERT.money);
        else if (MsgVX2.AskDismantleAmulet(target.ID).send()) this.dismantled = target;
    }

    // Recasting

    private drawRecast(skin: AmuletWorkshopSkin): void {
        const target = this.useItemInfo,
            material = this.costItemInfoObj[1],
            slot = this.curRecastSkillIndex,
            lacksStars = !!target && GodMerMgr.Ins.GetAmuletStar(target) < AMULET_RECAST_STAR_LEV;
        showAmuletPlace(skin.recast_item1, target, ui.text(TEXT.placeAmulet), true);
        showAmuletPlace(skin.recast_item2, material, ui.text(TEXT.placeMaterial), true);
        ui.ShowCtrl(skin.no_target, !target);
        ui.ShowCtrl(skin.no_material, !material);
        showAmuletLines(skin.target_lines, target, { attributeSkills: [] });
        showAmuletLines(skin.material_lines, material, { card: cardWearing(target), doubles: amuletSkills(target) });
        amuletSkills(target).forEach((skill, i) => {
            const radio = partN(skin, 'skill_xilian', i + 1);
            ui.ShowCtrl(radio, !!skill && !lacksStars);
            ui.SetSelected(radio, i + 1 === slot);
        });
        ui.SetText(skin.lb_peidaizhongshen, target ? wearerText(target) || ui.text(TEXT.amuletNotWorn) : '');
        ui.SetText(
            skin.lb_xuanze,
            lacksStars
                ? ui.text(TEXT.recastNeedsAmuletStars, AMULET_RECAST_STAR_LEV)
                : target && !slot
                  ? ui.text(TEXT.tickSkillsToReplace)
                  : '',
        );
        ui.toggleAbleShow(skin.roll, hasAmuletSkills(target), target ? TEXT.amuletHasNoSkill : TEXT.placeAmuletToRecastFirst);
        ui.ShowCtrl(skin.qwsj, lacksStars);
        ui.ShowCtrl(skin.xilian, !lacksStars);
        ui.SetEnable(skin.xilian, !!material && !!slot);
        showGearCost(skin.need_num, ITEM.recastStone, 1);
    }

    private onRecast(): void {
        const offered = amuletSkills(this.costItemInfoObj[1], AMULET_BASE_SKILLS),
            own = amuletSkills(this.useItemInfo);
        if (offered.every(skill => !skill || hasSkillKind(own, skill))) return void ui.refuse(TEXT.recastSkillsAreSame);
        if (MainCommon.CheckItemNumEx(ITEM.recastStone, 1)) return this.sendRecast();
        askToPay(
            () => ui.text(TEXT.askBuyRecastStone, s_item_type.Ins.Query(ITEM.recastStone)?.emoney_price),
            () => {
                if (!s_item_type.Ins.CanBuy(ITEM.recastStone, 1))
                    return MainCommon.ItemUnEnoughTips(ITEM.premiumMoney, s_item_type.Ins.getMoneyPrice(ITEM.recastStone));
                if (MsgVX2.BuyRecastStoneReq().send()) this.isBuyRecastStone = true;
            },
            CHOICE.buyAmuletStones,
        );
    }

    private onRecastSuc(): void {
        UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.amuletRecast);
    }

    private sendRecast(): void {
        const { useItemInfo: target, curRecastSkillIndex: slot } = this,
            material = this.costItemInfoObj[1];
        this.isBuyRecastStone = false;
        if (target && material && slot) MsgVX2.AmuletRecastSkillReq(target.ID, material.ID, slot).send();
    }
}

/** Something that dismantling returns; amulets come with their skills. */
interface Returned {
    type: number;
    count: number;
    skills?: number[];
}

class AmuletReturnTbl extends BaseItemRenderer<ItemSkin, Returned> {
    static skin = 'ItemSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this, e =>
            this.data.skills ? WndAmuletTips.Ins.openSpeFor(this.data.type, this.data.skills) : MainCommon.ShowItemTip(e),
        );
    }

    override OnDataChg(): void {
        MainCommon.SetItemByIdEff(this.parts, this.data.type, this.data.count);
    }
}
