namespace DEZidaz.Graphics;

/// <summary>Scrolls the texture of a surface, such as water or a conveyor belt.</summary>
public class ScrollUV : Component
{
    /// <summary>Shared material to animate; only this renderer's instance of it changes.</summary>
    public Material? _Material;

    /// <summary>Texture widths per second.</summary>
    public float _USpeed;

    /// <summary>Texture heights per second.</summary>
    public float _VSpeed;

    public Material? pMaterial { get; private set; }

    protected override void Start()
    {
        base.Start();
        if (_Material == null || Get<Renderer>() is not { } renderer)
            return;
        pMaterial = Array.Find(renderer.Materials, one => one.Name == _Material.Name + " (Instance)");
        if (pMaterial != null && pMaterial.MainTexture != null)
            pMaterial.MainTexture.Repeats = true;
    }

    protected override void Update()
    {
        if (pMaterial == null)
            return;
        var offset = pMaterial.MainOffset + new Vector2(_USpeed, _VSpeed) * Clock.Delta;
        pMaterial.MainOffset = new Vector2(Wrap(offset.X), Wrap(offset.Y));
    }

    private static float Wrap(float value) => MathF.Abs(value) > 1 ? value - MathF.Truncate(value) : value;
}
