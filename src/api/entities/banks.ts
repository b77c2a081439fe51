/** The server's id of each bank that the app knows; `GENERIC` stands for all others. */
export const BankId = {
  GENERIC: 'ffffffff-ffff-ffff-ffff-ffffffffffff',
  ABN: '4caa74ab-cd03-4ad0-a513-f38793a0493a',
  ASN: 'd0a8f0e0-042e-4654-9ef1-4cda704b5508',
  BUNQ: 'd6650c7f-c8d1-454a-8aef-b84406fad1a2',
  ING: 'fcee435b-1e38-47b9-8b28-3de5bb86a636',
  KNAB: '53745c7c-d137-4420-a01b-3076646b80fb',
  RABO: 'd1a2c2ac-aadc-47f0-a3d2-d19c2637b74d',
  REGIO: '36ad7831-a945-4e25-8f66-ff8597c3055a',
  SNS: '288a5576-2543-45fa-9f11-a450d072c50c',
  TRIO: 'c4aa7175-174f-495d-b70c-8e2145f0bf7e',
  LANS: '2509953b-4e51-4d8f-8e48-da871b9f6d25',
  REVOLUT: '9f317c50-538c-4137-ae99-86e9f587338a',
  N26: 'ca80e91b-47f5-4e58-8f2e-40af958c7997',
  YOURSAFE: 'dcd30896-8b5a-49de-877d-f68d3aa5ae20',
  BANCONTACT_ING: 'a77d968a-5782-46ed-8bac-8414153c75fa',
  BANCONTACT_AXA_BANK: 'b5ed9bdb-0afa-441f-b636-d9ddb66f6a12',
  BANCONTACT_ARGENTA: 'a8f58bde-0dea-4ecd-a543-237a9202f148',
  BANCONTACT_BNP_PARIBAS_FORTIS: 'b97f25cd-301a-4398-ba22-7272d40475cb',
  BANCONTACT_BANQUE_VAN_BREDA: '2ae035e1-f522-42a0-8e91-6bd19ea6faea',
  BANCONTACT_BELFIUS: '2a6addab-6c18-456d-88c1-3cddf8e40ccf',
  BANCONTACT_BEOBANK: '1a30c96d-62ed-45b3-b92a-f91f337e2545',
  BANCONTACT_BPOST_BANK: '8263a6a4-7b58-4ba3-aa46-58fa4a8e98a5',
  BANCONTACT_CBC: 'c1227b61-077e-47b6-b5b8-ddac2e05b835',
  BANCONTACT_CPH: 'd15b3e62-f03e-45d7-81ce-0f1fbb246a7c',
  BANCONTACT_CRELAN: '4b6e05b9-1b42-4115-8a64-fcb43d2b67fb',
  BANCONTACT_KBC_BANK: 'c19ee3e2-76a7-4ddd-a5c2-c23da552f4bb',
  BANCONTACT_KEYTRADE_BANK: '361e1c87-eaca-427f-a9a4-9bb0af04dcae',
  BANCONTACT_DEUTSCHE_BANK: 'ec08bdda-96e8-46e2-89df-624aa5201148',
  BANCONTACT_NAGELMACKERS: 'ca779b45-a1a2-4ad4-ac8f-9878ce5c60a2',
  BANCONTACT_VDK_BANK: '4615e17f-a2ae-42a6-bf62-f56a96e84178',
} as const;
export type BankId = (typeof BankId)[keyof typeof BankId];

export const BankName = {
  GENERIC: 'Bank',
  ABN: 'ABN AMRO',
  ASN: 'ASN Bank',
  BUNQ: 'bunq',
  ING: 'ING',
  KNAB: 'Knab',
  RABO: 'Rabobank',
  REGIO: 'Regio Bank',
  SNS: 'SNS',
  TRIO: 'Triodos Bank',
  LANS: 'Van Lanschot',
  REVOLUT: 'Revolut',
  N26: 'N26',
  YOURSAFE: 'Yoursafe',
  BANCONTACT_ING: 'ING België',
  BANCONTACT_AXA_BANK: 'AXA Bank',
  BANCONTACT_ARGENTA: 'Argenta',
  BANCONTACT_BNP_PARIBAS_FORTIS: 'BNP Paribas Fortis',
  BANCONTACT_BANQUE_VAN_BREDA: 'Banque Van Breda',
  BANCONTACT_BELFIUS: 'Belfius',
  BANCONTACT_BEOBANK: 'Beobank',
  BANCONTACT_BPOST_BANK: 'bpost bank',
  BANCONTACT_CBC: 'CBC',
  BANCONTACT_CPH: 'CPH',
  BANCONTACT_CRELAN: 'Crelan',
  BANCONTACT_KBC_BANK: 'KBC Bank',
  BANCONTACT_KEYTRADE_BANK: 'Keytrade Bank',
  BANCONTACT_DEUTSCHE_BANK: 'Deutsche Bank',
  BANCONTACT_NAGELMACKERS: 'Nagelmackers',
  BANCONTACT_VDK_BANK: 'vdk bank',
} as const satisfies Record<keyof typeof BankId, string>;
export type BankName = (typeof BankName)[keyof typeof BankName];

/** The bank payment scheme: iDEAL in the Netherlands, Bancontact in Belgium. */
export const BankType = { IDEAL: 'ideal', BANCONTACT: 'bancontact' } as const;
export type BankType = (typeof BankType)[keyof typeof BankType];

/** The types of PayPal funding source. */
export const PaypalInstrument = {
  PAYMENT_CARD: 'PAYMENT_CARD',
  HOLDING: 'HOLDING',
  CREDIT: 'CREDIT',
  BANK_ACCOUNT: 'BANK_ACCOUNT',
  BANK: 'BANK',
} as const;
export type PaypalInstrument = (typeof PaypalInstrument)[keyof typeof PaypalInstrument];

/** The network of a payment card at PayPal. */
export const PaypalSourceNetwork = {
  VISA: 'VISA',
  AMEX: 'AMEX',
  DISCOVER: 'DISCOVER',
  MASTER_CARD: 'MASTER_CARD',
  VISA_ELECTRON: 'VISA_ELECTRON',
  CHINA_UNION_PAY: 'CHINA_UNION_PAY',
  JBC: 'JBC',
  SOLO: 'SOLO',
  STAR: 'STAR',
  DELTA: 'DELTA',
  SWITCH: 'SWITCH',
  MAESTRO: 'MAESTRO',
  COFIDIS: 'COFIDIS',
  CETELEM: 'CETELEM',
  CONFINOGA: 'CONFINOGA',
  CB_NATIONALE: 'CB_NATIONALE',
} as const;
export type PaypalSourceNetwork = (typeof PaypalSourceNetwork)[keyof typeof PaypalSourceNetwork];
