namespace ZVQMiniGames.ArtStudio;

/// <summary>A frame in the gallery, with or without a picture.</summary>
public class GallerySlot : UIWidget
{
    /// <summary>Loading indicator, shown until the picture is there.</summary>
    public SceneObject _LoadingGear;

    private Texture? mPicture;

    public enum SlotState
    {
        LOADING,
        UNLOCKED,
    }

    /// <summary>True if no picture hangs in it.</summary>
    public bool pIsEmpty => mPicture == null;

    public SlotState pSlotState { get; private set; }

    public void SetSlotState(SlotState state)
    {
        pSlotState = state;
        _LoadingGear.Active = state == SlotState.LOADING;
    }

    /// <param name="empty">Texture of an empty frame. All frames share it, so it isn't destroyed with the picture.</param>
    public void Show(Texture? picture, Texture empty)
    {
        GiveBack();
        mPicture = picture;
        pTexture = picture == null ? empty : picture;
        SetSlotState(SlotState.UNLOCKED);
    }

    /// <summary>Destroys the picture's texture to save memory while the frame is out of view.</summary>
    public void GiveBack()
    {
        if (mPicture != null)
            Destroy(mPicture);
        mPicture = null;
        pTexture = null;
        SetSlotState(SlotState.LOADING);
    }
}
