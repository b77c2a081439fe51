import { render, screen } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Text } from 'react-native';
import { ownSiteUrl, wpUrl } from '@/api/configuration';
import { MarkedText } from './MarkedText';

const Marked = ({ children }: PropsWithChildren) => <Text testID="marked">{children}</Text>;
const Paragraph = ({ children }: PropsWithChildren) => <Text testID="paragraph">{children}</Text>;
const Link = ({ url, children }: PropsWithChildren<{ url: string }>) => (
  <Text accessibilityHint={url}>{children}</Text>
);
const WebLink = ({ href, children }: PropsWithChildren<{ href: string }>) => (
  <Link url={href}>{children}</Link>
);
const Picture = ({ id, caption }: { id: string; caption?: string }) => (
  <Text testID={id}>{caption}</Text>
);

test.each(['a<b', 'Bo <i>', '</coloredAmount>', '{{amount}}', 'Tom &amp; Co'])(
  'the name %s is not parsed as markup',
  (memberName) => {
    render(
      <Text testID="text">
        <MarkedText
          textKey="signed_in.settle_suggestion.pay_member_amount"
          values={{ memberName, amount: '€5' }}
          tags={{ coloredAmount: Marked }}
        />
      </Text>,
    );
    expect(screen.getByTestId('text')).toHaveTextContent(`Pay ${memberName} €5`);
    expect(screen.getByTestId('marked')).toHaveTextContent('€5', { exact: true });
  },
);

test('the text beside a tag has an element of its own, which browsers need to translate pages', () => {
  render(
    <Text>
      <MarkedText
        textKey="signed_in.settle_suggestion.pay_member_amount"
        values={{ memberName: 'Ben', amount: '€5' }}
        tags={{ coloredAmount: Marked }}
      />
    </Text>,
  );
  expect(screen.getByText('Pay Ben')).toBeVisible();
});

test("links lead to this build's own sites", () => {
  render(
    <Text>
      <MarkedText textKey="signed_in.account.close_account_note" tags={[Link]} />
      <MarkedText textKey="signed_in.list.import.description" tags={{ a: WebLink }} />
    </Text>,
  );
  const addressOf = (words: string) => screen.getByText(words).props.accessibilityHint;
  expect(addressOf('Read more...')).toBe(`${wpUrl}/splitwise-switch-service/`);
  expect(addressOf('close your account here.')).toBe(`${ownSiteUrl}/account/delete?lang=en`);
});

test('supports nested and self-closing tags, and keeps line breaks', () => {
  render(
    <MarkedText
      textKey="signed_in.infobox.member_balance_pay.screen.text"
      tags={{ p: Paragraph, b: Marked, picture: Picture }}
    />,
  );
  expect(screen.getByTestId('paragraph')).toHaveTextContent(/tab\.\n\nZelvanto suggests/, {
    normalizer: (text) => text,
  });
  expect(screen.getAllByTestId('marked')).toHaveLength(5);
  expect(screen.getByTestId('member_balance_pay')).toHaveTextContent(/^When your balance/);
});
