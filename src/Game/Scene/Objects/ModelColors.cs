namespace DEZidaz;

/// <summary>Colors the regions of a model, such as the coat, belly and markings of a pet.</summary>
public class ModelColors : Component
{
    private static readonly string[] Regions = ["_PrimaryColor", "_SecondaryColor", "_TertiaryColor"];

    public Color[] _Colors;

    protected override void Start()
    {
        foreach (var renderer in Owner.GetAllBelow<Renderer>(inactive: true))
            for (var i = 0; i < Math.Min(_Colors.Length, Regions.Length); i++)
                renderer.Material!.Set(Regions[i], _Colors[i]);
    }
}
