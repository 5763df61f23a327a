namespace ZVQMiniGames.ArtStudio;

/// <summary>A frame on the wall.</summary>
public class GallerySlot : UIWidget
{
    /// <summary>Turns until the picture is there.</summary>
    public SceneObject _LoadingGear;

    private Texture? mPicture;

    public enum SlotState
    {
        LOADING,
        UNLOCKED,
    }

    /// <summary>Nothing hangs in it.</summary>
    public bool pIsEmpty => mPicture == null;

    public SlotState pSlotState { get; private set; }

    public void SetSlotState(SlotState state)
    {
        pSlotState = state;
        _LoadingGear.Active = state == SlotState.LOADING;
    }

    /// <param name="empty">Shown without a picture. It belongs to all frames.</param>
    public void Show(Texture? picture, Texture empty)
    {
        GiveBack();
        mPicture = picture;
        pTexture = picture == null ? empty : picture;
        SetSlotState(SlotState.UNLOCKED);
    }

    /// <summary>Pictures that nobody sees take no room.</summary>
    public void GiveBack()
    {
        if (mPicture != null)
            Destroy(mPicture);
        mPicture = null;
        pTexture = null;
        SetSlotState(SlotState.LOADING);
    }
}
