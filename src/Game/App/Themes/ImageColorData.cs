namespace DEZidaz;

/// <summary>Color of an image on a screen.</summary>
[SceneRecord]
public class ImageColorData
{
    /// <summary>Path of the image's object below the screen.</summary>
    public string _Name = "";
    public Color _Color = Color.White;
}
