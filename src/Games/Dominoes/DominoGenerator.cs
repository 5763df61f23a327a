namespace ZVQMiniGames.Dominoes;

/// <summary>Words that aren't dealt yet, and dominoes made of them: never two words on one that belong together, if others are left.</summary>
public sealed class DominoGenerator(IEnumerable<RhymData> words)
{
    private readonly List<RhymData> mRhymesData = [.. words];

    public bool pHasDominoToDraw => mRhymesData.Count > 1;

    public int pDominoToDrawCount => mRhymesData.Count / 2;

    /// <summary>Null when the words have run out.</summary>
    public Bone? GetDominoPipsData()
    {
        if (!pHasDominoToDraw) return null;
        var left = mRhymesData[0];
        mRhymesData.RemoveAt(0);
        var right = mRhymesData.Find(word => word.pMatchId != left.pMatchId) ?? mRhymesData[0];
        mRhymesData.Remove(right);
        return new Bone(left, right);
    }
}
