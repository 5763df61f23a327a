namespace DEZidaz;

/// <summary>Saved values of a canvas.</summary>
public class CanvasComp : UIComponent
{
    public CanvasMode RenderMode;
    public int SortOrder;
    public bool PixelPerfect;
    public bool OverridePixelPerfect;

    public CanvasComp() { }

    public CanvasComp(Canvas canvas)
    {
        Type = CanvasCompName;
        RenderMode = canvas.Mode;
        SortOrder = canvas.Order;
        PixelPerfect = canvas.PixelPerfect;
    }

    public override void ApplyTo(SceneObject target)
    {
        if (target.Get<Canvas>() is not { } canvas)
            return;
        canvas.PixelPerfect = PixelPerfect;
        if (OverridePixelPerfect)
            canvas.Mode = RenderMode;
        canvas.Order = SortOrder;
    }
}
