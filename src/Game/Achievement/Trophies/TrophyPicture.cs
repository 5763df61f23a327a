namespace DEZidaz;

/// <summary>The picture of a trophy, or only its outline, filled; its place keeps its name.</summary>
public sealed class TrophyPicture(string picture, bool isShadow = false) : BundleItemData(picture, "")
{
    public override void OnAllDownloaded()
    {
        if (pWidget != null)
            pWidget.pTexture = isShadow && _IconTexture != null ? Fill(_IconTexture) : _IconTexture;
    }

    private static Texture Fill(Texture trophy)
    {
        var shadow = new Texture(trophy.Width, trophy.Height);
        var from = trophy.Pixels;
        var to = shadow.Pixels;
        for (var i = 0; i < to.Length; i++)
            to[i] = new Color32(255, 255, 255, from[i].A);
        shadow.Apply();
        return shadow;
    }
}
