namespace ZVQMiniGames;

/// <summary>
/// What a child got wrong since the last right answer. Who chooses the same wrong thing again within two seconds, or while the comfort is
/// still spoken, hasn't thought again: that is no new mistake.
/// </summary>
public sealed class Mistakes
{
    private const float Echo = 2;
    private const float LongestComfort = 4;

    private object? mLast;
    private double mLastTime;

    public int pCount { get; private set; }

    /// <summary>In the whole game.</summary>
    public int pTotal { get; private set; }

    public bool IsEcho(object wrong) =>
        Equals(wrong, mLast) && Clock.Game - mLastTime < (Speech.pIsSpeaking ? LongestComfort : Echo);

    /// <param name="wrong">What was chosen, if it was one thing.</param>
    public void Add(object? wrong)
    {
        mLast = wrong;
        mLastTime = Clock.Game;
        pCount++;
        pTotal++;
    }

    public void Clear()
    {
        mLast = null;
        pCount = 0;
    }
}
