namespace DEZidaz;

/// <summary>Retry policy for failed server calls: exponential backoff.</summary>
public static class Retry
{
    // Pause after the first failure, in seconds.
    private const float FirstPause = 5;

    // Upper limit for the pause, in seconds.
    private const float LongestPause = 120;

    /// <param name="failures">Number of consecutive failures before this one.</param>
    public static float PauseAfter(int failures) => Math.Min(FirstPause * MathF.Pow(2, failures), LongestPause);
}
