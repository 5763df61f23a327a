namespace ZVQMiniGames.TraceMode;

using System.Collections;

/// <summary>Paints one stroke by pasting stickers along the path of a widget.</summary>
public class TraceLineObjectPainter : Component
{
    /// <summary>Area in which the stickers fly about before they leave.</summary>
    private static readonly Rect FlightArea = new(-300, -300, 600, 600);

    /// <summary>Sound channel of the leaving stickers, shared by all painters.</summary>
    private static SoundChannel? mAnimateSoundChannel;

    public TracingStickerProperties? _TracingStickerProperties;
    public SceneObject? _ParentTransform;
    public bool _TrackInput = true;

    /// <summary>If true, paints even if nobody drags, as when an animated finger traces the stroke.</summary>
    public bool _ForceTrack;

    /// <summary>Distance between two stickers, in units.</summary>
    public float _StickerSpawnInterval = 18;

    /// <summary>Range of the stickers' random rotation, in degrees.</summary>
    public MinMax _RandomRotationOffset = new();

    private readonly List<SceneObject> mPastedStickers = [];
    private Vector3 mLastStickerPos;
    private SoundChannel? mTraceSoundChannel;
    private bool mFirst;

    static TraceLineObjectPainter() => Stage.Resetting += () => mAnimateSoundChannel = null;

    /// <summary>The widget whose path is painted.</summary>
    public UIWidget? pTransformToFollow
    {
        get;
        set
        {
            field = value;
            if (value == null)
                return;
            mFirst = true;
            mLastStickerPos = value.Transform.LocalPosition;
            SpawnSticker(mLastStickerPos, 0);
        }
    }

    public static void Reset()
    {
        mAnimateSoundChannel.OrNull()?.Stop();
        mAnimateSoundChannel = null;
    }

    public void SpawnSticker(Vector3 spawnPos, float angle)
    {
        if (_TracingStickerProperties is not { _StickerSprites.Count: > 0 } set)
            return;
        var sticker = set._StickerSprites[Chance.Range(0, set._StickerSprites.Count)].Copy(_ParentTransform);
        sticker.Transform.LocalPosition = spawnPos with { Z = 0 };
        if (sticker.Get<UIAnim2D>() is { } animation)
            animation.Enabled = false;
        ApplyRotation(sticker, angle);
        mPastedStickers.Add(sticker);
        PlayOnce(set._StickerPasteSound, ref mTraceSoundChannel);
    }

    public void ApplyRotation(SceneObject sticker, float angle) =>
        sticker.Transform.LocalEuler = new Vector3(0, 0, angle + _RandomRotationOffset.GetRandomValue());

    /// <summary>Pastes stickers up to the end of the stroke.</summary>
    public void SpawnLineEndSticker(Vector3 position)
    {
        if (mPastedStickers.Count == 0)
            return;
        var angle = mPastedStickers[^1].Transform.LocalEuler.Z;
        PasteTowards(position, angle);
        SpawnSticker(position, angle);
    }

    /// <summary>Sends away all stickers, one after another. Returns the time at which those of the next painter start.</summary>
    public float AnimateAllStickers(float startTime)
    {
        if (_TracingStickerProperties is not { } set)
            return startTime;
        foreach (var sticker in mPastedStickers)
        {
            if (set._StickerAnimBehaviour == StickerAnimBehaviour.Bounce)
            {
                var jump = sticker.Add<StickerBounce>();
                jump._Speed = set._PositionAnimSpeed;
                jump.StartAnim(startTime);
            }
            else
            {
                var flight = sticker.Add<StickerFlyAround>();
                flight._AnimRect = FlightArea;
                flight._Speed = set._PositionAnimSpeed;
                flight.StartAnim(startTime);
            }
            StartRoutine(Enliven(sticker, startTime, set._StickerAnimateSound));
            startTime += set._AnimDelayBwAdjacentStickers;
        }
        return startTime;
    }

    public void ClearAllStickers()
    {
        foreach (var sticker in mPastedStickers)
            Destroy(sticker);
        mPastedStickers.Clear();
    }

    protected override void LateUpdate()
    {
        if (_TrackInput && pTransformToFollow != null && (_ForceTrack || pTransformToFollow.pIsAttachedToPointer))
            PaintTo(pTransformToFollow.Transform.LocalPosition);
    }

    private static IEnumerator Enliven(SceneObject sticker, float delay, SoundClip? sound)
    {
        yield return Wait.Seconds(delay);
        if (sticker == null)
            yield break;
        if (sticker.Get<UIAnim2D>() is { } animation)
        {
            animation.Enabled = true;
            animation.Play(0);
        }
        sticker.Get<AnimRotation>().OrNull()?.Play();
        PlayOnce(sound, ref mAnimateSoundChannel);
    }

    /// <summary>Plays a sound unless it is still playing.</summary>
    private static void PlayOnce(SoundClip? sound, ref SoundChannel? channel)
    {
        if (sound != null && (channel == null || !channel.pIsPlaying))
            channel = Effects.Play(sound);
    }

    /// <summary>Rotation in degrees with which the top of a sticker points along the path.</summary>
    private static float AngleOf(Vector3 way) =>
        way == Vector3.Zero ? 0 : float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)) - 90;

    private void PaintTo(Vector3 position)
    {
        var way = position - mLastStickerPos;
        if (way.Length() < _StickerSpawnInterval)
            return;
        PasteTowards(position, AngleOf(way));
        // The first sticker gets its direction with the second one, as it isn't known before.
        if (mFirst && mPastedStickers.Count > 0)
            ApplyRotation(mPastedStickers[0], AngleOf(way));
        mFirst = false;
        mLastStickerPos = position;
    }

    private void PasteTowards(Vector3 position, float angle)
    {
        var distance = Vector3.Distance(position, mLastStickerPos);
        var step = distance == 0 ? Vector3.Zero : (position - mLastStickerPos) / distance * _StickerSpawnInterval;
        for (; distance > _StickerSpawnInterval; distance -= _StickerSpawnInterval)
        {
            mLastStickerPos += step;
            SpawnSticker(mLastStickerPos, angle);
        }
    }
}
