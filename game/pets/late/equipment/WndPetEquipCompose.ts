import { Ins, Observer } from '#core';
import {
    BaseItemRenderer,
    CHOICE,
    EVT_PET_EQUIP,
    EVT_PET_EQUIP_MADE,
    ITEM,
    MainCommon,
    MsgH5,
    MsgVX4,
    partN,
    PET_EQUIP_POSITIONS,
    PetEquipMgr,
    petWearerOf,
    s_item_create,
    s_item_type,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
    WndSweepConfirm,
} from '#game';
import { PET_HOUSE_TAB, petTilesLayout, s_pet_equip_create_cost, s_pet_equip_suit, WndPetEquipBag, WndPetEquipHouseMain } from '#late';
import type { PetComposeSkin, PetSuitTblSkin } from '#types';
import { TEXT } from '#texts';

const CORE_TAB = 0;
/** The type of the core items' recipes. */
const CORE_RECIPES = 15;

/** Builds a piece of a suit from a lower piece, a core item and a second material; crafts the core item too. */
export class WndPetEquipCompose extends WndBase<PetComposeSkin> {
    static get Ins(): WndPetEquipCompose {
        return Ins(WndPetEquipCompose);
    }
    static wnd = { id: WND.petEquipmentCompose, skin: 'PetComposeSkin' };

    suitId = 1;
    /** A position, or the core item's tab. */
    posType = 1;
    private chosenUid = 0;

    /** On the core item's tab, that of the first position. */
    private get cost() {
        return s_pet_equip_create_cost.Ins.Query(s_pet_equip_suit.Ins.getEquipID(this.suitId, this.posType || 1) ?? 0);
    }

    /** The chosen piece, while it is fit to be used up. */
    private get chosen() {
        const piece = VQComAttrMgr.Ins.QueryItem(this.chosenUid);
        return piece && !petWearerOf(piece) && piece.TypeID === this.cost?.pre_equip_id ? piece : null;
    }

    openFor(suitId = 1, posType = 1): void {
        WndPetEquipHouseMain.Ins.openFor(PET_HOUSE_TAB.compose, suitId, posType);
    }

    select(suitId: number, posType = this.posType): void {
        this.suitId = suitId;
        this.posType = posType;
        this.OnUpdateUI();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.suitlist, [], PetEquipComposeSuitTbl, petTilesLayout(3));
        this.AddRbtEvt('rad0', () => this.select(this.suitId, ui.GetSelectionVal(this.curSkin?.rad0)));
        for (const part of ['core_item', 'lq_item', 'item2', 'item3', 'item5', 'item6'] as const) this.AddEvt(part, MainCommon.ShowItemTip);
        this.AddEvt('item1', this.choose);
        this.AddEvt('sub', () => this.setChoice(0));
        this.AddClickCTEvt('btn', this.build);
        this.AddClickCTEvt('btn0', this.craftCore);
        this.AddEvt('chakan', () => ui.openFor(WND.petSuitSkillsTip, this.suitId));
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.forgePetSuitRulesTitle, TEXT.forgePetSuitRules));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_PET_EQUIP, this.OnUpdateUI);
        this.listen(Observer, EVT_PET_EQUIP_MADE, () => this.setChoice(0));
        for (const type of new Set([...s_item_create.Ins.getTypeCostItemList(CORE_RECIPES), ...s_pet_equip_create_cost.Ins.getCostList()]))
            this.listen(VQAttrObserver, type, this.showCosts);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            suits = s_pet_equip_suit.Ins;
        if (!skin) return;
        ui.SetSelectionVal(skin.rad0, this.posType);
        ui.ShowCtrl(skin.g2, this.posType === CORE_TAB);
        ui.ShowCtrl(skin.g3, this.posType !== CORE_TAB);
        ui.SetListData(
            skin.suitlist,
            suits.getArr().map(([id]) => id),
        );
        for (const pos of PET_EQUIP_POSITIONS) this.showTab(pos, suits.getEquipID(this.suitId, pos) ?? 0);
        this.showCosts();
    }

    private showTab(tab: number, type: number): void {
        const button = partN(this.curSkin, 'rad', tab);
        MainCommon.SetItemById(button?.equip, type);
        MainCommon.SetItemName(button?.Name, type);
    }

    private showCosts(): void {
        const { cost, chosen, curSkin: skin } = this;
        if (!cost || !skin) return;
        const showMaterial = (n: 2 | 3 | 5 | 6, type: number, count: number) => {
            MainCommon.SetItemById(skin[`item${n}`], type);
            MainCommon.SetItemNum(skin[`item${n}_num`], type, count);
        };
        this.showTab(CORE_TAB, cost.itemType1);
        showMaterial(2, cost.itemType1, cost.item_num1);
        showMaterial(3, cost.itemType2, cost.item_num2);
        MainCommon.SetItemByIdEff(skin.lq_item, cost.equipid);
        MainCommon.SetItemById(skin.item1, chosen?.TypeID ?? 0);
        MainCommon.SetItemNameFull(skin.item1_name, cost.pre_equip_id);
        ui.ShowCtrl(skin.add, !chosen);
        ui.ShowCtrl(skin.sub, !!chosen);
        const recipe = s_item_create.Ins.Query(cost.itemType1);
        if (!recipe) return;
        showMaterial(5, recipe.type1, recipe.num1);
        showMaterial(6, recipe.type2, recipe.num2);
        MainCommon.SetItemByIdEff(skin.core_item, cost.itemType1, 1);
    }

    private setChoice(uid: number): void {
        this.chosenUid = uid;
        this.showCosts();
    }

    private choose(): void {
        const { cost, chosen } = this,
            bag = WndPetEquipBag.Ins;
        if (chosen) return ui.openFor(WND.petEquipmentTip, chosen.ID);
        if (!cost) return;
        const take = (uid: number) => {
            PetEquipMgr.Ins.removeEqp(uid);
            this.setChoice(uid);
            bag.SimpleClose();
        };
        const onPick = (uid: number) => {
            const piece = VQComAttrMgr.Ins.QueryItem(uid);
            if (piece && petWearerOf(piece))
                WndSweepConfirm.Ins.askOrAct(ui.text(TEXT.askUseWornPetEquipment), CHOICE.takeOffPetGear, () => take(uid));
            else take(uid);
        };
        bag.openFor(onPick, piece => piece.TypeID === cost.pre_equip_id, TEXT.forgeNeedsEarlierEquipment, false);
    }

    private build(): void {
        const { cost, chosen } = this;
        if (!cost) return;
        if (!chosen) return this.choose();
        const { equipid, itemType1, item_num1, itemType2, item_num2 } = cost;
        if (!MainCommon.CheckItemNum(itemType1, item_num1))
            return WndSweepConfirm.Ins.askOrAct(ui.text(TEXT.askComposeBeastSoulCores), CHOICE.craftBeastCore, () =>
                this.select(this.suitId, CORE_TAB),
            );
        const lacking = -MainCommon.CheckItemDelta(itemType2, item_num2),
            price = lacking * (s_item_type.Ins.getMoneyPrice(itemType2) ?? 0),
            send = () => MsgVX4.createNewPetEquipReq(lacking > 0, equipid, chosen.ID).send();
        if (lacking <= 0) send();
        else
            WndSweepConfirm.Ins.askOrAct(
                ui.text(TEXT.askForgeWithPremium, price, 1),
                CHOICE.buyBeastMaterial,
                () => MainCommon.requireItems(ITEM.premiumMoney, price) && send(),
            );
    }

    private craftCore(): void {
        const recipe = s_item_create.Ins.Query(this.cost?.itemType1 ?? 0);
        if (recipe && MainCommon.requireItems(recipe.type1, recipe.num1) && MainCommon.requireItems(recipe.type2, recipe.num2))
            MsgH5.CreateItemCreateReq(recipe.id, 1).send();
    }
}

class PetEquipComposeSuitTbl extends BaseItemRenderer<PetSuitTblSkin, number> {
    static skin = 'PetSuitTblSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this, () => WndPetEquipCompose.Ins.select(this.data));
    }

    override OnDataChg(): void {
        const suit = s_pet_equip_suit.Ins.Query(this.data);
        ui.SetImg(this.parts.img, suit?.img ?? '');
        ui.SetText(this.parts.item_name, suit?.name ?? '');
        ui.ShowCtrl(this.parts.choose, this.data === WndPetEquipCompose.Ins.suitId);
    }
}
