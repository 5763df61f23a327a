namespace ZVQMiniGames.EduNinja;

/// <summary>Shows an answer on a lantern, and half of it on each of its halves.</summary>
public class ENContentDisplayer : Component
{
    /// <summary>Size of the answer in world units.</summary>
    public float _Size = 1;
    public ContentDisplayer m_ContentDisplayer;

    /// <summary>The left half and the right one.</summary>
    public ContentDisplayer[] m_SplitContentDisplayers;

    public void SetDisplayContent(Answer answer)
    {
        var picture = answer.GetPicture();
        var text = answer.GetText();
        var middle = text.Length / 2;
        Show(m_ContentDisplayer, picture, text, 0, 1, .5f);
        Show(m_SplitContentDisplayers[0], picture, text[..middle], 0, .5f, 1);
        Show(m_SplitContentDisplayers[1], picture, text[middle..], .5f, .5f, 0);
    }

    private void Show(ContentDisplayer face, Texture? picture, string text, float from, float part, float pivot)
    {
        face.SetDisplayContent(
            picture == null
                ? null
                : Sprite.Create(
                    picture,
                    new Rect(picture.Width * from, 0, picture.Width * part, picture.Height),
                    new Vector2(pivot, .5f),
                    Math.Max(picture.Width, picture.Height) / _Size
                ),
            text
        );
        if (picture != null || text.Length == 0)
            return;
        // Align both halves of a word with the cut.
        face.Text!.Alignment = pivot switch
        {
            0 => TextAlignment.MiddleLeft,
            1 => TextAlignment.MiddleRight,
            _ => TextAlignment.MiddleCenter,
        };
        if (face == m_ContentDisplayer)
            Lettering.Fit(face.Text, text, _Size);
        else
            face.Text.CharacterSize = m_ContentDisplayer.Text!.CharacterSize;
    }
}
