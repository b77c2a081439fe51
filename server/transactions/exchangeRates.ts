import { Hono } from 'hono';
import { exchangeFractional } from '@/api/exchangeFractional';
import type { Amount } from '@/api/records/amount';
import { CURRENCIES } from '@/money/currencies/table';

/** Units of each currency per euro. Approximate, but good enough for trying the app. */
// biome-ignore format: a table reads better this way.
export const RATES: Record<string, number> = {
  EUR: 1, GBP: 0.86, USD: 1.09, AUD: 1.66, CAD: 1.49, JPY: 163, XFC: 0.35, AED: 4, AFN: 77,
  ALL: 99.5, AMD: 424, AOA: 995, ARS: 1080, AWG: 1.95, AZN: 1.85, BAM: 1.95583, BBD: 2.18, BDT: 130,
  BGN: 1.95583, BHD: 0.41, BIF: 3180, BMD: 1.09, BND: 1.46, BOB: 7.53, BRL: 6.1, BSD: 1.09, BTN: 92,
  BWP: 14.8, BYN: 3.56, BZD: 2.19, CDF: 3090, CHF: 0.95, CLP: 1020, CNY: 7.86, COP: 4500, CRC: 562,
  CUC: 1.09, CUP: 26.2, CVE: 110.265, CZK: 25.1, DJF: 194, DKK: 7.46, DOP: 66, DZD: 146, EGP: 54,
  ERN: 16.4, ETB: 131, FJD: 2.46, FKP: 0.86, GEL: 2.98, GHS: 16.9, GIP: 0.86, GMD: 76, GNF: 9400,
  GTQ: 8.43, GYD: 228, HKD: 8.48, HNL: 27.2, HRK: 7.5345, HTG: 143, HUF: 398, IDR: 17200, ILS: 4.05,
  INR: 92, IQD: 1428, IRR: 45900, ISK: 149, JMD: 172, JOD: 0.773, KES: 141, KGS: 93, KHR: 4430,
  KMF: 491.968, KPW: 981, KRW: 1500, KWD: 0.334, KYD: 0.908, KZT: 530, LAK: 23900, LBP: 97700,
  LKR: 320, LRD: 211, LSL: 19.3, LYD: 5.25, MAD: 10.7, MDL: 19.4, MGA: 5010, MKD: 61.6, MMK: 2290,
  MNT: 3710, MOP: 8.73, MRU: 43.3, MUR: 50.2, MVR: 16.8, MWK: 1890, MXN: 21.5, MYR: 4.72, MZN: 69.7,
  NAD: 19.3, NGN: 1780, NIO: 40.1, NOK: 11.8, NPR: 147, NZD: 1.79, OMR: 0.42, PAB: 1.09, PEN: 4.1,
  PGK: 4.28, PHP: 62.8, PKR: 303, PLN: 4.31, PYG: 8550, QAR: 3.97, RON: 4.97, RSD: 117, RUB: 105,
  RWF: 1470, SAR: 4.09, SBD: 9.06, SCR: 14.8, SDG: 656, SEK: 11.4, SGD: 1.43, SHP: 0.86, SKK: 30.126,
  SLL: 24700, SOS: 623, SRD: 35.5, SSP: 1700, STD: 24500, SVC: 9.54, SYP: 14200, SZL: 19.3, THB: 36.4,
  TJS: 11.6, TMT: 3.82, TND: 3.37, TOP: 2.55, TRY: 37.4, TTD: 7.4, TWD: 35, TZS: 2970, UAH: 45,
  UGX: 4000, UYU: 45.4, UZS: 13950, VES: 42, VND: 27400, VUV: 129, WST: 2.98, XAF: 655.957,
  XCD: 2.95, XCG: 1.95, XOF: 655.957, XPF: 119.332, YER: 273, ZAR: 19.2, ZMW: 29,
};

export const subunits = (currency: string) => ({
  subunit_to_unit: CURRENCIES[currency]?.subunit_to_unit ?? 100,
});

export function exchange(source_amount: Amount, currency: string) {
  const rate = (RATES[currency] ?? 1) / (RATES[source_amount.currency] ?? 1);
  const units = [subunits(source_amount.currency), subunits(currency)] as const;
  const fractional = exchangeFractional(source_amount.fractional, ...units, rate);
  return { source_amount, amount: { fractional, currency }, exchange_rate: String(rate) };
}

export const exchangeRateRoutes = () =>
  new Hono().get('/exchange_rates', (c) =>
    c.json({
      data: Object.entries(RATES).map(([currency, rate]) => ({
        exchange_rate: { currency, rate: String(rate) },
      })),
    }),
  );
