namespace DEZidaz;

/// <summary>Named part of a previewed object to which the camera can zoom.</summary>
[SceneRecord]
public class ObjectPathMap
{
    public string _Name = "";

    /// <summary>Path of the part below the root of the previewed object.</summary>
    public string _Path = "";
    public Vector3 _Offset;
}
