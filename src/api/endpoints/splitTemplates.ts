import type { SplitTemplateShareType } from '../entities/enumerations';
import { path } from '../paths';
import { collectionOf } from '../records/paged';
import type { SplitTemplateShare } from '../records/splitTemplates';
import { splitTemplateShape } from '../records/splitTemplates';
import {
  handleDelete,
  handledByCaller,
  handleGet,
  handlePost,
  handlePut,
  lookUp,
} from './requests';

export const getSplitTemplatesApi = (listId: string) =>
  handleGet(collectionOf(splitTemplateShape), path`/lists/${listId}/split_templates`, lookUp);

export const createSplitTemplateApi = (
  listId: string,
  name: string,
  share_type: SplitTemplateShareType,
  shares_attributes: SplitTemplateShare[],
) =>
  handlePost(
    splitTemplateShape,
    path`/lists/${listId}/split_templates`,
    { split_template: { name, share_type, shares_attributes } },
    handledByCaller,
  );

export const updateSplitTemplatesApi = (
  groupId: string,
  name: string,
  share_type: SplitTemplateShareType,
  shares_attributes: SplitTemplateShare[],
) =>
  handlePut(
    splitTemplateShape,
    path`/split_templates/${groupId}`,
    { split_template: { name, share_type, shares_attributes } },
    handledByCaller,
  );

export const deleteSplitTemplateApi = (groupId: string) =>
  handleDelete(splitTemplateShape, path`/split_templates/${groupId}`);
