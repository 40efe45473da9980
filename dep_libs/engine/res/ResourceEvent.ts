import { Event } from '../events/Event';
import type { ResourceItem } from './ResourceItem';

/** Events of the resource manager. */
export class ResourceEvent extends Event {
    static readonly CONFIG_COMPLETE = 'configComplete';
    static readonly CONFIG_LOAD_ERROR = 'configLoadError';
    static readonly GROUP_PROGRESS = 'groupProgress';
    static readonly GROUP_COMPLETE = 'groupComplete';
    static readonly GROUP_LOAD_ERROR = 'groupLoadError';
    static readonly ITEM_LOAD_ERROR = 'itemLoadError';
    /** A resource, or a configuration, failed and will be tried again. */
    static readonly ITEM_RETRY = 'itemRetry';

    groupName = '';
    itemsLoaded = 0;
    itemsTotal = 0;
    /** The resource that failed; none for a configuration. */
    item: ResourceItem | null = null;

    constructor(type: string, values: Partial<Pick<ResourceEvent, 'groupName' | 'itemsLoaded' | 'itemsTotal' | 'item'>> = {}) {
        super(type);
        Object.assign(this, values);
    }
}
