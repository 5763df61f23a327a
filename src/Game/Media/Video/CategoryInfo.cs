namespace DEZidaz.Video;

/// <summary>A tab of the list of films.</summary>
public class CategoryInfo
{
    public string Name = "";
    public int ID;
    public string IconUrl = "";
    public string RolloverVo = "";
}
