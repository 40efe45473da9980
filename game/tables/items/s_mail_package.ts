import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

/** A bundle of items that mails give as one. */
export class s_mail_package_item extends RowOf({
    id: 0,
    name: '',
    /** Quality. */
    qua: 0,
    /** Name of the icon, see `QueryMailPkg` of the icons. */
    img: '',
}) {}

export class s_mail_package extends KeyTable(s_mail_package_item) {
    static get Ins(): s_mail_package {
        return Ins(s_mail_package);
    }
}
