import { useState } from "react";
import type { Id } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { feedback, feedbackList } from "#app/communication/requests/FetchByAccount";
import type { ReplyOf } from "#app/communication/rest/endpoint";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { cutPhoto, pickPhoto } from "#app/platform/photos";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { RoundTextButton } from "#app/widgets/controls/RoundTextButton";
import { BottomSelectedModal } from "#app/widgets/dialogs/BottomSelectedModal";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { WheelSheet } from "#app/widgets/dialogs/WheelSheet";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { Wheels } from "#app/widgets/inputs/Wheels";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import "./feedback.css";

interface Category {
  id: Id;
  name: string;
}

const MAX_PHOTOS = 3;
/** JPEG quality from 0 to 1. Low, because the photos only have to illustrate the message. */
const QUALITY = 0.1;
const SOURCES = [{ title: "拍照", isNew: true }, { title: "从相册选取" }];

/** Page to send feedback to the operators of the cloud. */
export function Feedback({ navigator }: PageProps) {
  const { sendRequest, loadingOverlay } = useRequest();
  const [categories, setCategories] = useState<Category[]>([]);
  const [chosen, setChosen] = useState<Category>();
  /** Category in the open wheel, `undefined` while it is closed. */
  const [wheelCategory, setWheelCategory] = useState<string>();
  const [contact, setContact] = useState<string>();
  const [message, setMessage] = useState("");
  const [photos, setPhotos] = useState<string[]>([]);
  const [isAdding, setAdding] = useState(false);
  /** Index of the photo for which the deletion must be confirmed. */
  const [indexToDelete, setIndexToDelete] = useState<number>();

  useOnMount(() => {
    sendRequest<ReplyOf<typeof feedbackList>>({
      isRead: true,
      send: (ok, fail) => feedbackList({ type: 1 }, ok, fail),
      done: ({ category }) => {
        setCategories(category[1]);
        setChosen(category[1][0]);
      },
    });
  });

  const add = (photo: HTMLCanvasElement) => {
    const { width, height } = photo;
    const text = cutPhoto(photo, { x: 0, y: 0, width, height }, { width, height }, QUALITY);
    setPhotos((previous) => [...previous, text]);
  };
  const submit = () => {
    if (!chosen) return;
    if (!message) return toastShow(appText("说点什么吧"));
    const { userId } = AppData;
    const body = {
      categoryId: chosen.id,
      textContent: message,
      contactInformation: contact,
      userId,
      imageContent: photos,
    };
    sendRequest({
      send: (ok, fail) => feedback(body, ok, fail),
      okToast: appText("反馈成功"),
      done: () => navigator.pop(),
    });
  };
  return (
    <SettingsPage title={appText("意见反馈")} navigator={navigator} className="feedback">
      <div className="rows">
        <CommonCell_PTP
          title={appText(chosen?.name ?? "")}
          rightImage="common_click_right"
          clickAction={() => setWheelCategory(chosen?.name)}
        />
        <input
          className="row"
          aria-label={appText("常用联系方式（可选）")}
          placeholder={appText("常用联系方式（可选）")}
          value={contact ?? ""}
          onChange={(event) => setContact(event.target.value)}
        />
      </div>
      <textarea
        aria-label={appText("想跟我们说些什么呢？")}
        placeholder={appText("想跟我们说些什么呢？")}
        value={message}
        onChange={(event) => setMessage(event.target.value)}
      />
      <div className="photos">
        {photos.map((photo, index) => (
          <div key={index}>
            <img src={`data:image/jpeg;base64,${photo}`} alt="" />
            <button type="button" className="hit" aria-label={appText("删除")} onClick={() => setIndexToDelete(index)}>
              <Picture name="common_close" size={14} />
            </button>
          </div>
        ))}
        {photos.length < MAX_PHOTOS && (
          <button type="button" className="add" aria-label={appText("选择方式")} onClick={() => setAdding(true)}>
            <Picture name="common_add" size={30} />
          </button>
        )}
      </div>
      <RoundTextButton title={appText("提交")} onPress={submit} />
      {wheelCategory !== undefined && (
        <WheelSheet
          title=""
          cancelAction={() => setWheelCategory(undefined)}
          okAction={() => {
            setChosen(categories.find(({ name }) => name === wheelCategory));
            setWheelCategory(undefined);
          }}
        >
          <Wheels
            columns={[{ label: "意见反馈", items: categories.map(({ name }) => name) }]}
            selected={[wheelCategory]}
            onTurn={([name]) => setWheelCategory(name)}
          />
        </WheelSheet>
      )}
      <BottomSelectedModal
        isShow={isAdding}
        title={appText("选择方式")}
        dataList={SOURCES}
        clickAction={({ isNew }) => {
          setAdding(false);
          pickPhoto(add, () => {}, isNew);
        }}
        cancelAction={() => setAdding(false)}
      />
      <PopUpBoxModal
        visible={indexToDelete !== undefined}
        tipMessage={appText("是否删除该照片")}
        cancleButtonAction={() => setIndexToDelete(undefined)}
        okButtonAction={() => {
          setPhotos(photos.filter((_, index) => index !== indexToDelete));
          setIndexToDelete(undefined);
        }}
      />
      {loadingOverlay}
    </SettingsPage>
  );
}
