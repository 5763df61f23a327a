namespace Zidaz;

/// <summary>Sets the opacity of everything below this object.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = 1;

    /// <summary>If false, pointers pass through everything below this object.</summary>
    public bool IsTarget { get; set; } = true;

    protected override void OnEnable() => FramePainter.Invalidate();

    protected override void OnDisable() => FramePainter.Invalidate();
}
