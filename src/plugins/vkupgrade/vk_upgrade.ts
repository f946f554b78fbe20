import { http } from '../http/http';

/** Fetches packages and documents for the phone. */
export const VkUpgrade = {
  download: http.download,
};
