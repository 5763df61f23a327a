namespace DEZidaz.Certificate;

/// <summary>Pictures for the certificate of a land.</summary>
[SceneRecord]
public class MapsData
{
    /// <summary>Name of the land in the curriculum, and in the saved data.</summary>
    public string _Name = "";

    /// <summary>Name of the land on the screen.</summary>
    public string _DisplayName = "";

    /// <summary>Path of the icon, "kind/bundle/picture".</summary>
    public string _IconURL = "";

    /// <summary>Path of the certificate's background, "kind/bundle/picture".</summary>
    public string _BackgroundImageURL = "";
}
