namespace ZVQMiniGames.TraceMode;

/// <summary>Widget with the picture and the sounds of what is traced. A letter may have a picture for each case.</summary>
public class UiTraceLetter : UIWidget
{
    private const string Upper = "UpperCase/Background";
    private const string Lower = "LowerCase/Background";

    /// <summary>Sizes of the pictures, measured when the widget is initialized.</summary>
    public Size _Size = new();

    /// <summary>Name of the letter, and what is heard when it is complete.</summary>
    public SoundClip? _LetterVO;
    public SoundClip? _SongVO;
    public SoundClip? _PoemVO;

    /// <summary>Size of the picture in pixels, as it is drawn; zero without one.</summary>
    public static Vector2 GetSize(Image? image) =>
        image == null || image.Sprite == null ? Vector2.Zero : image.Sprite.Size;

    public Vector2 GetSize(bool isUpperCase) => isUpperCase ? _Size._UpperCase : _Size._LowerCase;

    public override void Initialize(UI? parentUI, UIWidget? parentWidget)
    {
        base.Initialize(parentUI, parentWidget);
        _Size._UpperCase = GetSize(Owner.FindChild(Upper)?.Get<Image>());
        _Size._LowerCase = Owner.FindChild(Lower) is { } lower ? GetSize(lower.Get<Image>()) : _Size._UpperCase;
    }

    /// <summary>Sizes of a capital and a small letter, in pixels.</summary>
    [SceneRecord]
    public class Size
    {
        public Vector2 _UpperCase = new(512);
        public Vector2 _LowerCase = new(512);
    }
}
