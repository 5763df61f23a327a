namespace DEZidaz.Pet;

using DEZidaz.Graphics;

/// <summary>
/// Dirt on a pet's coat, in four layers that follow its cleanliness in steps of a quarter. The textures are loaded on
/// demand and blended over the coat.
/// </summary>
internal sealed class PetDirt(RaisedPet pet, PetCoat coat)
{
    private const int LayerCount = 4;

    private const int CoatSize = 256;

    /// <summary>True once the textures have been requested.</summary>
    public bool IsLoaded { get; private set; }

    /// <summary>From the cleanest to the dirtiest.</summary>
    public Texture?[]? Layers { get; private set; }

    public Bitmap?[] Bitmaps { get; } = new Bitmap?[LayerCount];

    /// <summary>The coat with the dirt blended in.</summary>
    public Bitmap? Shown { get; private set; }

    /// <summary>Index of the current layer; -1 for a clean coat.</summary>
    public int Index { get; private set; } = -1;

    /// <summary>Maps cleanliness (0 to 1) to a layer: -1 above three quarters, 3 at 0.</summary>
    public static int LayerOf(float cleanness) => (int)((1 - Math.Clamp(cleanness, 0, 1)) * LayerCount) - 1;

    public void Show(float cleanness, RaisedPetTypeInfo type)
    {
        var layer = LayerOf(cleanness);
        if (!IsLoaded)
        {
            // Don't load the textures for a clean pet.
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
                .Range(1, LayerCount)
                .Select(layer => archive.Load($"PetDirtTex0{layer}", typeof(Texture)) as Texture),
        ];

    /// <summary>
    /// Coats without a texture only have plain colors: blend the dirt over white, which leaves those unchanged.
    /// </summary>
    private static Texture MakePlainCoat()
    {
        var plain = new Texture(CoatSize, CoatSize, mipmaps: true);
        plain.Pixels.Fill(Color.White);
        plain.Apply();
        return plain;
    }

    private void Lay(int layer)
    {
        if (pet.pData is not { } data)
            return;
        if (data.pTextureBMP == null || data.pTextureBMP.GetTexture() == null)
            data.pTextureBMP = new Bitmap(data.pTexture ?? MakePlainCoat());
        var clean = data.pTextureBMP;
        Shown ??= new Bitmap(new Texture(clean._Width, clean._Height, mipmaps: true));
        CoatPainter.Lay(clean, Shown, BlendOp.REPLACE, BlendOp.REPLACE);
        if (layer >= 0 && Find(layer) is { } mud)
            CoatPainter.Lay(mud, Shown, BlendOp.USEALPHA, BlendOp.NONE);
        Shown.Apply(true);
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
