import { decode, encode } from './urlPayload';

test.each(['', '{"finishUrl":"https://a.example/?a=1&b=2"}', 'żółć 🧾 ﷽ ???>>>'])(
  '%p survives a round trip through a query parameter',
  (text) => {
    const query = `payload=${encodeURI(encode(text))}`;
    expect(decode(new URLSearchParams(query).get('payload') ?? '')).toBe(text);
  },
);
