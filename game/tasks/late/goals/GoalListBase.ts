import { Observer } from '#core';
import { EVT_ACHIEVE_GOT, EVT_ACHIEVE_PROGRESS, s_achieve, ui, WndBase, type Row } from '#game';
import { GoalTbl } from '#late';
import type { GoalListSkin } from '#types';

/** A pop-up with all goals of a category and what they pay; its skin is `GoalListSkin`. */
export abstract class GoalListBase extends WndBase<GoalListSkin> {
    /** Text id. */
    protected abstract readonly title: number;
    protected abstract readonly category: number;
    /** Where a category holds several lists. */
    protected get achieveType(): number {
        return 0;
    }
    protected readonly rowClass: new () => GoalTbl = GoalTbl;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        if (this.curSkin) this.curSkin.frame.title = ui.text(this.title);
        ui.InitList(this.curSkin?.list, [], this.rowClass);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_ACHIEVE_PROGRESS, EVT_ACHIEVE_GOT]) this.listen(Observer, event, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetListData(this.curSkin?.list, this.goals());
    }

    /** What can be claimed comes first, what is claimed last. */
    private goals(): Row[] {
        const { achieveType: type } = this;
        return type ? s_achieve.Ins.QueryByAchieveType(type, true) : s_achieve.Ins.QueryTypeAchs(this.category, true);
    }
}
