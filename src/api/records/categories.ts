import type { SplitTemplateShareType } from '../entities/enumerations';
import type { ShareMeta } from './listItems';

export type CategoryContainer = {
  category: {
    id: number;
    main_id: number;
    main_description: string;
    sub_id: number;
    sub_description: string;
    /** The name of a glyph. */
    icon: string;
  };
};

/** All rates are against one base: from A to B it is the rate of B divided by the rate of A. */
export type ExchangeRateContainer = {
  exchange_rate: { rate: string; currency: string };
};

/** A saved way of dividing an amount; people know it as a group. */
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
