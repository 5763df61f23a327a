namespace DEZidaz;

/// <summary>Paints the regions of a model: the coat, belly and marks of a pet, for example.</summary>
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
