import { LayoutBase } from '#engine';

/** Puts elements into lines like words, each line as high as its highest. */
export class FlowLayout extends LayoutBase {
    constructor(private readonly gap: number) {
        super();
    }

    override get heightFollowsWidth(): boolean {
        return true;
    }

    override measure(): void {
        const target = this.target!;
        target.setMeasuredSize(
            0,
            this.flow(target.width, () => {}),
        );
    }

    override updateDisplayList(width: number): void {
        const height = this.flow(width, (e, x, y) => {
            e._setBox(NaN, NaN);
            e._place(x, y);
        });
        this.target!.setContentSize(width, height);
    }

    /** Answers the height of all lines. */
    private flow(
        width: number,
        put: (element: ReturnType<NonNullable<LayoutBase['target']>['_members']>[number], x: number, y: number) => void,
    ): number {
        let x = 0,
            y = 0,
            line = 0;
        for (const e of this.target!._members()) {
            if (x && x + e._ownW > width) {
                x = 0;
                y += line + this.gap;
                line = 0;
            }
            put(e, x, y);
            x += e._ownW + this.gap;
            line = Math.max(line, e._ownH);
        }
        return y + line;
    }
}
