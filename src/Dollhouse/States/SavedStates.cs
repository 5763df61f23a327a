namespace DEZidaz;

using ItemState = Dollhouse.ItemState;

/// <summary>Restores the saved states of the objects in a room.</summary>
internal static class SavedStates
{
    /// <summary>Greatest squared distance between an object and its saved position.</summary>
    private const float Near = .01f;

    /// <summary>True if two saved positions belong to the same object, which may have been moved slightly aside.</summary>
    public static bool IsSamePlace(string one, string other)
    {
        var (first, second) = (Vector3.Zero, Vector3.Zero);
        Utilities.Vector3FromString(one, ref first);
        Utilities.Vector3FromString(other, ref second);
        return Vector3.DistanceSquared(first, second) < 4 * Near;
    }

    /// <param name="things">Cache of the room's objects that can have states.</param>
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
