import type { CallOptions } from '../client';
import {
  type ImageType,
  type ListItemSortType,
  ListItemState,
  type SortingFieldSort,
} from '../entities/enumerations';
import { path } from '../paths';
import type {
  ExpenseRequestBody,
  ExpenseUpdateBody,
  IncomeRequestBody,
  IncomeUpdateBody,
  ListPaymentRequestBody,
  ListPaymentUpdateBody,
} from '../records/listItemBodies';
import {
  expenseContainerShape,
  incomeContainerShape,
  type ListItem,
  listItemContainerShape,
  listPaymentContainerShape,
} from '../records/listItems';
import { pageOf } from '../records/paged';
import { appendQueryParams, filterArg, pageArgs, sortArg } from './query';
import {
  changesNothing,
  handleDelete,
  handledByCaller,
  handleGet,
  handleImage,
  handlePatch,
  handlePost,
  handlePut,
  lookUp,
} from './requests';

export const getListItemsApi = (
  listId: string,
  page: number,
  perPage: number,
  sorters: ListItemSortType[],
  order: SortingFieldSort,
  settled: boolean,
  cacheKey: string,
) =>
  handleGet(
    pageOf(listItemContainerShape, page),
    appendQueryParams(path`/lists/${listId}/list_items`, [
      pageArgs(page, perPage),
      sortArg(sorters, order),
      filterArg('settled', settled),
    ]),
    { ...handledByCaller, cacheKey },
  );

export const getSettledListItemsApi = (
  settleId: string,
  page: number,
  sorters: ListItemSortType[],
  order: SortingFieldSort,
  cacheKey: string,
) =>
  handleGet(
    pageOf(listItemContainerShape, page),
    appendQueryParams(path`/settles/${settleId}/list_items`, [
      pageArgs(page, 30),
      sortArg(sorters, order),
    ]),
    { ...handledByCaller, cacheKey },
  );

// These count as changes only once they have succeeded (`changePictureThunk`). Each fetch of a list sends its
// queued pictures, so failures that counted would make it start over again and again.

const patchImage =
  (type: ImageType) =>
  (id: string, filename: string, mime: string, path: string, options?: CallOptions) =>
    handleImage(type, id, { ...options, ...changesNothing }).patch(filename, mime, path);

export const deleteListItemImageApi = (type: ImageType, id: string) =>
  handleImage(type, id, changesNothing).delete();

const isDeleted = ({ status }: Pick<ListItem, 'status'>) => status === ListItemState.Deleted;

// Expenses

export const getExpenseApi = (expenseId: string, options?: CallOptions) =>
  handleGet(expenseContainerShape, path`/expenses/${expenseId}`, { ...lookUp, ...options });

export const createListExpenseApi = (listId: string, body: ExpenseRequestBody) =>
  handlePost(expenseContainerShape, path`/lists/${listId}/expenses`, body, handledByCaller);

export const updateListExpenseApi = (expenseId: string, body: ExpenseUpdateBody) =>
  handlePut(expenseContainerShape, path`/expenses/${expenseId}`, body, handledByCaller);

export const deleteExpenseListItemContainerApi = (expenseId: string) =>
  handleDelete(expenseContainerShape, path`/expenses/${expenseId}`, ({ expense }) =>
    isDeleted(expense),
  );

export const patchListExpenseImageApi = patchImage('expenses');

// Incomes

export const getIncomeApi = (incomeId: string, options?: CallOptions) =>
  handleGet(incomeContainerShape, path`/incomes/${incomeId}`, { ...lookUp, ...options });

export const createListIncomeApi = (listId: string, body: IncomeRequestBody) =>
  handlePost(incomeContainerShape, path`/lists/${listId}/incomes`, body, handledByCaller);

export const updateListIncomeApi = (incomeId: string, body: IncomeUpdateBody) =>
  handlePut(incomeContainerShape, path`/incomes/${incomeId}`, body, handledByCaller);

export const deleteIncomeListItemContainerApi = (incomeId: string) =>
  handleDelete(incomeContainerShape, path`/incomes/${incomeId}`, ({ income }) => isDeleted(income));

export const patchListIncomeImageApi = patchImage('incomes');

// Money transfers

export const getListPaymentListItemContainerApi = (listPaymentId: string, options?: CallOptions) =>
  handleGet(listPaymentContainerShape, path`/list_payments/${listPaymentId}`, {
    ...handledByCaller,
    ...options,
  });

export const createListPaymentListItemContainerApi = (
  listId: string,
  body: ListPaymentRequestBody,
) =>
  handlePost(
    listPaymentContainerShape,
    path`/lists/${listId}/list_payments`,
    body,
    handledByCaller,
  );

export const updateListPaymentListItemContainerApi = (
  listPaymentId: string,
  body: ListPaymentUpdateBody,
) =>
  handlePatch(
    listPaymentContainerShape,
    path`/list_payments/${listPaymentId}`,
    body,
    handledByCaller,
  );

export const deleteListPaymentListItemContainerApi = (listPaymentId: string) =>
  handleDelete(
    listPaymentContainerShape,
    path`/list_payments/${listPaymentId}`,
    ({ list_payment }) => isDeleted(list_payment),
  );

export const patchListListPaymentImageApi = patchImage('list_payments');
