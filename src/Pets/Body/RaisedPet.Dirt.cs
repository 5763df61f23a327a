/*
 * Turns a cleanness from 0 to 1 into one of four layers of mud and shows it on the coat.
 * SetCleaness starts loading the mud when the first layer is needed; OnTextureResLoadingEvent
 * stores the layers and calls SetCleaness again with the value kept meanwhile. ShowDirt then lays
 * coat and mud into a bitmap of their own, so that the coat in the pet's data stays without mud
 * and can be shown again.
 */
namespace DEZidaz.Pet;

using DEZidaz.Graphics;

/// <summary>The less clean it is, the more mud lies over its coat: four layers, changed at each quarter.</summary>
public partial class RaisedPet
{
    private const int DirtLayers = 4;
    private const int CoatSize = 256;

    /// <summary>How clean it looks.</summary>
    [NotInScene]
    public float _Cleaness = 1;

    /// <summary>
    /// Set when loading starts, not when it ends; mDirtyTextures tells whether the layers are
    /// there.
    /// </summary>
    [NotInScene]
    public bool mDirtTextureLoaded;

    [NotInScene]
    public Texture?[]? mDirtyTextures;

    /// <summary>
    /// Filled layer by layer, when each is first shown, and kept, since fitting mud to the mesh
    /// need not be done twice.
    /// </summary>
    [NotInScene]
    public Bitmap?[] mDirtyTexturesBMP = new Bitmap?[DirtLayers];

    [NotInScene]
    public Bitmap? mSkinTextureDirtyBMP;

    /// <summary>The layer that shows; -1 for a clean coat.</summary>
    [NotInScene]
    public int mDirtyIdx = -1;

    /// <summary>-1 above three quarters, 3 when nothing is clean any more.</summary>
    public static int GetDirtIndex(float inCleaness) => (int)((1 - Math.Clamp(inCleaness, 0, 1)) * DirtLayers) - 1;

    public void SetCleaness(float inCleaness)
    {
        if (pIsEggling)
            return;
        // Kept before the checks below, because the loading callback reads it to catch up.
        _Cleaness = inCleaness;
        if (pTypeInfo is not { } type)
            return;
        // A clean pet needs no mud yet.
        if (!mDirtTextureLoaded && GetDirtIndex(inCleaness) < 0)
            return;
        if (!mDirtTextureLoaded)
        {
            // Set before the call, so that further changes during loading don't ask for the
            // archive again.
            mDirtTextureLoaded = true;
            ResourceManager.Load(type._PetTextureRes, OnTextureResLoadingEvent, inDontDestroy: true);
            return;
        }
        if (mDirtyTextures == null)
        {
            Log.Warn("Please setup pet dirty skin texture array.");
            return;
        }
        _Cleaness = Math.Clamp(inCleaness, 0, 1);
        // Paints only when the layer changes. Cleanness .6 gives (1 - .6) * 4 = 1.6, cut to 1,
        // less 1: layer 0. At .55 it is still layer 0, and nothing is painted.
        if (GetDirtIndex(_Cleaness) is var index && index == mDirtyIdx)
            return;
        mDirtyIdx = index;
        ShowDirt(index);
    }

    public void OnTextureResLoadingEvent(
        string inURL,
        ResourceLoadEvent inEvent,
        float inProgress,
        object? inObject,
        object? inUserData
    )
    {
        if (inEvent != ResourceLoadEvent.COMPLETE || inObject is not Archive archive || this == null)
            return;
        // Index 0 holds PetDirtTex01. A texture that the archive lacks becomes null, and ShowDirt
        // then shows the coat without mud.
        mDirtyTextures =
        [
            .. Enumerable.Range(1, DirtLayers).Select(i => archive.Load($"PetDirtTex0{i}", typeof(Texture)) as Texture),
        ];
        SetCleaness(_Cleaness);
    }

    private static Texture Plain()
    {
        var plain = new Texture(CoatSize, CoatSize, mipmaps: true);
        plain.Pixels.Fill(Color.White);
        plain.Apply();
        return plain;
    }

    /// <summary>
    /// Only a skinned coat with a mesh gets mud tailored to it; others take the texture as it is.
    /// </summary>
    private Texture Fit(Texture mud) =>
        FindCoat(Owner) is SkinnedRenderer skin && skin.Mesh != null ? CoatTailor.Soil(skin.Mesh, mud) : mud;

    private void ShowDirt(int index)
    {
        if (pData is not { } data)
            return;
        if (data.pTextureBMP == null || data.pTextureBMP.GetTexture() == null)
        {
            // A coat of plain colours has no texture: the mud lies on white, which changes none of them.
            data.pTextureBMP = new Bitmap(data.pTexture ?? Plain());
        }
        var skin = data.pTextureBMP;
        mSkinTextureDirtyBMP ??= new Bitmap(new Texture(skin._Width, skin._Height, mipmaps: true));
        // Replaces colour and alpha alike, which wipes off the former layer. Without this step mud
        // would pile up, and a washed pet would stay dirty.
        CoatPainter.Lay(skin, mSkinTextureDirtyBMP, BlendOp.REPLACE, BlendOp.REPLACE);
        if (index >= 0 && mDirtyTextures![index].OrNull() is { } dirt)
            CoatPainter.Lay(
                mDirtyTexturesBMP[index] ??= new Bitmap(Fit(dirt)),
                mSkinTextureDirtyBMP,
                BlendOp.USEALPHA,
                BlendOp.NONE
            );
        mSkinTextureDirtyBMP.Apply(true);
        UpdateTexture(Owner, mSkinTextureDirtyBMP.GetTexture());
    }
}
