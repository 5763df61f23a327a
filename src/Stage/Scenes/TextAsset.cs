namespace Zidaz;

/// <summary>A text or data file.</summary>
public sealed class TextAsset : Asset
{
    public byte[] Bytes { get; internal init; } = [];

    public string Text => Texts.Read(Bytes);

    public override string ToString() => Text;
}
