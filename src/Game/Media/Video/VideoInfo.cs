namespace DEZidaz.Video;

/// <summary>Film in the child's list.</summary>
public class VideoInfo
{
    public string Title = "";

    /// <summary>ID of a category: see <see cref="CategoryInfo"/>.</summary>
    public int CategoryId;
    public string VideoUrl = "";
    public string IconUrl = "";
    public string RolloverVo = "";

    public string pVideoUrl => ResourceManager.ParseURL(VideoUrl);
}
