import { Ins } from '#core';
import { drawOdds, GetColorByQua, LOTTERY_GOD_KING, RECRUIT_ORDER, s_item_type, s_level_lottery, VQComStr, WND, WndRule } from '#game';

const STR_TITLE = 77120004;
/** This id + the order. */
const ORDER_NAMES = 77120010;

/** The chances of a lottery's prizes, order by order. */
export class WndDrawOdds extends WndRule {
    static override get Ins(): WndDrawOdds {
        return Ins(WndDrawOdds);
    }
    static override wnd = { ...WndRule.wnd, id: WND.drawOdds };

    openFor(lottery: number): void {
        const texts = VQComStr.Ins,
            isAltar = lottery === LOTTERY_GOD_KING;
        const pages = (isAltar ? [1] : Object.values(RECRUIT_ORDER)).flatMap(order => {
            const row = s_level_lottery.Ins.Query(lottery, order);
            if (!row) return [];
            const lines = drawOdds(row.normal_gift).map(({ prize, chance }) =>
                texts.Format(
                    77120005,
                    s_item_type.Ins.QueryName(prize.itemtype),
                    prize.item_data,
                    (100 * chance).toFixed(2),
                    GetColorByQua(s_item_type.Ins.QueryQua(prize.itemtype), true),
                ),
            );
            if (row.need_count) lines.unshift(texts.Format(77120006, row.need_count));
            return [texts.Format(77120007, texts.Get(isAltar ? 77120014 : ORDER_NAMES + order)), ...lines].join('\n');
        });
        this.OpenFor(STR_TITLE, pages);
    }
}
