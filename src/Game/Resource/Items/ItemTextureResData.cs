/*
 * Extracts an image by name and keeps it in _Texture until the next Init.
 */
namespace DEZidaz;

/// <summary>Image of a list item, loaded from an archive.</summary>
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
        // Names it after its full address, such as "RS_DATA/Icons/Star".
        if (_Texture != null)
            _Texture.Name = $"{_ResBundleName}/{_ResName}";
        return _Texture;
    }
}
