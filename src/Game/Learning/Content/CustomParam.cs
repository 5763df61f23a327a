namespace DEZidaz.Content;

/// <summary>A value that a caller adds.</summary>
public class CustomParam(string? key, string? value)
{
    public string? Key = key;
    public string? Value = value;
}
