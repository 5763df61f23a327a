namespace Zidaz;

/// <summary>A text or data file.</summary>
public sealed class TextAsset : Asset
{
    public byte[] Bytes { get; internal init; } = [];

    public string Text => System.Text.Encoding.UTF8.GetString(Bytes);

    public override string ToString() => Text;
}
