namespace DEZidaz;

/// <summary>Keeps one of two objects, depending on whether the screen is wide, and destroys the other.</summary>
public class DisplayBasedObjectActivator : Component
{
    private const float WidestNormal = 1.5f;

    /// <summary>Camera whose aspect ratio counts; the main camera if null.</summary>
    public Camera? _Camera;
    public SceneObject? _NormalDisplayObject;
    public SceneObject? _WideDisplayObject;

    /// <summary>New name for the object that is kept, unless empty.</summary>
    public string _ObjectName;

    protected override void OnCreate()
    {
        base.OnCreate();
        var (kept, other) = IsWideDisplay()
            ? (_WideDisplayObject, _NormalDisplayObject)
            : (_NormalDisplayObject, _WideDisplayObject);
        if (other != null)
            Destroy(other);
        if (kept == null)
            return;
        kept.Active = true;
        if (_ObjectName.Length > 0)
            kept.Name = _ObjectName;
    }

    public bool IsWideDisplay()
    {
        var camera = _Camera == null ? Camera.Main : _Camera;
        return camera != null && MathF.Round(camera.Aspect, 2) > WidestNormal;
    }
}
