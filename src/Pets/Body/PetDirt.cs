namespace DEZidaz.Pet;

using DEZidaz.Graphics;

/// <summary>
/// The mud on a pet's coat: layers that are fetched when the first one is needed, and laid over the coat's own texture.
/// </summary>
internal sealed class PetDirt(RaisedPet pet, PetCoat coat)
{
    /// <summary>They were asked for.</summary>
    public bool IsLoaded { get; private set; }

    /// <summary>The cleanest first.</summary>
    public Texture?[]? Layers { get; private set; }

    public Bitmap?[] Bitmaps { get; } = new Bitmap?[Mud.Layers];

    /// <summary>The coat with what lies on it.</summary>
    public Bitmap? Shown { get; private set; }

    /// <summary>The layer that shows; -1 for a clean coat.</summary>
    public int Index { get; private set; } = -1;

    public void Show(float cleanness, RaisedPetTypeInfo type)
    {
        var layer = Mud.LayerOf(cleanness);
        if (!IsLoaded)
        {
            // A clean pet needs no mud yet.
            if (layer < 0)
                return;
            IsLoaded = true;
            ResourceManager.Load(
                type._PetTextureRes,
                Loaded<Archive>.Then(pet, pet.OnTextureResLoadingEvent),
                inDontDestroy: true
            );
        }
        else if (Layers == null)
        {
            Log.Warn("Please setup pet dirty skin texture array.");
        }
        else if (layer != Index)
        {
            Index = layer;
            Lay(layer);
        }
    }

    public void Take(Archive archive) =>
        Layers = [
            .. Enumerable
                .Range(1, Mud.Layers)
                .Select(layer => archive.Load($"PetDirtTex0{layer}", typeof(Texture)) as Texture),
        ];

    private void Lay(int layer)
    {
        if (pet.pData is not { } data)
            return;
        if (data.pTextureBMP == null || data.pTextureBMP.GetTexture() == null)
            data.pTextureBMP = new Bitmap(data.pTexture ?? Mud.MakePlainCoat());
        var clean = data.pTextureBMP;
        Shown ??= new Bitmap(new Texture(clean._Width, clean._Height, mipmaps: true));
        Mud.Lay(clean, layer < 0 ? null : Find(layer), Shown);
        coat.Show(pet.Owner, Shown.GetTexture());
    }

    private Bitmap? Find(int layer)
    {
        if (Layers![layer].OrNull() is not { } mud)
            return null;
        return Bitmaps[layer] ??= new Bitmap(
            coat.FindBody(pet.Owner) is SkinnedRenderer skin && skin.Mesh != null
                ? CoatTailor.Soil(skin.Mesh, mud)
                : mud
        );
    }
}
