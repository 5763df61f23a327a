namespace DEZidaz;

using DEZidaz.Content;

/// <summary>Shows what a lesson is about, with its picture and the color of its subject.</summary>
public class LessonSign : Component
{
    private static readonly Dictionary<string, Color> SubjectColors = new()
    {
        ["Reading"] = new Color(.94f, .31f, .28f),
        ["Math"] = new Color(.2f, .55f, .95f),
        ["World"] = new Color(.3f, .75f, .35f),
    };

    public SpriteRenderer? _Picture;

    /// <summary>Size of the picture, in pixels per meter.</summary>
    public float _PixelsPerMetre = 256;
    public List<MeshRenderer> _Colored;

    /// <summary>Share of white in the subject's color, from 0 to 1.</summary>
    public float _Paleness;

    public void Show(UserProductMap lesson)
    {
        var color = SubjectColors.GetValueOrDefault(
            lesson.GetAttributeValue(UserProductMap.KeySubjectName),
            Color.White
        );
        foreach (var part in _Colored)
            part.Material!.Color = Color.Lerp(color, Color.White, _Paleness);
        var picture = lesson.GetAttributeValue(UserProductMap.KeyLessonIcon);
        if (_Picture != null && picture.Length > 0)
            ResourceManager.Load(
                OrvaloContentManager.GetContentURL(picture),
                Loaded<Texture>.Then(_Picture, OnPictureLoaded),
                ResourceType.IMAGE
            );
    }

    private void OnPictureLoaded(Texture? texture)
    {
        if (texture == null)
            return;
        _Picture!.Sprite = Sprite.Create(
            texture,
            new Rect(0, 0, texture.Width, texture.Height),
            new Vector2(.5f),
            _PixelsPerMetre
        );
    }
}
