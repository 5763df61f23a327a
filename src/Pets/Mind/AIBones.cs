namespace DEZidaz.AI;

/// <summary>Helpers that find an actor's bones.</summary>
internal static class AIBones
{
    public static RaisedPet? PetOf(AIActor actor) => actor is AIActor_Pet pet ? pet.RaisedPet : null;

    /// <summary>Finds the pet's head bone, or any bone by name.</summary>
    public static Transform? Find(AIActor actor, bool wantsHead, string name)
    {
        if (wantsHead && PetOf(actor) is { } pet)
            name = pet.GetHeadBoneName();
        return string.IsNullOrEmpty(name) ? null : Utilities.FindChildTransform(actor.Owner, name);
    }

    /// <summary>Distance from the actor's origin to the bone; 0 without a bone.</summary>
    public static float ReachOf(AIActor actor, Transform? bone) =>
        bone == null ? 0 : Vector3.Distance(actor.Position, bone.Position);
}
