namespace DEZidaz;

/// <summary>What both kinds of singleton do when they start.</summary>
internal static class SurplusCopy
{
    /// <summary>Destroys the newcomer's object if another copy lives; copies that are already condemned don't count.</summary>
    public static void Remove<T>(Component newcomer)
        where T : Component
    {
        if (Stage.Count<T>() < 2)
            return;
        Log.Warn($"{newcomer.Name} has been destroyed because another object already has the same component.");
        StageObject.Destroy(newcomer.Owner);
    }
}
