namespace ZVQMiniGames;

/// <summary>Tile in the world that shows an answer and knows whether that is right.</summary>
public class AnswerTile : ZVBehaviour
{
    public TextMesh? _Text;
    public SpriteRenderer? _ContentRenderer;

    /// <summary>Parent object of the text and the picture.</summary>
    public SceneObject? _ContentObject;
    public SpriteRenderer? _BackgroundRenderer;

    /// <summary>Share of the background's width that a long word may fill; 0 for no limit.</summary>
    public float _TextPart;

    /// <summary>Size of the picture, in pixels.</summary>
    public Vector2 _IconSize = new(80);

    /// <summary>Voice-over for the answer, which the game plays.</summary>
    public SoundClip? _ContentClip;

    public Answer? pAnswer { get; private set; }
    public bool pIsCorrect { get; private set; }
    public SoundClip? ContentClip => _ContentClip;

    /// <summary>Size of the background, in world units.</summary>
    public Vector2 pBackgroundSize =>
        _BackgroundRenderer == null ? Vector2.Zero : _BackgroundRenderer.WorldBox.Size.AsVector4().AsVector2();

    public void SetAnswer(Answer answer)
    {
        pAnswer = answer;
        SetAnswer(answer.IsCorrectAnswer, answer.GetText(), answer.GetPicture(), answer.FindPart(AssetType.Sound)?.pVO);
    }

    public void SetAnswer(bool isCorrect, string text, Texture? texture, SoundClip? clip)
    {
        pIsCorrect = isCorrect;
        _ContentClip = clip;
        if (_Text != null)
            Write(_Text, text);
        if (texture != null && _ContentRenderer != null)
            ShowPicture(_ContentRenderer, texture);
        EnableContent(true);
    }

    public void EnableContent(bool isEnabled)
    {
        if (_ContentObject != null)
            _ContentObject.Active = isEnabled;
    }

    private void Write(TextMesh mesh, string text)
    {
        if (_TextPart > 0 && _BackgroundRenderer != null)
        {
            mesh.Content = Lettering.FindWidest(text);
            mesh.Transform.LocalScale = Vector3.One;
            mesh.Transform.LocalScale = new Vector3(
                Math.Min(1, pBackgroundSize.X * _TextPart / Math.Max(mesh.WorldBox.Size.X, .01f))
            );
        }
        mesh.Content = text;
    }

    /// <summary>Shows the picture at its own size, regardless of the scale of the tile.</summary>
    private void ShowPicture(SpriteRenderer renderer, Texture texture)
    {
        var picture = renderer.Owner;
        var parent = renderer.Owner.Parent;
        var place = renderer.Owner.SiblingIndex;
        picture.SetParent(null);
        renderer.Sprite = Utilities
            .ScaleTexture(texture, (int)_IconSize.X, (int)_IconSize.Y)
            .ToSprite(new Vector2(.5f));
        picture.Transform.LocalScale = Vector3.One;
        picture.SetParent(parent);
        picture.SiblingIndex = place;
    }
}
