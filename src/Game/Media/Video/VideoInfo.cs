namespace DEZidaz.Video;

/// <summary>A film of the child's list.</summary>
public class VideoInfo
{
    public string Title = "";

    /// <summary>The "ID" of a category.</summary>
    public int CategoryId;
    public string VideoUrl = "";
    public string IconUrl = "";
    public string RolloverVo = "";

    public string pVideoUrl => ResourceManager.ParseURL(VideoUrl);
}
