namespace DEZidaz;

/// <summary>A list item's picture.</summary>
public class ItemTextureResData : ItemResNameData
{
    public Texture? _Texture;

    public override void Init(string? inPath)
    {
        _Texture = null;
        base.Init(inPath);
    }

    public override Asset? LoadRes(Archive inBundle)
    {
        _Texture = BundleLoader.LoadTexture(inBundle, _ResName);
        if (_Texture != null)
            _Texture.Name = $"{_ResBundleName}/{_ResName}";
        return _Texture;
    }
}
