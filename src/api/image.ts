import { appendFile } from '@/platform/pictures/formFile';
import type { ImageType } from './entities/enumerations';
import { NotFoundError } from './errors';
import type { Answer } from './fetchPipeline';
import { path } from './paths';
import { imageContainerShape } from './records/images';
import { ignored } from './shape';

const imageOrAvatar = (type: ImageType) => (type === 'users' ? 'avatar' : 'image');

/** Sets the file extension from the MIME type, because images are converted before upload. */
export function imageFilename(fileName: string, mimeType: string, field: string) {
  const extension = mimeType.replace(/image\//i, '');
  return (fileName || `${field}.${extension}`).replace(/\..*$/s, `.${extension}`);
}

type ImageClient = {
  patch: (route: string, body: FormData) => Promise<Answer>;
  delete: (route: string) => Promise<Answer>;
};

/** The image endpoints of one record. */
export class Image {
  constructor(
    private readonly api: ImageClient,
    readonly type: ImageType,
    readonly id: string,
  ) {}

  /**
   * Uploads an image and returns its URLs. If the response lacks them, it returns undefined, and the
   * caller reads the record again.
   */
  async patch(fileName: string, mimeType: string, location: string) {
    const field = imageOrAvatar(this.type);
    const form = new FormData();
    const name = imageFilename(fileName, mimeType, field);
    await appendFile(form, field, { location, name, type: mimeType });
    const container = (await this.api.patch(this.route, form)).read(imageContainerShape);
    return Object.values(container.image ?? {}).some(Boolean) ? container : undefined;
  }

  async delete() {
    try {
      // The body is read because a captive portal's page has status 200 too.
      (await this.api.delete(this.route)).read(ignored);
      return true;
    } catch (error) {
      // The image is gone already.
      if (error instanceof NotFoundError) return true;
      throw error;
    }
  }

  private get route() {
    return path`/${this.type}/${this.id}/${imageOrAvatar(this.type)}`;
  }
}
