namespace ZVQMiniGames.Measurement.BridgeBuilder;

/// <summary>State of one section of the bridge: its planks, and the pencils that lie on it.</summary>
public sealed class BridgeBlock(int length, bool preConstructed)
{
    public List<SceneObject> pPlanks { get; } = [];
    public int pLength => length;
    public bool pPreConstructed => preConstructed;

    /// <summary>In the order in which they were placed.</summary>
    public List<Measurable> pAttatchedObjects { get; } = [];

    /// <summary>Position of the middle plank.</summary>
    public Vector3 pPosition =>
        pPlanks.ElementAtOrDefault((int)MathF.Round(pPlanks.Count * .5f)) is { } plank
            ? plank.Transform.Position
            : Vector3.Zero;

    public float pFilledLength => pAttatchedObjects.Sum(thing => thing.pLength);

    /// <summary>True if the pencils on it add up to exactly its length.</summary>
    public bool pCanConstruct => !preConstructed && pAttatchedObjects.Count > 0 && pFilledLength == length;
}
