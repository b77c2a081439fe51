import { or, readableOf, record, recordOrEmpty, type Shape, Unreadable, when } from '../shape';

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

const MAX_PAGES = 10_000;

const between = (min: number, max: number) =>
  when<number>((value) => Number.isInteger(value) && Number(value) >= min && Number(value) <= max);

/** All records of a collection in one answer. */
export const collectionOf = <Container>(shape: Shape<Container>) =>
  record({ data: readableOf(shape) });

/** The answer to a request for `page`. The app allocates and fetches by its figures. */
export const pageOf =
  <Container>(shape: Shape<Container>, page: number): Shape<PagedAnswer<Container>> =>
  (value) => {
    const answer = collectionOf(shape)(value);
    if (answer instanceof Unreadable) return answer;

    const asked = Math.max(page, 1);
    const { length } = answer.data;
    return record({
      data: () => answer.data,
      pagination: recordOrEmpty({
        current_page: or(between(1, asked), asked),
        // Without a usable total, pages are fetched until one is empty.
        total_pages: or(between(0, MAX_PAGES), length > 0 ? asked + 1 : asked),
        total_entries: or(between(0, Number.MAX_SAFE_INTEGER), length),
      }),
    })(answer);
  };
