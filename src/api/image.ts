import { appendFile } from '@/platform/pictures/formFile';
import type { Api } from './client';
import type { ImageType } from './entities/enumerations';
import { path } from './paths';

export const imageOrAvatar = (type: ImageType) => (type === 'users' ? 'avatar' : 'image');

/** Sets the file extension from the MIME type, because images are converted before upload. */
export function imageFilename(fileName: string, mimeType: string, field: string) {
  const extension = mimeType.replace(/image\//i, '');
  return (fileName || `${field}.${extension}`).replace(/\..*$/s, `.${extension}`);
}

/** The image endpoints of one record. */
export class Image {
  constructor(
    private readonly api: Api,
    readonly type: ImageType,
    readonly id: string,
  ) {}

  /** Uploads an image and returns the parsed response. */
  async patch<Answer>(fileName: string, mimeType: string, location: string): Promise<Answer> {
    const field = imageOrAvatar(this.type);
    const form = new FormData();
    const name = imageFilename(fileName, mimeType, field);
    await appendFile(form, field, { location, name, type: mimeType });
    return (await this.api.patch(this.route, form)).json();
  }

  async delete() {
    return (await this.api.delete(this.route)).ok;
  }

  private get route() {
    return path`/${this.type}/${this.id}/${imageOrAvatar(this.type)}`;
  }
}
