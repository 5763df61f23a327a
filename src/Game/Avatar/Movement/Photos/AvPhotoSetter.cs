namespace DEZidaz.Avatar;

/// <summary>Puts a finished photo on a widget, if that still exists.</summary>
public class AvPhotoSetter(UIWidget inItem)
{
    public void PhotoCallback(Texture? inTexture, object? inUserData)
    {
        if (inItem != null)
            inItem.pTexture = inTexture;
    }
}
