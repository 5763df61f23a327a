namespace DEZidaz.AI;

/// <summary>Where somebody on the ground looks.</summary>
internal static class AITurns
{
    private const float Nothing = 1e-5f;

    /// <summary>To a place; on it, ahead.</summary>
    public static Quaternion Toward(AIActor actor, Vector3 place) =>
        Along(place - actor.Position) ?? Along(actor.transform.Forward) ?? actor.transform.Rotation;

    public static Quaternion? Along(Vector3 way) =>
        AIEvaluator.Flat(way) is var flat && flat.Length() > Nothing ? Maths.Look(flat) : null;
}
