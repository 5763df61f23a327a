namespace ZVQMiniGames.ArtStudio;

/// <summary>A frame on the wall.</summary>
public class GallerySlot : UIWidget
{
    /// <summary>Turns until the picture is there.</summary>
    public SceneObject _LoadingGear;

    /// <summary>Of the child's drawings; -1 for an empty nail.</summary>
    public int pSlot { get; private set; } = -1;

    public bool pIsEmpty => pTexture == null;

    public void Show(int slot)
    {
        GiveBack();
        pSlot = slot;
        pVisible = slot >= 0;
        _LoadingGear.Active = slot >= 0;
    }

    public void Show(Texture? picture)
    {
        (pTexture, pTextureColor) = (picture, picture == null ? Color.Clear : Color.White);
        _LoadingGear.Active = false;
    }

    /// <summary>Pictures that nobody sees take no room.</summary>
    public void GiveBack()
    {
        var old = pTexture;
        (pTexture, pTextureColor) = (null, Color.Clear);
        if (old != null) Destroy(old);
    }
}
