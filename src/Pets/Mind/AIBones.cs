namespace DEZidaz.AI;

/// <summary>Parts of whoever acts.</summary>
internal static class AIBones
{
    public static RaisedPet? PetOf(AIActor actor) => actor is AIActor_Pet pet ? pet.RaisedPet : null;

    /// <summary>A pet's head, or the part of a name.</summary>
    public static Transform? Find(AIActor actor, bool wantsHead, string name)
    {
        if (wantsHead && PetOf(actor) is { } pet)
            name = pet.GetHeadBoneName();
        return string.IsNullOrEmpty(name) ? null : Utilities.FindChildTransform(actor.Owner, name);
    }

    /// <summary>From the actor to the part; 0 without one.</summary>
    public static float ReachOf(AIActor actor, Transform? bone) =>
        bone == null ? 0 : Vector3.Distance(actor.Position, bone.Position);
}
