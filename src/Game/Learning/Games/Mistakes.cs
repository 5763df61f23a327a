namespace ZVQMiniGames;

/// <summary>
/// Counts a child's mistakes since the last right answer. A repeated wrong choice is ignored for two seconds and during the words of
/// comfort, since the child hasn't thought again.
/// </summary>
public sealed class Mistakes
{
    private const float Echo = 2;
    private const float LongestComfort = 4;

    private object? mLast;
    private double mLastTime;

    public int pCount { get; private set; }

    /// <summary>Number of mistakes in the whole game.</summary>
    public int pTotal { get; private set; }

    /// <summary>True if a wrong choice merely repeats the last one and shouldn't count.</summary>
    public bool IsEcho(object wrong) =>
        Equals(wrong, mLast) && Clock.Game - mLastTime < (Speech.pIsSpeaking ? LongestComfort : Echo);

    /// <param name="wrong">What was chosen, if it was a single thing.</param>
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
