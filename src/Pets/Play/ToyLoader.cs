namespace DEZidaz.Pet.Activity;

/// <summary>
/// Loads an item's model and builds a toy from it. The behavior comes from a template per toy type, so any item in the
/// shop can be played with.
/// </summary>
public class ToyLoader
{
    private static readonly Dictionary<PetToyType, (string Template, float Size)> mKinds = new()
    {
        [PetToyType.BALL] = ("PfToyBall", .16f),
        [PetToyType.CHEWTOY] = ("PfToyChew", .17f),
        [PetToyType.TOW] = ("PfToyRope", 0),
        [PetToyType.BRUSH] = ("PfToyBrush", 0),
        [PetToyType.LASER] = ("PfToyLight", .16f),
        [PetToyType.FOODBOWL] = ("PfToyBowl", .13f),
        [PetToyType.FOODBOTTLE] = ("PfToyFood", .2f),
        [PetToyType.FOODCUP] = ("PfToyFood", .2f),
        [PetToyType.FOODFIREBERRY] = ("PfToyFood", .12f),
    };

    private Template? mModel;

    public bool pIsReady { get; private set; }

    public void Load(string inAddress)
    {
        pIsReady = false;
        mModel = null;
        if (inAddress.Split('/') is not [var place, var archive, var name])
        {
            pIsReady = true;
            return;
        }
        ResourceManager.LoadAssetFromBundle(
            $"{place}/{archive}",
            name,
            Loaded<Template>.Then(model =>
            {
                mModel = model;
                pIsReady = true;
            }),
            typeof(Template)
        );
    }

    /// <summary>Returns null for items that pets can't use. A toy may name a template of its own.</summary>
    public SceneObject? Make(PetToyType inType, string inOwnTemplate = "")
    {
        if (!mKinds.TryGetValue(inType, out var kind))
            return null;
        if (
            ResourceManager.LoadAssetFromResources<Template>(inOwnTemplate.Length > 0 ? inOwnTemplate : kind.Template)
            is not { } template
        )
            return null;
        var toy = template.Copy();
        if (mModel == null || toy.FindChild("Look") is not { } place)
            return toy;
        // Scale a child object, since clips may animate "Look" itself.
        Fit(mModel, new SceneObject("Size", place), kind.Size);
        return toy;
    }

    /// <summary>Scales the model to the size of its toy type and centers it.</summary>
    private static void Fit(Template template, SceneObject place, float size)
    {
        var model = template.Copy(place);
        model.Transform.ResetPlace();
        Bounds? box = null;
        foreach (var renderer in model.GetAllBelow<Renderer>(inactive: true))
            box = box?.Including(renderer.WorldBox) ?? renderer.WorldBox;
        if (box is not { } whole)
            return;
        model.Transform.Position += place.Transform.Position - whole.Center;
        place.Transform.LocalScale = new Vector3(size / Math.Max(whole.Size.X, Math.Max(whole.Size.Y, whole.Size.Z)));
    }
}
