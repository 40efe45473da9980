import { ColorMatrixFilter as PixiFilter } from './pixi';

/** Changes colours by 20 numbers, four rows of five; the fifth column is added and counts from 0 to 1. */
export class ColorMatrixFilter {
    /** As sharp as what is around it. */
    readonly _pixi = new PixiFilter({ resolution: 'inherit', antialias: 'inherit' });

    constructor(matrix?: number[]) {
        if (matrix) this.matrix = matrix;
    }

    get matrix(): number[] {
        return this._pixi.matrix as unknown as number[];
    }

    set matrix(v: number[]) {
        this._pixi.matrix = v as unknown as typeof this._pixi.matrix;
    }
}
