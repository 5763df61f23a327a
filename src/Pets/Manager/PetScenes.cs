namespace DEZidaz.Pet;

/// <summary>The child's pet comes along into places of the game, too, which don't know of pets.</summary>
internal static class PetScenes
{
    private const string Key = "PetScenes";
    private const string Manager = "PfRaisedPetManager";

    /// <summary>Called as each level begins. A place that has its own manager keeps it.</summary>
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
