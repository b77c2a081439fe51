import type {
  ListItem,
  ListSearchExpenseListItemContainer,
  ListSearchIncomeListItemContainer,
  ListSearchListItemContainer,
  ListSearchListPaymentListItemContainer,
} from '@/api/records/listItems';
import {
  isExpenseListItemContainer,
  isIncomeListItemContainer,
  isListItemWithSettle,
  isListPaymentListItemContainer,
} from './listItemRecords';

// Search results are items without `permissions`, so the same type guards apply.

export const isListSearchExpenseListItemContainer: (
  value: unknown,
) => value is ListSearchExpenseListItemContainer = isExpenseListItemContainer;
export const isListSearchIncomeListItemContainer: (
  value: unknown,
) => value is ListSearchIncomeListItemContainer = isIncomeListItemContainer;
export const isListSearchListPaymentListItemContainer: (
  value: unknown,
) => value is ListSearchListPaymentListItemContainer = isListPaymentListItemContainer;

export function getListSearchListItem(result: ListSearchListItemContainer): ListItem;
export function getListSearchListItem(value: unknown): ListItem | undefined;
export function getListSearchListItem(value: unknown) {
  if (isListSearchExpenseListItemContainer(value)) return value.expense;
  if (isListSearchIncomeListItemContainer(value)) return value.income;
  if (isListSearchListPaymentListItemContainer(value)) return value.list_payment;
  return undefined;
}

/** Unused. The screens use `isListItemWithSettle`. */
export const isListSearchListItemWithSettle = isListItemWithSettle;
