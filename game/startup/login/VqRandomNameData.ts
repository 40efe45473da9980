import { resources } from '#engine';
import { Ins } from '#core';

interface Names {
    first: string[];
    male: string[];
    female: string[];
}

export const RANDOM_NAMES = 'random_name_json';

const pick = (words: readonly string[]) => words[Math.floor(Math.random() * words.length)] ?? '';

/** Names for players who have none in mind. */
export class VqRandomNameData {
    static get Ins(): VqRandomNameData {
        return Ins(VqRandomNameData);
    }

    private names: Names | null = null;

    Init_Data(): boolean {
        this.names = resources.get(RANDOM_NAMES) ?? null;
        return !!this.names;
    }

    /** @param sex 1 male, 2 female */
    GetRandomName(sex = 1): string {
        return this.names ? pick(this.names.first) + pick(sex === 2 ? this.names.female : this.names.male) : '';
    }

    Clear(): void {
        this.names = null;
    }
}
