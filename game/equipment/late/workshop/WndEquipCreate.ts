import { Ins, Observer } from '#core';
import {
    askToPay,
    ATTR,
    CHOICE,
    DEPTH,
    EquipMgr,
    EVT_EQUIP_COMPOSED,
    FORGE_PLACES,
    forgeableCopies,
    HERO_EQUIP_QUA_VALUE_SELECT_LEV,
    ITEM,
    MainCommon,
    MsgVX2,
    ONE_KEY_COMPOSE_VIP_LEV,
    PKG,
    s_equip,
    s_equip_compose,
    s_gift,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
} from '#game';
import { copiesOf, getRealComArr, WndForgeBase, WndForgeChoiceBase, type EquipCreateInfo, type ForgePiece } from '#late';
import { TEXT } from '#texts';

/** Makes a piece of the next class out of three of one class. */
export class WndEquipCreate extends WndForgeBase {
    static get Ins(): WndEquipCreate {
        return Ins(WndEquipCreate);
    }
    static wnd = { id: WND.equipmentCreation, skin: 'ForgeSkin' };

    protected readonly pickerId = WND.equipmentCreationChoice;
    protected readonly refusals = { noThree: TEXT.noThreeEqualEquipments, notFull: TEXT.placeThreeEqualEquipments };
    readonly noneText = TEXT.noEquipmentForForge;
    protected readonly pauses = { compose: 1000, oneKey: 5000 };
    protected readonly oneKeyVip = ONE_KEY_COMPOSE_VIP_LEV;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('chushou_bt', () => ui.openFor(WND.equipmentSale));
        ui.SetStr(this.curSkin?.hint, TEXT.composeEquipmentHint);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_EQUIP_COMPOSED, this.startOver);
        this.listen(VQAttrObserver, ATTR.level, this.showSale);
        this.showSale();
    }

    protected listPieces(): ForgePiece[] {
        return VQComAttrMgr.Ins.itemsIn(PKG.equipment)
            .flatMap(item => {
                const row = s_equip.Ins.Query(item.TypeID);
                return row && item.IsEffect() && s_equip_compose.Ins.QueryByPiece(row.id) ? { item, row } : [];
            })
            .sort(
                ({ row: a, item: itemA }, { row: b, item: itemB }) =>
                    b.equ_star - a.equ_star ||
                    a.equip_type - b.equip_type ||
                    a.pos_id - b.pos_id ||
                    b.total_point - a.total_point ||
                    // The plainer of two copies goes into the places first.
                    itemA.extra_attr_point - itemB.extra_attr_point,
            )
            .flatMap(({ item, row }) => copiesOf(item, forgeableCopies(item, row)));
    }

    protected groupOf(type: number): number {
        return s_equip_compose.Ins.QueryByPiece(type)?.id ?? 0;
    }

    protected recipeOf(type: number) {
        const recipe = s_equip_compose.Ins.QueryByPiece(type);
        return (
            recipe && { result: s_gift.Ins.QueryImmFirst(recipe.giftId)?.itemtype ?? 0, costItem: recipe.costItem, costNum: recipe.costNum }
        );
    }

    protected send(pieces: ForgePiece[]): void {
        MsgVX2.UserEquipComposeReq(FORGE_PLACES, pieces).send();
    }

    /** Composes all that is no better than the weakest worn piece, as far as the money reaches. */
    protected onOneKey(): void {
        const topStar = Math.min(EquipMgr.Ins.GetEquipMininumStar(), s_equip_compose.Ins.getMaxLen()),
            planFor = (money?: number) =>
                getRealComArr(
                    this.m_sourceArr.map(({ dInfo }) => this.groupOf(dInfo.TypeID)),
                    topStar,
                    money,
                ),
            planNow = () => planFor(VQComAttrMgr.Ins.QueryAmount(ITEM.money)),
            plan = planNow();
        if (plan.cut && !plan.money) return void MainCommon.requireItems(ITEM.money, planFor().money);
        if (!plan.cut && !plan.steps.length) return void ui.refuse(TEXT.noEquipmentToCompose);
        askToPay(
            () => ui.text(TEXT.askOneKeyComposeEquipment, planNow().money),
            () => requestOf(planNow(), topStar).send(),
            CHOICE.composeAll,
        );
    }

    private showSale(): void {
        ui.ShowCtrl(this.curSkin?.chushou_bt, MainCommon.CheckOpen(HERO_EQUIP_QUA_VALUE_SELECT_LEV));
    }
}

/** Names the star up to which all is composed: the chosen top, or the one below the cut, which may have no pieces of its own. */
function requestOf({ steps, cut }: EquipCreateInfo, topStar: number) {
    if (!cut) return MsgVX2.AskEquipOneKeyCompose(topStar, steps.length, 0, 0, steps);
    if (!steps.length) return MsgVX2.AskEquipOneKeyCompose(cut.star, 1, 0, 0, [cut]);
    if (!cut.num) return MsgVX2.AskEquipOneKeyCompose(cut.star - 1, steps.length, 0, 0, steps);
    return MsgVX2.AskEquipOneKeyCompose(cut.star - 1, steps.length, cut.star, 1, [...steps, cut]);
}

export class WndEquipCreateChoose extends WndForgeChoiceBase {
    static get Ins(): WndEquipCreateChoose {
        return Ins(WndEquipCreateChoose);
    }
    static wnd = { id: WND.equipmentCreationChoice, skin: 'ForgeChoiceSkin', zVal: DEPTH.equipmentPopUp, need_black: true };

    protected readonly forge = WndEquipCreate.Ins;
    protected readonly titleText = TEXT.chooseEquipmentToCompose;
    protected readonly keepsLocks = false;
}
