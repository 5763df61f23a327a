namespace DEZidaz.Avatar;

/// <summary>Undo history of the wardrobe: the looks before each change.</summary>
public class LookHistory
{
    private const int Longest = 50;

    private readonly List<AvatarData> mSteps = [];

    public bool pIsEmpty => mSteps.Count == 0;

    public void Add(AvatarData look)
    {
        if (mSteps.Count == Longest)
            mSteps.RemoveAt(0);
        mSteps.Add(look);
    }

    /// <summary>Removes the latest look and returns it; null if there is none.</summary>
    public AvatarData? Take()
    {
        if (pIsEmpty)
            return null;
        var look = mSteps[^1];
        mSteps.RemoveAt(mSteps.Count - 1);
        return look;
    }
}
