import { useAppSelector } from '@/state/hooks';
import { selectCategoryById } from '@/state/slices/categories';
import { FontAwesomeCategory, type GlyphLook } from './FontAwesomeCategory';

/** The glyph of the category with this id, or nothing while the store lacks it. */
export function TransactionCategory({ id, ...look }: GlyphLook & { id: number }) {
  const category = useAppSelector((state) => selectCategoryById(state, id)?.category);
  if (!category) return null;
  return <FontAwesomeCategory icon={category.icon} main_id={category.main_id} {...look} />;
}
