import type { SplitTemplateShareType } from '../entities/enumerations';
import { allOf, enumeration, id, label, record, type TypeOf } from '../shape';
import { shareMetaShape } from './listItems';

export type SplitTemplateShare = TypeOf<typeof splitTemplateShareShape>;
const splitTemplateShareShape = record({ member_id: id, meta: shareMetaShape });

/** A saved split, called a "group" in the UI. */
export type SplitTemplate = TypeOf<typeof splitTemplateShape>;
export const splitTemplateShape = record({
  split_template: record({
    id,
    list_id: id,
    name: label,
    share_type: enumeration<SplitTemplateShareType>(),
    shares: allOf(record({ share: splitTemplateShareShape })),
  }),
});
