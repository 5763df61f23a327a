namespace DEZidaz;

using ItemState = Dollhouse.ItemState;

/// <summary>Brings the things of a room back into the looks in which they were left.</summary>
internal static class SavedStates
{
    /// <summary>Metres squared within which a thing is the one that was meant.</summary>
    private const float Near = .01f;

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
