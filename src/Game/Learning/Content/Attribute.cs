namespace DEZidaz.Content;

/// <summary>Key-value pair that configures a piece of content.</summary>
public class Attribute
{
    public string? Key;
    public string? Value;
}
