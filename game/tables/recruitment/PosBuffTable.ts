import { TableOf, type Dic, type Row, type VQDataBase } from '#game';

interface Buff {
    readonly id: number;
    readonly lev: number;
    readonly group: number;
}

/** Base class of the tables of position buffs: levels in groups, which stand in rising order. */
export function PosBuffTable<V extends VQDataBase & Buff>(item: new (row?: Row | null) => V, groups: readonly number[]) {
    return class extends TableOf(item) {
        readonly groups = groups;
        /** The row that stands for the common buff in force, 0 for none. */
        active_common_id = 0;
        skill_ids: number[] = [];
        protected readonly group2ArrsMap: Dic<Row[]> = {};

        override parseItem(row: Row): void {
            super.parseItem(row);
            (this.group2ArrsMap[this.look(row).group] ??= []).push(row);
        }

        get active_common(): V | undefined {
            return this.active_common_id ? this.at(this.active_common_id) : undefined;
        }

        get active_skills(): number[] {
            return this.skill_ids;
        }

        getFirstActiveItem(): V | undefined {
            return this.active_common;
        }

        getArrByGroup(group: number): Row[] | undefined {
            return this.group2ArrsMap[group];
        }

        /** The next level of a row's group; the top one stays. */
        getNextLevel(id: number): number {
            const row = this.at(id);
            return row ? (this.group2ArrsMap[row.group]?.find(it => this.look(it).lev > row.lev)?.[0] ?? id) : 0;
        }

        getAllGroup(_sort = false): number[] {
            return [...groups];
        }
    };
}
