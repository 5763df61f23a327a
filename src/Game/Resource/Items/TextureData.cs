namespace DEZidaz;

/// <summary>Image of a list item, loaded by its address.</summary>
public class TextureData : AssetData
{
    public Texture? _Texture;

    public override void Init(string? inURL)
    {
        _Texture = null;
        base.Init(inURL);
    }

    public override void LoadContent(object? inObject) => _Texture = Take<Texture>(inObject);
}
