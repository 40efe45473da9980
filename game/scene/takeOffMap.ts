import { CacheDelete } from '#core';

export function takeOffMap(object: { Release(): void } | null | undefined): void {
    object?.Release();
    CacheDelete(object);
}
