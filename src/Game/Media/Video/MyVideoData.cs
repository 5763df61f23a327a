namespace DEZidaz.Video;

/// <summary>The films of a grade, as its file states them.</summary>
public class MyVideoData
{
    public List<CategoryInfo> CategoryInfo = [];
    public List<VideoInfo> VideosInfo = [];

    public CategoryInfo? GetCategory(int id) => CategoryInfo.Find(category => category.ID == id);
}
