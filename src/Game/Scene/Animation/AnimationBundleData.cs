namespace DEZidaz;

/// <summary>Where the animations of a kind are found.</summary>
[SceneRecord]
public class AnimationBundleData
{
    /// <summary>By which owners look it up.</summary>
    public string _Type = "";

    /// <summary>"archive/folder/asset"; empty when there is nothing to load.</summary>
    public string _Path = "";

    public static AnimationBundleData? Find(string type, AnimationBundleData[]? datas) =>
        Array.Find(datas ?? [], data => data._Type == type);
}
