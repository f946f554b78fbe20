const env: Partial<Record<string, string>> = import.meta.env;

/** What a build can set from outside, by `VITE_` variables; else the values of the development. */
export const settings = {
  appInfoAddress: env.VITE_APP_INFO_ADDRESS || 'https://apps.kitehangar.example',
  gameSearchAddress: env.VITE_GAME_SEARCH_ADDRESS || 'http://games.kitehangar.example:7081',
  signedConfigurationAddress:
    env.VITE_SIGNED_CONFIGURATION_ADDRESS || 'https://config.kitehangar.example/',
  configurationAddress: env.VITE_CONFIGURATION_ADDRESS || 'http://config.kitehangar.example:8088',
  contentAddress: env.VITE_CONTENT_ADDRESS || 'https://content.kitehangar.example',
  /** The category of the news that the app itself opens. */
  newsCategory: Number(env.VITE_NEWS_CATEGORY || 1),
  soundListAddress: env.VITE_SOUND_LIST_ADDRESS || 'https://content.kitehangar.example/v1/',
  partnerProfileAddress:
    env.VITE_PARTNER_PROFILE_ADDRESS || 'http://profiles.kitehangar.example:8080',

  documentHost: env.VITE_DOCUMENT_HOST || 'https://documents.kitehangar.example',
  manualHost: env.VITE_MANUAL_HOST || 'https://manuals.kitehangar.example',
  overseasManualHost: env.VITE_OVERSEAS_MANUAL_HOST || 'https://manuals-en.kitehangar.example',
  /** The partner's manuals lie apart by region. */
  padManualHost: env.VITE_PAD_MANUAL_HOST || 'https://pad-manuals-en.kitehangar.example',
  padManualHostChina: env.VITE_PAD_MANUAL_HOST_CHINA || 'https://pad-manuals.kitehangar.example',
  padManualHostAsia: env.VITE_PAD_MANUAL_HOST_ASIA || 'https://pad-manuals-asia.kitehangar.example',
  padManualHostEurope:
    env.VITE_PAD_MANUAL_HOST_EUROPE || 'https://pad-manuals-europe.kitehangar.example',
  questionnaireHost: env.VITE_QUESTIONNAIRE_HOST || 'https://questions.kitehangar.example',
  repairShopHost: env.VITE_REPAIR_SHOP_HOST || 'https://repair.kitehangar.example',
  /** For the text `ver_low`, which nothing shows yet. */
  partnerSupportHost: env.VITE_PARTNER_SUPPORT_HOST || 'https://partner.kitehangar.example',
  partnerSupportHostChina:
    env.VITE_PARTNER_SUPPORT_HOST_CHINA || 'https://partner-cn.kitehangar.example',

  supportEmail: env.VITE_SUPPORT_EMAIL || 'support@kitehangar.example',
  filingNotice: env.VITE_FILING_NOTICE || 'ICP 00000000',
  filingAddress: env.VITE_FILING_ADDRESS || 'https://filing.kitehangar.example',
  rightsStartYear: env.VITE_RIGHTS_START_YEAR || '2019',
  rightsText: env.VITE_RIGHTS_TEXT || 'Varnel Kite. All rights reserved.',

  /** Signs requests: 32 lower-case hexadecimal digits, shared with the services. Never logged. */
  applicationKey: env.VITE_APPLICATION_KEY || '3f9a1c5e7b2d4860a1c3e5f7092b4d6e',
  /** Opens the answers of the content service: five digits, shared with it. Never logged. */
  contentKeyPrefix: env.VITE_CONTENT_KEY_PREFIX || '40719',

  accountAppId: env.VITE_ACCOUNT_APP_ID || '2285726752',
  accountRedirectUri: env.VITE_ACCOUNT_REDIRECT_URI || 'http://localhost:8091/box/callback',
  /** Issued with the account service: 32 hexadecimal digits. Never logged. */
  accountAppSecret: env.VITE_ACCOUNT_APP_SECRET || '',

  /** What the network test page asks the services about. */
  samplePackage: env.VITE_SAMPLE_PACKAGE || 'com.example.game',
  appTestIdentifier: env.VITE_APP_TEST_IDENTIFIER || '8b1d6f0e-52c7-4f3a-9a40-6d2c1b7e9f01',
  gamepadTestIdentifier: env.VITE_GAMEPAD_TEST_IDENTIFIER || '8b1d6f0e-52c7-4f3a-9a40-6d2c1b7e9f02',
};
