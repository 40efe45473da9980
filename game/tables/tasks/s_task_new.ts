import { Ins } from '#core';
import { _SD, RowOf, s_map, TableOf, valuesOf } from '#game';

/** Where the character of a guided task stands. */
export class s_task_new_item extends RowOf({
    chapter: 0,
    order: 0,
    mapX: 0,
    mapY: 0,
    /** Its activity type says what the target is. */
    mapId: 0,
    img: '',
    hero_x: _SD(6, 0),
    hero_y: _SD(7, 0),
    face: _SD(8, 0),
    name: _SD(9, ''),
    action: _SD(10, ''),
    percent: _SD(11, 0),
}) {
    get heroX(): number {
        return this.hero_x || this.mapX;
    }
    get heroY(): number {
        return this.hero_y || this.mapY;
    }
    get dir(): number {
        return this.face || 1;
    }
    get scale(): number {
        return this.percent || 100;
    }
}

export class s_task_new extends TableOf(s_task_new_item) {
    static get Ins(): s_task_new {
        return Ins(s_task_new);
    }

    private readonly obj = this.rowBy('chapter', 'order');

    Query(chapter: number, order: number): s_task_new_item | undefined {
        const row = this.obj[chapter]?.[order];
        return this.fresh(row);
    }

    /** The targets of a chapter whose map has an activity type. */
    GetChapterInfo(chapter: number, activityType: number): s_task_new_item[] {
        return valuesOf(this.obj[chapter])
            .map(row => this.fresh(row))
            .filter(it => s_map.Ins.Query(it.mapId)?.activity_type === activityType);
    }
}
