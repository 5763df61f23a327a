namespace DEZidaz;

[SceneRecord]
public class ImageColorData
{
    /// <summary>The path below the screen.</summary>
    public string _Name = "";
    public Color _Color = Color.White;
}
