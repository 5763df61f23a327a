namespace DEZidaz.ParentCenter;

/// <summary>Curriculum of a school year, or one of its topics.</summary>
public class CurriculumData
{
    public LocaleString? Name;
    public LocaleString? Description;
    public Content[]? Assets;
    public CurriculumData[]? SubGroups;

    /// <summary>Returns the address of the topic's picture, or null if there is none.</summary>
    public string? GetPicture() => Assets?.FirstOrDefault(asset => asset.Type == "Image")?.Url;
}
