import type { SplitTemplateShareType } from '../entities/enumerations';
import type { ShareMeta } from './listItems';

/** A saved split, called a "group" in the UI. */
export type SplitTemplate = {
  split_template: {
    id: string;
    list_id: string;
    name: string;
    share_type: SplitTemplateShareType;
    shares: { share: SplitTemplateShare }[];
  };
};

export type SplitTemplateShare = { member_id: string; meta: ShareMeta };
