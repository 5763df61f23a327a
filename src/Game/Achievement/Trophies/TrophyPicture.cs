namespace DEZidaz;

/// <summary>The picture of a trophy; its place keeps its name.</summary>
public sealed class TrophyPicture(string picture) : BundleItemData(picture, "")
{
    public override void OnAllDownloaded()
    {
        if (pWidget != null) pWidget.pTexture = _IconTexture;
    }
}
