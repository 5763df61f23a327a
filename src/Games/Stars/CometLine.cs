namespace ZVQMiniGames.Connect.Stars;

/// <summary>What the comet has drawn: straight bands from one star to the next.</summary>
public class CometLine : Component
{
    public Graphic _Band;

    private Graphic? mLast;
    private Vector3 mFrom;

    public void AddVertex(Vector3 place)
    {
        mFrom = place;
        mLast = _Band.Owner.Copy(Owner).Get<Graphic>()!;
        mLast.Owner.Active = true;
        MoveEnd(place);
    }

    /// <summary>The last band ends there.</summary>
    public void MoveEnd(Vector3 place)
    {
        var way = place - mFrom;
        mLast!.Rect.LocalPosition = mFrom + way / 2;
        mLast.Rect.SetSize(0, way.Length() + mLast.Rect.Size.Y);
        mLast.Rect.LocalEuler = new Vector3(0, 0, MathF.Atan2(way.Y, way.X) * 180 / MathF.PI);
    }
}
