import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ImportFormat } from '@/api/entities/enumerations';
import { MAX_LIST_NAME_LENGTH } from '@/api/limits';
import type { PlainKey } from '@/localisation/keys';
import { MarkedText } from '@/localisation/MarkedText';
import { useTranslation } from '@/localisation/useTranslation';
import { ErrorMessage } from '@/money/forms/ErrorMessage';
import { openOutsideUrl } from '@/shell/routing/openOutsideUrl';
import type { CreateListProps } from '@/shell/routing/screenParams';
import { Text } from '@/ui/Text';
import { TextLink } from '@/ui/TextLink';
import { DocumentPicker } from './DocumentPicker';
import { CSV_MAX_RECORD_SIZE, CsvError, DuplicatedNamesCsvError, parse } from './parse';

/** Explains the import, and checks the chosen file before anything is sent. */
export function ImportView({ navigation }: Pick<CreateListProps<'Start'>, 'navigation'>) {
  const { t } = useTranslation();
  const [problem, setProblem] = useState<PlainKey>();

  function openFile(fileName: string, data: string) {
    setProblem(undefined);
    try {
      const { members, currency } = parse(data);
      navigation.navigate('ImportForm', {
        format: ImportFormat.Splitwise,
        data,
        listName: listNameOf(fileName),
        listCurrency: currency,
        members,
      });
    } catch (error) {
      setProblem(problemOf(error));
    }
  }

  return (
    <View style={styles.view}>
      <Text weight="bold" size={22} role="heading">
        {t('signed_in.list.import.switch_service')}
      </Text>
      <Text lineHeight={22}>
        <MarkedText textKey="signed_in.list.import.description" tags={{ a: Link }} />
      </Text>
      <View style={styles.picker}>
        <DocumentPicker onPress={openFile} />
        {problem && <ErrorMessage>{t(problem)}</ErrorMessage>}
      </View>
    </View>
  );
}

const listNameOf = (fileName: string) =>
  [...fileName.replace('.csv', '')].slice(0, MAX_LIST_NAME_LENGTH).join('');

function problemOf(error: unknown): PlainKey {
  if (error instanceof DuplicatedNamesCsvError) {
    return 'signed_in.list.import.file_duplicated_names';
  }
  const isTooLong = error instanceof CsvError && error.code === CSV_MAX_RECORD_SIZE;
  return `signed_in.list.import.${isTooLong ? 'file_max_records' : 'file_not_valid'}`;
}

const Link = ({ href, children }: { href: string; children: ReactNode }) => (
  <TextLink lineHeight={22} onPress={() => openOutsideUrl(href)}>
    {children}
  </TextLink>
);

const styles = StyleSheet.create({
  view: { gap: 16 },
  picker: { gap: 8, marginTop: 8 },
});
