namespace DEZidaz.Content;

/// <summary>A setting by name.</summary>
public class Attribute
{
    public string? Key;
    public string? Value;
}
