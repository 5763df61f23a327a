namespace DEZidaz;

/// <summary>A flip-book: pictures that an image shows one after another.</summary>
[SceneRecord]
public class UIAnimInfo
{
    public string _Name = "";
    public UIAnimSpriteInfo[] _SpriteInfo = [];

    /// <summary>Seconds of one pass, shared by all pictures alike.</summary>
    public float _Length;

    /// <summary>Seconds of one pass, however they are stated.</summary>
    public float pDuration => _Length > 0 ? _Length : _SpriteInfo.Sum(sprite => sprite._Time);

    /// <summary>Repeats after the first pass; below 0 without end.</summary>
    public int _LoopCount;
    public Image? _Image;
    public string _ClipName = "";

    private Sprite? mOriginalSprite;

    public int pLoopCount { get; set; }

    public void CacheOriginalSprite()
    {
        if (_Image != null)
            mOriginalSprite = _Image.Sprite;
    }

    public void SetOriginalSprite()
    {
        if (_Image != null)
            _Image.Sprite = mOriginalSprite;
    }
}
