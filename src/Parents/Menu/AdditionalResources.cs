namespace DEZidaz.ParentCenter;

/// <summary>List of links for parents.</summary>
public class AdditionalResources : SettingsAsset
{
    public List<ResourcesData> _ResourcesData;

    public ResourcesData? GetData(string key) => _ResourcesData.Find(data => data._Key == key);
}
