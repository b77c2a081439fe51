import { decode, encode } from './urlPayload';

test.each(['', '{"finishUrl":"https://a.example/?a=1&b=2"}', 'żółć 🧾 ﷽ ???>>>'])(
  '%p comes back from a query parameter as it was',
  (text) => {
    const query = `payload=${encodeURI(encode(text))}`;
    expect(decode(new URLSearchParams(query).get('payload') ?? '')).toBe(text);
  },
);
