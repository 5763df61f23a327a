namespace ZVQMiniGames.TraceMode;

using DEZidaz.Tween;

/// <summary>Pastes stickers along the way of a widget; one painter for each stroke.</summary>
public class TraceLineObjectPainter : Component
{
    private const float StickerSize = 44;

    /// <summary>Seconds in which a sticker leaves.</summary>
    private const float LeavingTime = .5f;

    public TracingStickerProperties? _TracingStickerProperties;
    public SceneObject? _Parent;
    public bool _TrackInput = true;

    /// <summary>Paints although nobody drags: a finger shows how.</summary>
    public bool _ForceTrack;

    /// <summary>Between two stickers.</summary>
    public float _StickerSpawnInterval = 24;

    private readonly List<SceneObject> mPastedStickers = [];
    private Vector3 mLastStickerPos;

    /// <summary>Whose way is painted.</summary>
    public UIWidget? pTransformToFollow { get; set; }

    public void SpawnSticker(Vector3 position)
    {
        if (_TracingStickerProperties is not { _StickerSprites.Count: > 0 } set) return;
        var sticker = new SceneObject("Sticker", _Parent, rect: true);
        sticker.Add<Image>().Sprite = set._StickerSprites[Chance.Range(0, set._StickerSprites.Count)];
        sticker.Rect!.SizeDelta = new Vector2(StickerSize);
        sticker.Transform.LocalPosition = position;
        sticker.Transform.LocalEuler = new Vector3(0, 0, Chance.Range(-25f, 25f));
        mPastedStickers.Add(sticker);
    }

    /// <summary>Paints up to the end of the stroke.</summary>
    public void SpawnLineEndSticker(Vector3 position)
    {
        PaintTo(position);
        SpawnSticker(position);
    }

    /// <summary>Sends all stickers away, one after another; gives the time at which the last one begins.</summary>
    public float AnimateAllStickers(float startTime)
    {
        var set = _TracingStickerProperties!;
        foreach (var sticker in mPastedStickers)
        {
            Tween.ScaleTo(sticker, Vector3.One, Vector3.Zero, new TweenParam(LeavingTime, startTime, EaseType.EaseInBack));
            startTime += set._AnimDelayBwAdjacentStickers;
        }
        if (set._StickerAnimateSound != null) SoundChannel.Play(set._StickerAnimateSound, "SFX_Pool", false);
        return startTime;
    }

    public void ClearAllStickers()
    {
        foreach (var sticker in mPastedStickers) Destroy(sticker);
        mPastedStickers.Clear();
    }

    protected override void Start()
    {
        if (pTransformToFollow == null) return;
        mLastStickerPos = pTransformToFollow.Transform.LocalPosition;
        SpawnSticker(mLastStickerPos);
    }

    protected override void LateUpdate()
    {
        if (_TrackInput && pTransformToFollow != null && (_ForceTrack || pTransformToFollow.pIsAttachedToPointer)) PaintTo(pTransformToFollow.Transform.LocalPosition);
    }

    private void PaintTo(Vector3 position)
    {
        var distance = Vector3.Distance(position, mLastStickerPos);
        if (distance < _StickerSpawnInterval) return;
        var step = (position - mLastStickerPos) / distance * _StickerSpawnInterval;
        for (; distance >= _StickerSpawnInterval; distance -= _StickerSpawnInterval) SpawnSticker(mLastStickerPos += step);
        var sound = _TracingStickerProperties?._StickerPasteSound;
        if (sound != null) SoundChannel.Play(sound, "SFX_Pool", false);
    }
}
