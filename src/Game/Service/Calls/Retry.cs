namespace DEZidaz;

/// <summary>What the server didn't take is sent again after a while, which grows with each failure.</summary>
public static class Retry
{
    // Seconds.
    private const float FirstPause = 5;
    private const float LongestPause = 120;

    /// <param name="failures">In a row, before this one.</param>
    public static float PauseAfter(int failures) => Math.Min(FirstPause * MathF.Pow(2, failures), LongestPause);
}
