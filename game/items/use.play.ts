import { ITEM, s_gift, s_item_type, s_item_use_cost, ui, WND, WndOpenPackage } from '#game';
import { held, type Play, type Plays } from '#play';

const [MATERIAL_BOX, CHOICE_BOX, PAID_PACKAGE] = [ITEM.materialBox, 8004, 8005];

async function tapInBag(p: Play, tab: string, type: number): Promise<void> {
    await p.pauseFights();
    await p.visit('btBag');
    await p.tap(WND.bag, tab);
    await p.tap((await p.row(WND.bag, 'list', cell => cell.dInfo?.TypeID === type)).p);
}

export default {
    samples: {
        [WND.itemBatchUse]: () => ui.openFor(WND.itemBatchUse, MATERIAL_BOX),
        [WND.soulPackageOpen]: () => ui.openFor(WND.soulPackageOpen, ITEM.firstSoulItem),
        [WND.chooseOneBox]: () => ui.openFor(WND.chooseOneBox, s_item_type.Ins.Query(CHOICE_BOX)!),
        [WND.paidGiftUse]: () => ui.openFor(WND.paidGiftUse, PAID_PACKAGE),
        [WND.packagePreview]: () => {
            WndOpenPackage.Ins.SetInfo(s_item_use_cost.Ins.Query(PAID_PACKAGE)!.pkgID, true, 0, false);
            WndOpenPackage.Ins.OpenFor(-1);
        },
    },
    ways: {
        'five boxes are opened at once': async p => {
            await tapInBag(p, 'box', MATERIAL_BOX);
            const { itemtype, item_data } = s_gift.Ins.QueryImmFirst(s_item_use_cost.Ins.Query(MATERIAL_BOX)!.pkgID)!,
                [boxes, had] = [held(MATERIAL_BOX), held(itemtype)];
            for (let step = 10; step > 5; step--) await p.tap(WND.itemBatchUse, 'stepper.sub1');
            await p.tap(WND.itemBatchUse, 'sure');
            // The toast waits for the bag.
            await p.close(WND.bag);
            await p.reads(s_item_type.Ins.QueryName(itemtype));
            p.equal([boxes - held(MATERIAL_BOX), held(itemtype) - had], [5, 5 * item_data]);
        },

        'a box gives the chips that were chosen': async p => {
            await tapInBag(p, 'box', CHOICE_BOX);
            await p.tap(WND.chooseOneBox, 'sure');
            await p.reads('請先選擇');
            const option = await p.row(WND.chooseOneBox, 'single', 1),
                { itemtype, item_data } = option.data,
                had = held(itemtype);
            await p.tap(option.btn);
            await p.tap(WND.chooseOneBox, 'stepper.add1');
            await p.picture('chosen');
            await p.tap(WND.chooseOneBox, 'sure');
            await p.until(() => held(itemtype) === had + 2 * item_data);
        },

        'a package is paid for and revealed': async p => {
            await tapInBag(p, 'package', PAID_PACKAGE);
            const premium = held(ITEM.premiumMoney);
            await p.tap(WND.itemTip, 'btnCheck');
            await p.tap(WND.paidGiftUse, 'btnbuy');
            await p.shown(WND.drawResult);
            await p.gone(WND.paidGiftUse);
            p.equal(premium - held(ITEM.premiumMoney), 50);

            // Without money, the recharge takes the place of the next package.
            await p.close(WND.drawResult);
            await p.command(`attr ${ITEM.premiumMoney} 0`);
            ui.openFor(WND.paidGiftUse, PAID_PACKAGE);
            await p.tap(WND.paidGiftUse, 'btnbuy');
            await p.confirm();
            await p.shown(WND.recharge);
            await p.gone(WND.paidGiftUse);
        },
    },
} satisfies Plays;
