namespace ZVQMiniGames.EduNinja;

/// <summary>What a lantern shows, and each half of a cut one.</summary>
public class ENContentDisplayer : Component
{
    /// <summary>Units of the world.</summary>
    public float _Size = 1;
    public SpriteRenderer _Icon;
    public TextMesh _Text;

    public void SetDisplayContent(Answer answer)
    {
        Show(answer.GetPicture(), answer.GetText(), 0, 1, .5f);
    }

    /// <summary>Half of the picture, or of the letters: 0 is the left one.</summary>
    public void SetHalf(Answer answer, int half)
    {
        var text = answer.GetText();
        Show(answer.GetPicture(), half == 0 ? text[..(text.Length / 2)] : text[(text.Length / 2)..], half * .5f, .5f, 1 - half);
    }

    private void Show(Texture? picture, string text, float from, float part, float pivot)
    {
        _Icon.Sprite = picture == null ? null : Sprite.Create(picture, new Rect(picture.Width * from, 0, picture.Width * part, picture.Height), new Vector2(pivot, .5f), Math.Max(picture.Width, picture.Height) / _Size);
        _Text.Content = picture == null ? text : "";
        if (_Text.Content.Length > 0) _Text.CharacterSize = TextMeshUtil.GetBestFitCharacterSize(_Text, _Size * part, text, .002f, .006f, .0002f);
    }
}
