namespace DEZidaz.Pet;

/// <summary>Adds pets to scenes that have no pet manager of their own; the configuration lists them.</summary>
internal static class PetScenes
{
    private const string Key = "PetScenes";
    private const string Manager = "PfRaisedPetManager";

    /// <summary>Called at the start of each level.</summary>
    public static void BringManager()
    {
        if (GameConfig.GetKeyValues(Key)?.Contains(ResourceManager.pCurrentLevel) != true)
            return;
        if (Stage.FindAll<RaisedPetManager>().Exists(manager => manager != RaisedPetManager.pInstance))
            return;
        var template = ResourceManager.LoadAssetFromResources<Template>(Manager);
        if (template != null)
            template.Copy().Name = Manager;
    }
}
