namespace DEZidaz;

public class CanvasComp : UIComponent
{
    public CanvasMode RenderMode;
    public int SortOrder;
    public bool PixelPerfect;
    public bool OverridePixelPerfect;

    public CanvasComp() { }

    public CanvasComp(Canvas canvas) =>
        (Type, RenderMode, SortOrder, PixelPerfect) = (CanvasCompName, canvas.Mode, canvas.Order, canvas.PixelPerfect);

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
