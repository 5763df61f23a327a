namespace DEZidaz.Content;

/// <summary>Assets of a spoken prompt.</summary>
public class Prompt
{
    public List<Asset>? Parts;
}
