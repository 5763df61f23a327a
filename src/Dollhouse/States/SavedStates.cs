namespace DEZidaz;

using ItemState = Dollhouse.ItemState;

/// <summary>Brings the things of a room back into the looks in which they were left.</summary>
internal static class SavedStates
{
    /// <summary>Metres squared within which a thing is the one that was meant.</summary>
    private const float Near = .01f;

    /// <summary>Whether two places as they are written are one. A thing that has made way is saved a hair beside it, which can change the last digit.</summary>
    public static bool IsSamePlace(string one, string other)
    {
        var (first, second) = (Vector3.Zero, Vector3.Zero);
        Utilities.Vector3FromString(one, ref first);
        Utilities.Vector3FromString(other, ref second);
        return Vector3.DistanceSquared(first, second) < 4 * Near;
    }

    /// <param name="things">Those that can have states, once they were looked for.</param>
    public static void Apply(SceneObject room, List<ItemState>? states, ref List<DHObjectClickableAnimate>? things)
    {
        if (states is not { Count: > 0 })
            return;
        if (things is not { Count: > 0 })
            things = room.GetAllBelow<DHObjectClickableAnimate>(true);
        foreach (var state in states)
        {
            var place = Vector3.Zero;
            Utilities.Vector3FromString(state._Position, ref place);
            things
                .Find(thing => thing != null && Vector3.DistanceSquared(thing.Transform.Position, place) < Near)
                ?.SetSavedState(state._State);
        }
    }
}
