namespace Zidaz;

/// <summary>Work on other threads, asked after between two ticks.</summary>
internal static class Background
{
    /// <summary>What ticks without a window wait for one task in all; enough on the busiest machine.</summary>
    public static TimeSpan Patience { get; set; } = TimeSpan.FromSeconds(30);

    /// <summary>Without a window a tick waits for it, so that tests and scripts see the same in every run.</summary>
    public static bool IsReady(Task task)
    {
        if (!task.IsCompleted && Stage.Headless)
            Task.WaitAny([task], Patience);
        return task.IsCompleted;
    }
}
