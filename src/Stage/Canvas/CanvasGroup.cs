namespace Zidaz;

/// <summary>Fades all that stands below it.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha
    {
        get;
        set => Picture.Change(ref field, value);
    } = 1;

    /// <summary>False lets pointers pass through.</summary>
    public bool IsTarget { get; set; } = true;

    protected override void OnEnable() => Picture.Change();

    protected override void OnDisable() => Picture.Change();
}
