import { md5 as digest } from '@noble/hashes/legacy.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

/** MD5 digest of a text as 32 small hexadecimal digits: the form that the services sign and store with. */
export function md5(text: string): string {
    return bytesToHex(digest(utf8ToBytes(text)));
}
