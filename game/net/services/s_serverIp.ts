/** A game server. */
export class s_serverIp {
    id = 0;
    region = '';
    name = '';
    /** Host and port of the plain and of the secure socket. */
    ip = '';
    wssip = '';
    /** 1: closed for maintenance. */
    s = 0;
    /** Why the server cannot be entered. */
    CanNotInTip = '';
    new: number | boolean = 0;
    /** 1 ordinary, 2 new, 3 special. */
    showicon = 1;
    pkgroup = 0;
    pkgroup2 = 0;
    _s_desc = '';

    get region_D(): string {
        return String(this.region).replaceAll('-', '.');
    }
    get region_P(): string {
        return String(this.region).replace(/[-.]/g, '');
    }
    get regionOrder(): number {
        return Number(String(this.region).replace(/\D/g, ''));
    }
    get s_desc(): string {
        return this._s_desc || this.CanNotInTip;
    }
}
