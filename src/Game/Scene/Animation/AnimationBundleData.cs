namespace DEZidaz;

/// <summary>Address of the animations of one type.</summary>
[SceneRecord]
public class AnimationBundleData
{
    /// <summary>Key by which <see cref="Find"/> selects the entry.</summary>
    public string _Type = "";

    /// <summary>"archive/folder/asset", or empty if there is nothing to load.</summary>
    public string _Path = "";

    public static AnimationBundleData? Find(string type, AnimationBundleData[]? datas) =>
        Array.Find(datas ?? [], data => data._Type == type);
}
