namespace DEZidaz;

/// <summary>A part of a previewed object to which a camera can go.</summary>
[SceneRecord]
public class ObjectPathMap
{
    public string _Name = "";

    /// <summary>Below the previewed root.</summary>
    public string _Path = "";
    public Vector3 _Offset;
}
