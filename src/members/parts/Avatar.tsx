import type { ComponentProps } from 'react';
import type { Avatar as AvatarRecord } from '@/api/records/images';
import { ProfileImage } from '@/ui/pictures/ProfileImage';

type AvatarProps = ComponentProps<typeof ProfileImage> & { avatar?: AvatarRecord };

/** The `ProfileImage` of an avatar record, with its photos. Without one it is anonymous. */
export const Avatar = ({ avatar, ...props }: AvatarProps) => (
  <ProfileImage
    image={{ uri: avatar?.image?.small }}
    largeImage={{ uri: avatar?.image?.large }}
    initials={avatar?.initials}
    userId={avatar?.user_id ?? undefined}
    {...props}
  />
);
