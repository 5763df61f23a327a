namespace ZVQMiniGames.Connect.Stars;

/// <summary>Line that the comet has drawn: straight bands from star to star.</summary>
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

    /// <summary>Moves the end of the last band.</summary>
    public void MoveEnd(Vector3 place)
    {
        var way = place - mFrom;
        mLast!.Rect.LocalPosition = mFrom + way / 2;
        mLast.Rect.SetSize(0, way.Length() + mLast.Rect.Size.Y);
        mLast.Rect.LocalEuler = new Vector3(0, 0, MathF.Atan2(way.Y, way.X) * 180 / MathF.PI);
    }
}
