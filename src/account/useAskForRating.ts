import { useTranslation } from '@/localisation/useTranslation';
import { ErrorLogger } from '@/platform/services/crashReports';
import { askForReview, openStorePage } from '@/platform/services/review';
import { showPlatformAlert } from '@/platform/views/alert';
import { useAppDispatch } from '@/state/hooks';
import { updateAppSettings } from '@/state/slices/appSettings';
import { canAskForRatingThunk } from './rating';

/** Asks the user to rate the app in the store. Errors are reported but not shown. */
export function useAskForRating() {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();

  const openRateInStore = () => openStorePage().catch(ErrorLogger.captureException);

  async function openAskForRating() {
    try {
      if (await askForReview()) return;
    } catch (error) {
      ErrorLogger.captureException(error);
      return;
    }
    showPlatformAlert({
      title: t('signed_in.ask_for_rating.title'),
      message: t('signed_in.ask_for_rating.message'),
      buttons: [
        { text: t('signed_in.ask_for_rating.other'), style: 'default' },
        {
          text: t('signed_in.ask_for_rating.cancel'),
          style: 'cancel',
          onPress: () => dispatch(updateAppSettings({ stopAskForRating: true })),
        },
        {
          text: t('signed_in.ask_for_rating.ok'),
          style: 'default',
          onPress: openRateInStore,
        },
      ],
    });
  }

  return {
    openRateInStore,
    /** Asks only regular users, and not too often. */
    askForRating: async () => {
      if (dispatch(canAskForRatingThunk())) await openAskForRating();
    },
  };
}
