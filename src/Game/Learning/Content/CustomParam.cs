namespace DEZidaz.Content;

/// <summary>Additional request parameter as a key-value pair.</summary>
public class CustomParam(string? key, string? value)
{
    public string? Key = key;
    public string? Value = value;
}
