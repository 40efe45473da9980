import { CacheMgr } from '#core';
import { RowOf, s_item_ext, s_item_ext_item, type Row, type VQDataBase } from '#game';

/** A row whose name and icon may depend on the player's job. */
export class s_job_ext_base extends RowOf({ id: 0, defName: '' }) {
    /** What the row is for other jobs; looked up whenever the view turns to a row. */
    private dataExt: s_item_ext_item | null;

    constructor(row?: Row | null) {
        super(row);
        this.dataExt = null;
        this.UpdateExtInfo();
    }

    override set Data(row: Row | null | undefined) {
        this.Refactor(row);
    }

    override Refactor(row: Row | null | undefined): this {
        super.Refactor(row);
        this.UpdateExtInfo();
        return this;
    }

    get name(): string {
        return s_item_ext_item.NeedRdr() && this.dataExt ? this.dataExt.GetNameByJob() : this.defName;
    }

    /** The item type whose icon stands for this one. */
    get iconType(): number {
        return s_item_ext_item.RdrIconType(this.id, this.dataExt);
    }

    private UpdateExtInfo(): void {
        const ext: VQDataBase | undefined = this.id ? s_item_ext.Ins.Query(this.id) : undefined;
        if (ext) {
            this.dataExt ??= CacheMgr.New(s_item_ext_item);
            this.dataExt.RefactorD(ext);
        } else if (this.dataExt) {
            CacheMgr.Delete(this.dataExt);
            this.dataExt = null;
        }
    }
}
