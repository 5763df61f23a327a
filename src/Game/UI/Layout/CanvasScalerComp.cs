namespace DEZidaz;

/// <summary>Saved values of a canvas scaler. The modes are stored but have no effect, since the screen always has the same units.</summary>
public class CanvasScalerComp : UIComponent
{
    public Vector2 ScalerResolution;
    public int UIScaleMode;
    public int ScreenMatchMode;

    public CanvasScalerComp() { }

    public CanvasScalerComp(CanvasScaler scaler)
    {
        Type = CanvasScalerCompName;
        ScalerResolution = scaler.ReferenceResolution;
    }

    public override void ApplyTo(SceneObject target)
    {
        if (target.Get<CanvasScaler>() is { } scaler)
            scaler.ReferenceResolution = ScalerResolution;
    }
}
