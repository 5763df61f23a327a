namespace DEZidaz.Avatar;

/// <summary>How the figure looked before each change, so that a child can go back step by step.</summary>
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

    /// <summary>The last one, which is then forgotten; null without any.</summary>
    public AvatarData? Take()
    {
        if (pIsEmpty)
            return null;
        var look = mSteps[^1];
        mSteps.RemoveAt(mSteps.Count - 1);
        return look;
    }
}
