namespace Zidaz;

/// <summary>Collision filter: colliders and layers that pass through each other. Raycasts aren't affected.</summary>
internal sealed class IgnoredPairs
{
    private readonly HashSet<(ColliderBase, ColliderBase)> mPairs = [];
    private readonly int[] mLayers = new int[32];

    public bool Has(ColliderBase a, ColliderBase b) =>
        Has(a.Owner.Layer, b.Owner.Layer) || mPairs.Count > 0 && mPairs.Contains(Sort(a, b));

    public bool Has(int layer, int other) => (mLayers[layer] >> other & 1) != 0;

    public void Set(ColliderBase a, ColliderBase b, bool on)
    {
        if (on)
            mPairs.Add(Sort(a, b));
        else
            mPairs.Remove(Sort(a, b));
        // Marks both as changed, because contacts are only updated for changed colliders.
        a.Invalidate();
        b.Invalidate();
    }

    public void Set(int layer, int other, bool on)
    {
        mLayers[layer] = on ? mLayers[layer] | 1 << other : mLayers[layer] & ~(1 << other);
        mLayers[other] = on ? mLayers[other] | 1 << layer : mLayers[other] & ~(1 << layer);
    }

    public void Remove(ColliderBase collider)
    {
        if (mPairs.Count > 0)
            mPairs.RemoveWhere(pair => ReferenceEquals(pair.Item1, collider) || ReferenceEquals(pair.Item2, collider));
    }

    public void Clear()
    {
        mPairs.Clear();
        Array.Clear(mLayers);
    }

    private static (ColliderBase, ColliderBase) Sort(ColliderBase a, ColliderBase b) =>
        a.Serial < b.Serial ? (a, b) : (b, a);
}
