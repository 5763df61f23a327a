namespace Zidaz;

/// <summary>A coloured line round the models of its object and of those below; on and off with the component.</summary>
public sealed class Outline : Component
{
    public Color Color
    {
        get;
        set => Picture.Change(ref field, value);
    } = new(1, .85f, .2f);

    /// <summary>In units of the screen, however far away the object is.</summary>
    public float Width
    {
        get;
        set => Picture.Change(ref field, value);
    } = 5;

    protected override void OnEnable() => Picture.Change();

    protected override void OnDisable() => Picture.Change();
}
