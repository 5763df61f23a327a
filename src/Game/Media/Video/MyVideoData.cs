namespace DEZidaz.Video;

/// <summary>List of films for a school year, as read from its JSON file.</summary>
public class MyVideoData
{
    public List<CategoryInfo> CategoryInfo = [];
    public List<VideoInfo> VideosInfo = [];

    public CategoryInfo? GetCategory(int id) => CategoryInfo.Find(category => category.ID == id);
}
