import { WndBase, type UISubBase } from '#game';

/** A controller class, or a set in place of one. */
type Member = { readonly Ins: UISubBase<any> | WndSet };

/** A window whose behaviour is split over several controllers; the set itself only forwards the lifecycle calls to them. */
export class WndSet extends WndBase<any> {
    /** The set of which this one is a member. */
    parentUIC: WndBase<any> | null = null;

    constructor(readonly wndSet: Member[]) {
        super();
        for (const { Ins } of wndSet) Ins.parentUIC = this;
    }

    /** The window table holds the set in place of a class, and reads its `Ins`. */
    get Ins(): this {
        return this;
    }
    get instance(): this {
        return this;
    }

    override stopListening(): void {
        super.stopListening();
        this.each(it => it.stopListening());
    }

    override OnDestroy(): void {
        super.OnDestroy();
        this.each(it => it.OnDestroy());
    }

    override OnSkinChange(): void {
        this.each(it => it.OnSkinChange());
    }
    override OnCreateWindow(): void {
        this.each(it => it.OnCreateWindow());
    }
    override OnInit(): void {
        this.each(it => it.OnInit());
    }
    override OnUpdateUI(): void {
        this.each(it => it.OnUpdateUI());
    }
    override OnHideWindow(): void {
        this.each(it => it.OnHideWindow());
    }
    override OnClosed(): void {
        this.each(it => it.OnClosed());
    }
    override partRemoved(name: string, part: any): void {
        this.each(it => it.partRemoved(name, part));
    }
    override partAdded(name: string, part: any): void {
        this.each(it => it.partAdded(name, part));
    }

    private each(run: (it: WndBase<any>) => void): void {
        for (const { Ins } of this.wndSet) run(Ins);
    }
}
