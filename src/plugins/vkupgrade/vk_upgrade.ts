import { http } from '../http/http';

export const VkUpgrade = {
  download: http.download,
};
