/*
 * Fits a rectangle to its content during the layout pass. Enabling the component or changing a
 * flag on a live object only requests a step; the size changes later, in Arrange. A layout group
 * that still exists takes precedence over a text.
 */
namespace Zidaz;

/// <summary>Adapts the size of its rectangle to the text or layout group on the same object.</summary>
[Needs(typeof(RectTransform))]
public sealed class SizeFitter : Component, ILayoutStep
{
    public bool Width
    {
        get;
        set => Set(ref field, value);
    }

    public bool Height
    {
        get;
        set => Set(ref field, value);
    } = true;

    bool ILayoutStep.IsRequested { get; set; }

    void ILayoutStep.Register()
    {
        ((RectTransform)Transform).Fitter = this;
        CanvasLayout.Request(this);
    }

    void ILayoutStep.Arrange()
    {
        if (!Enabled)
            return;
        var rect = (RectTransform)Transform;
        if (rect.Group is { IsDestroyed: false } group)
        {
            var size = group.PreferredSize;
            if (Width)
                rect.SetSize(0, size.X);
            if (Height)
                rect.SetSize(1, size.Y);
        }
        else if (Get<Text>() is { } text)
        {
            // Measured without a width limit, so the rectangle's present width doesn't affect the
            // result.
            if (Width)
                rect.SetSize(0, text.Measure(float.PositiveInfinity).X);
            // Read only after the width is set, whereas a group's size is read once, before both.
            if (Height)
                rect.SetSize(1, text.PreferredSize.Y);
        }
    }

    protected override void OnEnable() => CanvasLayout.Request(this);

    private void Set(ref bool field, bool value)
    {
        field = value;
        if (Owner is { IsLive: true })
            CanvasLayout.Request(this);
    }
}
