namespace DEZidaz;

using DEZidaz.Room;

/// <summary>Marker for a place in a room where an item can be put.</summary>
public class ObjectMarker : ZVBehaviour
{
    /// <summary>Category of the items that can be put here.</summary>
    public int _Category;

    /// <summary>Visible spot that the child taps.</summary>
    [Usually("#Spot")]
    public ObjectClickable _ClickableObject;

    protected override void Start()
    {
        base.Start();
        if (!mIsShown)
            _ClickableObject.Owner.Active = false;
    }

    private bool mIsShown;

    /// <summary>Makes the marker available unless furniture stands there.</summary>
    public void Init(List<RoomObject> roomObjects) =>
        _ClickableObject._Active = !roomObjects.Exists(thing => thing != null && Covers(thing));

    public void Highlight(bool on)
    {
        mIsShown = on && _ClickableObject._Active;
        _ClickableObject.Owner.Active = mIsShown;
    }

    // Checks the whole area of wide furniture, which may have been moved off its marker.
    private bool Covers(RoomObject thing)
    {
        var place = Transform.Position;
        if (Vector3.DistanceSquared(thing.Transform.Position, place) < 1e-4f)
            return true;
        if (
            thing.pUserItemData?.Item?.HasCategory(_Category) != true
            || thing.Get<BoxCollider>() is not { WorldBox: var box }
        )
            return false;
        return box.Min.X < place.X && place.X < box.Max.X && box.Min.Z < place.Z && place.Z < box.Max.Z;
    }
}
