import { count, integer, label, record, type TypeOf } from '../shape';

export type CategoryContainer = TypeOf<typeof categoryContainerShape>;
export const categoryContainerShape = record({
  category: record({
    id: integer,
    main_id: integer,
    main_description: label,
    sub_id: count,
    sub_description: label,
    /** The name of an icon glyph. */
    icon: label,
  }),
});

export type Category = CategoryContainer['category'];
