namespace DEZidaz;

/// <summary>Keeps one object on wide screens, the other one on all others.</summary>
public class DisplayBasedObjectActivator : Component
{
    private const float WidestNormal = 1.5f;

    /// <summary>The main camera without one.</summary>
    public Camera? _Camera;
    public SceneObject? _NormalDisplayObject;
    public SceneObject? _WideDisplayObject;

    /// <summary>Given to the one that stays, unless empty.</summary>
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
