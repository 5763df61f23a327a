namespace DEZidaz.AI;

/// <summary>Rotations about the vertical axis, for actors on the ground.</summary>
internal static class AITurns
{
    private const float Nothing = 1e-5f;

    /// <summary>Rotation that faces a position; the current heading if the actor stands on it.</summary>
    public static Quaternion Toward(AIActor actor, Vector3 place) =>
        Along(place - actor.Position) ?? Along(actor.transform.Forward) ?? actor.transform.Rotation;

    /// <summary>Rotation along a direction; null if the direction is vertical or zero.</summary>
    public static Quaternion? Along(Vector3 way) =>
        AIEvaluator.Flat(way) is var flat && flat.Length() > Nothing ? Maths.Look(flat) : null;
}
