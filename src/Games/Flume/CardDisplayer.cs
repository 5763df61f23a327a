namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>Shows a picture or a word, as large as its card allows.</summary>
public class CardDisplayer : ContentDisplayer
{
    private const float LargestLetters = .0065f;
    private const float LettersOfTwoLines = .0034f;
    private const float SmallestLetters = .002f;
    private const float Step = .0001f;

    /// <summary>Size of the card, in meters.</summary>
    public float _Width = 1;
    public float _Height = 1;

    /// <summary>Background for pictures that are white at the edge.</summary>
    public SpriteRenderer _Tint;

    public override void SetDisplayContent(Texture? texture, string text)
    {
        if (mSprite != null)
            Destroy(mSprite);
        mSprite =
            texture == null
                ? null
                : Sprite.Create(
                    texture,
                    new Rect(0, 0, texture.Width, texture.Height),
                    new Vector2(.5f),
                    Math.Max(texture.Width / _Width, texture.Height / _Height)
                );
        _Tint.Enabled = texture != null && CardFace.IsLostOnWhite(texture);
        _Text!.Content = "";
        var widest = Lettering.Divide(Lettering.FindWidest(text));
        _Text.CharacterSize = TextMeshUtil.GetBestFitCharacterSize(
            _Text,
            _Width,
            Lettering.FindWidest(widest),
            SmallestLetters,
            widest.Length > 1 ? LettersOfTwoLines : LargestLetters,
            Step
        );
        Show(_CorrectIcon, false);
        Show(_WrontIcon, false);
        SetDisplayContent(mSprite, string.Join('\n', Lettering.Divide(text)));
    }

    public void SetAlpha(float alpha)
    {
        _Text!.Color = _Text.Color with { A = alpha };
        _Icon!.Color = _Icon.Color with { A = alpha };
    }
}
