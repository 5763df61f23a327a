namespace DEZidaz;

/// <summary>Steps that the server never heard of, kept on the device until it answers again.</summary>
internal static class UnsentTasks
{
    private static string Name => "Unsent tasks " + UserInfo.pInstance?.UserID;

    public static bool pIsEmpty => !StoredSettings.Has(Name);

    public static void Keep(AchievementTask[] tasks) =>
        StoredSettings.Set(
            Name,
            Utilities.ProcessSendObject(new AchievementTaskSetRequest { AchievementTaskSet = [.. Read(), .. tasks] })
        );

    /// <summary>Gives and forgets all of the child's.</summary>
    public static AchievementTask[] Take()
    {
        var tasks = Read();
        StoredSettings.Delete(Name);
        return tasks;
    }

    private static AchievementTask[] Read() =>
        StoredSettings.Has(Name)
            ? Utilities.DeserializeFromXml<AchievementTaskSetRequest>(StoredSettings.GetText(Name))?.AchievementTaskSet
                ?? []
            : [];
}
