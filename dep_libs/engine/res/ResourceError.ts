import type { HttpRequest } from './HttpRequest';

/** A file that could not be had. Anything else that a load throws is a fault in the file's content. */
export class ResourceError extends Error {
    static readonly LOAD_FAILED = 1001;

    /** @param status of the server's reply; 0 when the network gave none */
    constructor(
        readonly code: number,
        readonly url: string,
        readonly status = 0,
    ) {
        super(`${url} ${!status ? 'could not be loaded' : status < 300 ? 'holds nothing usable' : `was refused with status ${status}`}`);
        this.name = 'ResourceError';
    }

    static of(request: HttpRequest): ResourceError {
        return new ResourceError(ResourceError.LOAD_FAILED, request.url, request.status);
    }

    /** The server has no such file. Any other answer may be the line's: networks that want a login refuse or redirect everything. */
    get isAbsent(): boolean {
        return this.status === 404 || this.status === 410;
    }
}
