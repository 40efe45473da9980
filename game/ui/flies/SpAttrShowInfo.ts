/** What a special attribute has gained. */
export class SpAttrShowInfo {
    attType = 0;
    changeVal = 0;
    curVal = 0;
}
