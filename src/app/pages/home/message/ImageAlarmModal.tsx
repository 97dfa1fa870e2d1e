import { Overlay } from "#app/widgets/dialogs/Overlay";

/** What a camera saw, large, until the user taps or goes back. */
export const ImageAlarmModal = ({ imageUrl, cancelCallback }: { imageUrl: string; cancelCallback(): void }) =>
  imageUrl && (
    <Overlay onGround={cancelCallback} leave={cancelCallback}>
      <div className="alarmpicture">
        <img src={imageUrl} alt="" draggable={false} />
      </div>
    </Overlay>
  );
