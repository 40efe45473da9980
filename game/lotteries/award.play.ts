import { TapMeaning } from '#core';
import { MsgMail } from '#late';
import { AwardItemInfo, DRAW, DrawResult, ITEM, LotteryItemMgr, s_item_type, ui, WND } from '#game';
import type { Plays } from '#play';

const SOME = { [ITEM.money]: 50000, [ITEM.giftMoney]: 200, [ITEM.recruitTicket]: 3 };
const MANY = { ...SOME, [ITEM.exp]: 1200, [ITEM.wingRankItem]: 10, [ITEM.materialBox]: 2, 60501: 5, 90003001: 1, 90004002: 1 };
const CARD = ITEM.firstActivationCard + 1,
    CHIP = ITEM.firstGodMercenaryChip + 1;

export default {
    samples: {
        [WND.drawResult]: () => ui.openFor(WND.drawResult, MANY),
        [WND.drawResultSecond]: () => ui.openFor(WND.drawResultSecond, SOME),
        [WND.drawResultWithText]: () => ui.openFor(WND.drawResultWithText, SOME, DRAW.grant, 202, true),
    },
    ways: {
        'an award is revealed and closes by itself, but not under the tip of a piece': async p => {
            MsgMail.CreateTakeAllItem().send();
            await p.reads(s_item_type.Ins.QueryName(ITEM.enhanceStone), WND.drawResult);
            await p.reads('（3）', WND.drawResult);
            await p.tap((await p.row(WND.drawResult, 'single')).item0.goos_icon);
            await p.wait(6000);
            await p.close(WND.itemTip);
            await p.reads('（2）', WND.drawResult);
            const button = p.part(WND.drawResult, 'award'),
                { x, y } = button.localToGlobal(button.width / 2, button.height / 2);
            await p.gone(WND.drawResult);
            p.equal(TapMeaning.Ins.hears(x, y), false, 'Whether a late tap hits what lies beneath');
        },

        'a card drawn twice turns into its chips, and the draw can be repeated': async p => {
            const entry = (itemType: number, itemNum: number, extraType = 0) =>
                AwardItemInfo.of({ itemType, itemNum, extraType, extraNum: extraType && 1 });
            const entries = [entry(CHIP, 20, CARD), ...Array.from({ length: 29 }, (_, i) => entry(ITEM.wingRankItem + (i % 13), 5))];
            LotteryItemMgr.Ins.SetInfo(DrawResult.of({ kind: DRAW.recruitMany, entries }));
            await p.until(() => {
                for (const id of [WND.recruitLeadIn, WND.recruitShow]) if (p.isShown(id)) void p.close(id);
                return p.isShown(WND.drawResult);
            });
            const first = (await p.row(WND.drawResult, 'single')).item0.goos_icon;
            await p.until(() => first.itemType === CARD);
            await p.until(() => first.itemType === CHIP);
            await p.wait(8000);
            await p.picture('thirty draws');
            await p.reads('再來30次', WND.drawResult);
        },
    },
} satisfies Plays;
