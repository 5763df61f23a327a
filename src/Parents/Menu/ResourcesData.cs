namespace DEZidaz.ParentCenter;

/// <summary>Link for parents; "{0}" in its caption stands for the product's name.</summary>
[SceneRecord]
public class ResourcesData
{
    public string _Key = "";
    public string _Value = "";
    public string _Url = "";
}
