namespace DEZidaz.ParentCenter;

/// <summary>A link for parents; "{0}" in its caption is the product's name.</summary>
[SceneRecord]
public class ResourcesData
{
    public string _Key = "";
    public string _Value = "";
    public string _Url = "";
}
