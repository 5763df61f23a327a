namespace DEZidaz.Avatar;

/// <summary>Puts a finished picture on a widget, if that is still there.</summary>
public class AvPhotoSetter(UIWidget inItem)
{
    public void PhotoCallback(Texture? inTexture, object? inUserData)
    {
        if (inItem != null)
            inItem.pTexture = inTexture;
    }
}
