namespace DEZidaz;

/// <summary>Steps that the server never heard of, kept on the device until it answers again.</summary>
internal static class UnsentTasks
{
    public static bool pIsEmpty => !StoredSettings.Has(Name(UserInfo.pInstance?.UserID));

    /// <summary>For the child that took them, who may have left by now.</summary>
    public static void Keep(string? child, AchievementTask[] tasks) =>
        StoredSettings.Set(
            Name(child),
            Utilities.ProcessSendObject(
                new AchievementTaskSetRequest { AchievementTaskSet = [.. Read(child), .. tasks] }
            )
        );

    /// <summary>Gives and forgets all of the child's.</summary>
    public static AchievementTask[] Take()
    {
        var child = UserInfo.pInstance?.UserID;
        var tasks = Read(child);
        StoredSettings.Delete(Name(child));
        return tasks;
    }

    private static string Name(string? child) => "Unsent tasks " + child;

    private static AchievementTask[] Read(string? child) =>
        StoredSettings.Has(Name(child))
            ? Utilities
                .DeserializeFromXml<AchievementTaskSetRequest>(StoredSettings.GetText(Name(child)))
                ?.AchievementTaskSet
                ?? []
            : [];
}
