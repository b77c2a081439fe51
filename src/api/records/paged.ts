export type Pagination = {
  /** Pages count from 1. */
  current_page: number;
  total_pages: number;
  total_entries: number;
};

export type PagedAnswer<Container> = {
  data: Container[];
  pagination: Pagination;
};
