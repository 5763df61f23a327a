namespace DEZidaz;

/// <summary>Loads the picture of a trophy, or its silhouette in a color, into a widget without renaming that.</summary>
public sealed class TrophyPicture(string picture, Color? shadow = null) : BundleItemData(picture, "")
{
    public override void OnAllDownloaded()
    {
        if (pWidget == null)
            return;
        if (shadow == null || _IconTexture == null)
        {
            pWidget.pTexture = _IconTexture;
            return;
        }
        // Tinted only now: without a texture, the widget would be a colored rectangle.
        pWidget.pTexture = Fill(_IconTexture);
        pWidget.pTextureColor = shadow.Value;
    }

    // Empty rows below the trophy are left out, so that its silhouette stands on the shelf.
    private static Texture Fill(Texture trophy)
    {
        var shadow = new Texture(trophy.Width, trophy.Height);
        var from = trophy.Pixels;
        var to = shadow.Pixels;
        var first = 0;
        while (first < from.Length && from[first].A == 0)
            first++;
        from = from[(first / trophy.Width * trophy.Width)..];
        for (var i = 0; i < from.Length; i++)
            to[i] = new Color32(255, 255, 255, from[i].A);
        shadow.Apply();
        return shadow;
    }
}
