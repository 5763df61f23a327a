namespace ZVQMiniGames.Sequence;

/// <summary>A slot of the row, or an item to put there: a card with a word or a picture.</summary>
public sealed record Slot(UIWidget Card, UIWidget Content)
{
    /// <summary>Where the item lies while it isn't in the row.</summary>
    public Vector3 Home { get; set; }

    public bool IsEmpty => Content.pText.Length == 0 && Content.pTexture == null;

    public void Show(DEZidaz.Content.Asset? asset, bool isFaint = false)
    {
        var texture = asset?.pTexture;
        Content.pText = texture == null ? asset?.Description ?? "" : "";
        Content.pTexture = texture;
        Content.pTextureColor = texture == null ? Color.Clear : Color.White.WithAlpha(isFaint ? .35f : 1);
        Content.pTextColor = Content.pTextColor.WithAlpha(isFaint ? .35f : 1);
    }

    public void GoHome()
    {
        Card.pLocalPosition = Home;
        Card.pVisible = true;
        Card.pState = WidgetState.INTERACTIVE;
    }
}
