namespace ZVQMiniGames.Measurement.BridgeBuilder;

/// <summary>A part of the bridge with its planks, and the pencils that lie there.</summary>
public sealed class BridgeBlock(int length, bool preConstructed)
{
    public List<SceneObject> pPlanks { get; } = [];
    public int pLength => length;
    public bool pPreConstructed => preConstructed;

    /// <summary>In the order in which they were laid.</summary>
    public List<Measurable> pAttatchedObjects { get; } = [];

    /// <summary>Position of the middle plank.</summary>
    public Vector3 pPosition =>
        pPlanks.ElementAtOrDefault((int)MathF.Round(pPlanks.Count * .5f)) is { } plank
            ? plank.Transform.Position
            : Vector3.Zero;

    public float pFilledLength => pAttatchedObjects.Sum(thing => thing.pLength);

    /// <summary>The pencils are exactly as long.</summary>
    public bool pCanConstruct => !preConstructed && pAttatchedObjects.Count > 0 && pFilledLength == length;
}
