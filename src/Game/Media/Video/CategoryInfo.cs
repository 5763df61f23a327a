namespace DEZidaz.Video;

/// <summary>Category of films, shown as a tab.</summary>
public class CategoryInfo
{
    public string Name = "";
    public int ID;
    public string IconUrl = "";
    public string RolloverVo = "";
}
