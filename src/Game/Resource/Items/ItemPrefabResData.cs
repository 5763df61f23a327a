namespace DEZidaz;

/// <summary>Model or other template of a list item, loaded from an archive.</summary>
public class ItemPrefabResData : ItemResNameData
{
    public Template? _Prefab;

    public Template? Prefab => _Prefab;

    public override void Init(string? inPath)
    {
        _Prefab = null;
        base.Init(inPath);
    }

    public override Asset? LoadRes(Archive inBundle) => _Prefab = BundleLoader.LoadGameObject(inBundle, _ResName);
}
