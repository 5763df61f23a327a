namespace Zidaz;

/// <summary>Helper for tasks on background threads, whose completion is polled between ticks.</summary>
internal static class BackgroundTasks
{
    /// <summary>Timeout for one task when running without a window. Long enough for a very busy machine.</summary>
    public static TimeSpan Timeout { get; set; } = TimeSpan.FromSeconds(30);

    /// <summary>True if the task has completed. Without a window it blocks until then, so that tests and scripts are deterministic.</summary>
    public static bool IsReady(Task task)
    {
        if (!task.IsCompleted && Stage.Headless)
            Task.WaitAny([task], Timeout);
        return task.IsCompleted;
    }
}
