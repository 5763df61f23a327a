namespace ZVQMiniGames.Puzzle.TangramGame;

using DEZidaz.Tween;

/// <summary>A piece of the tangram: dragged with a finger, turned by a tap.</summary>
public class PuzzleItem : UIWidget
{
    private const float TurnTime = .18f, MoveTime = .35f;

    public ShapeType _ShapeType;

    private Vector2 mStartPosition;

    /// <summary>Degrees to the left; what is seen may still be turning.</summary>
    public float pAngle { get; private set; }

    /// <summary>Where it lies, or will in a moment.</summary>
    public Vector2 pPlace { get; private set; }

    public Vector2[] pCorners => TangramShape.Lay(_ShapeType, pPlace, pAngle);

    public void Initialize(Vector2 position, Color color)
    {
        (mStartPosition, pColor) = (position, color);
        Reset(0);
    }

    /// <summary>Back to where it lay at first.</summary>
    public void Reset(float time = MoveTime) => Lay(mStartPosition, 0, time);

    public void TurnOn() => Lay(pPlace, (pAngle + 315) % 360, TurnTime);

    public void MoveTo(Vector2 place)
    {
        Tween.Stop(Owner);
        Lay(place, pAngle, 0);
    }

    public void Lay(Vector2 place, float angle, float time = MoveTime)
    {
        var (from, turn) = (pLocalPosition, Transform.LocalEuler.Z);
        (pPlace, pAngle) = (place, angle);
        if (time <= 0)
        {
            (pLocalPosition, Transform.LocalEuler) = (new Vector3(place, 0), new Vector3(0, 0, angle));
            return;
        }
        // The short way round.
        var way = ((angle - turn) % 360 + 540) % 360 - 180;
        Tween.MoveLocalTo(Owner, from, new Vector3(place, 0), new TweenParam(time, EaseType.EaseOutQuad));
        Tween.RotateLocalTo(Owner, new Vector3(0, 0, turn), new Vector3(0, 0, turn + way), new TweenParam(time, EaseType.EaseOutQuad));
    }
}
