namespace DEZidaz.Content;

/// <summary>What is said first.</summary>
public class Prompt
{
    public List<Asset>? Parts;
}
