export type CategoryContainer = {
  category: {
    id: number;
    main_id: number;
    main_description: string;
    sub_id: number;
    sub_description: string;
    /** The name of an icon glyph. */
    icon: string;
  };
};

export type Category = CategoryContainer['category'];
