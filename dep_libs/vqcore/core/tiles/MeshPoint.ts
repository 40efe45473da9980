import type { MeshGrid, SimplePt } from '#core';

/** A corner that one or more polygons of a mesh share. */
export class MeshPoint implements SimplePt {
    x = 0;
    y = 0;
    readonly parent: MeshGrid[] = [];

    Reset(x: number, y: number): this {
        this.x = x;
        this.y = y;
        this.parent.length = 0;
        return this;
    }

    AddParent(grid: MeshGrid): void {
        this.parent.push(grid);
    }

    /** Another polygon that has this corner and the other, the newest first. */
    GetSameParent(other: MeshPoint, except: MeshGrid): MeshGrid | null {
        if (this.parent.length < 2 || other.parent.length < 2) return null;
        for (let i = this.parent.length - 1; i >= 0; i--) {
            const grid = this.parent[i];
            if (grid !== except && other.parent.includes(grid)) return grid;
        }
        return null;
    }
}
