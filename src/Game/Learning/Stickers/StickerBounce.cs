namespace ZVQMiniGames.TraceMode;

/// <summary>Animates a sticker that jumps up, to the side and off the screen.</summary>
public class StickerBounce : Component
{
    public float _BounceHeight = 200;
    public float _BounceLength = 200;

    /// <summary>Speed in units per second.</summary>
    public float _Speed = 200;
    public BounceDirection _BounceDirection = BounceDirection.Rand;

    public enum BounceDirection
    {
        Right,
        Left,
        Rand,
    }

    /// <summary>Starts the animation. Returns the time at which the sticker has left the screen.</summary>
    public float StartAnim(float startTime)
    {
        var goesLeft =
            _BounceDirection == BounceDirection.Left
            || _BounceDirection == BounceDirection.Rand && Chance.Range(0, 100) % 2 == 1;
        var place = Transform.Position;
        var length = goesLeft ? -_BounceLength : _BounceLength;
        var top = place + new Vector3(length / 2, _BounceHeight, 0);
        var end = new Vector3(place.X + length * 1.5f, -2 * Screen.Height, place.Z);
        var arc = Owner.Add<AnimPositionBezier>();
        arc._Keys =
        [
            new BezierKey
            {
                _StartPoint = place,
                _ControlPointA = top,
                _ControlPointB = top,
                _Time = startTime,
            },
            new BezierKey { _StartPoint = end, _Time = startTime + Vector3.Distance(place, end) / _Speed },
        ];
        arc._GenerateRandomControlPoints = false;
        arc._Mode = Mode.FORWARD_ONESHOT;
        arc._MessageObject = Owner;
        arc.Play();
        return arc._Keys[1]._Time;
    }

    public void OnAnimDone()
    {
        if (Owner.GetBelow<Image>() is { } image)
            image.Color = image.Color.WithAlpha(0);
        else if (Get<Renderer>() is { } renderer)
            renderer.Enabled = false;
    }
}
