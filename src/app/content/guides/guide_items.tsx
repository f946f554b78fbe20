import { ImageUtil } from '../../kit/image_util';
import { type MessageKey, S } from '../../text/s';

interface TextViewItemBean {
  heading?: MessageKey;
  text?: MessageKey;
  size?: number;
  color?: string;
}
interface ImageViewItemBean {
  image: string;
  /** Width and height; without it the picture has its own size. */
  size?: [width: number, height: number];
  /** The overseas build shows a picture of its own. */
  hasFlavor?: boolean;
}
/** A heading, a text or a picture. */
export type BaseViewItemBean = TextViewItemBean | ImageViewItemBean;

export const GuideItems = ({ items }: { items: BaseViewItemBean[] }) => (
  <>
    {items.map((item) => {
      if ('image' in item) {
        const { image, size: [width, height] = [], hasFlavor } = item;
        const name = hasFlavor ? ImageUtil.getFlavorImgName(image) : image;
        return <img key={image} src={ImageUtil.loadPng(name)} alt="" style={{ width, height }} />;
      }
      const { heading, text, size: fontSize, color } = item;
      return heading ? (
        <h2 key={heading} style={{ fontSize, color }}>
          {S[heading]}
        </h2>
      ) : (
        text && (
          <p key={text} style={{ fontSize, color }}>
            {S[text]}
          </p>
        )
      );
    })}
  </>
);
