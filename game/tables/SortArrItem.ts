import type { Row } from '#game';

/** The rows of one key, sorted when somebody first wants them sorted. */
export class SortArrItem {
    infos: Row[] = [];
    isSorted = false;

    reset(): void {
        this.infos.length = 0;
        this.isSorted = false;
    }
}
