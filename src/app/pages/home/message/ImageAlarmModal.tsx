import { Overlay } from "#app/widgets/dialogs/Overlay";

/** Enlarged photo of a camera alarm. Closes on a tap or with the back key. */
export const ImageAlarmModal = ({ imageUrl, cancelCallback }: { imageUrl: string; cancelCallback(): void }) =>
  imageUrl && (
    <Overlay onGround={cancelCallback} onBack={cancelCallback}>
      <div className="alarmpicture">
        <img src={imageUrl} alt="" draggable={false} />
      </div>
    </Overlay>
  );
