namespace DEZidaz;

/// <summary>Sprite animation (flip-book): frames that an image shows one after another.</summary>
[SceneRecord]
public class UIAnimInfo
{
    public string _Name = "";
    public UIAnimSpriteInfo[] _SpriteInfo = [];

    /// <summary>Duration of one pass in seconds, divided equally among the frames. If 0, each frame has a time of its own.</summary>
    public float _Length;

    /// <summary>Duration of one pass in seconds, whichever way it is specified.</summary>
    public float pDuration => _Length > 0 ? _Length : _SpriteInfo.Sum(sprite => sprite._Time);

    /// <summary>Number of repeats after the first pass; endless if negative.</summary>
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
