namespace DEZidaz.ParentCenter;

/// <summary>What is learned in a school year, or one topic of it.</summary>
public class CurriculumData
{
    public LocaleString? Name;
    public LocaleString? Description;
    public Content[]? Assets;
    public CurriculumData[]? SubGroups;

    /// <summary>None without a picture.</summary>
    public string? GetPicture() => Assets?.FirstOrDefault(asset => asset.Type == "Image")?.Url;
}
