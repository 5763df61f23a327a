namespace DEZidaz.Certificate;

/// <summary>How a land's certificate looks.</summary>
[SceneRecord]
public class MapsData
{
    /// <summary>As the curriculum names the land.</summary>
    public string _Name = "";

    /// <summary>Addresses of pictures, "archive/folder/picture".</summary>
    public string _IconURL = "";
    public string _BackgroundImageURL = "";
}
