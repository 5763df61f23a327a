/*
 * Shows the colors and textures of the state on a figure. UpdateShaders goes through hair, head
 * and clothes, sets their colors and calls SetTextureProperty for each texture. That method uses a
 * texture at once if it can, and otherwise requests it and lets a CustomInfo put it on the
 * material when it arrives. Requested paths collect in mLoadedTextures until
 * RemoveAllTextureProperty releases them. UpdateShaders doesn't clear mIsDirty, which is left to
 * its caller.
 */
namespace DEZidaz;

/// <summary>Part of the class that sets the colors and textures of a figure's materials.</summary>
public partial class CustomAvatarState
{
    // Material property of the eyebrows, which have the color of the hair.
    private const string BrowColor = "_HairColor";

    /// <summary>
    /// Null means that the part has no object on the figure or no renderer below it; callers then
    /// skip the part.
    /// </summary>
    public static Material? GetPartMaterial(SceneObject obj, string inType) =>
        AvatarData.GetPartObject(obj.Transform, inType, 0) is { } part
        && AvatarData.FindRenderer(part.Transform) is { } renderer
            ? renderer.Material
            : null;

    public void UpdateShaders(SceneObject avatar, AvatarData.InstanceInfo? inInstance)
    {
        // The list describes only the latest update. Requests still in progress hold their own
        // binding, so clearing it doesn't cancel them.
        mCustomParts.Clear();
        var part = AvatarData.pPartSettings;
        var own = pCustomAvatarSettings;
        var skin = mColors[own.SKINCOLOR_INDEX];
        var hairColor = mColors[own.HAIRCOLOR_INDEX];
        if (GetPartMaterial(avatar, part.AVATAR_PART_HAIR) is { } hair)
        {
            // The hair's material takes its color through the property that holds the skin color
            // on other parts.
            hair.Set(own.SKIN_COLOR, hairColor);
            foreach (var property in (string[])[own.DETAIL, own.MASK, own.HIGHLIGHT])
                SetTextureProperty(hair, part.AVATAR_PART_HAIR, property);
        }
        else
            ZVDebug.LogError("*** UpdateShaders Fail ***");
        if (GetPartMaterial(avatar, part.AVATAR_PART_HEAD) is { } head)
        {
            head.Set(own.SKIN_COLOR, skin);
            head.Set(BrowColor, hairColor);
            head.Set(own.EYE_COLOR, mColors[own.EYECOLOR_INDEX]);
            head.Set(own.WAR_COLOR, mColors[own.WARPAINTCOLOR_INDEX]);
            // The face texture that suits the skin color takes precedence over the stored one. It
            // is used only if the head has an entry for this property, because SetTextureProperty
            // looks that up first.
            SetTextureProperty(head, part.AVATAR_PART_HEAD, own.DETAIL, GetSkinDetailTexturePath(own.SKINCOLOR_INDEX));
            foreach (var property in (string[])[own.DETAILEYES, own.EYEMASK, own.DECAL1, own.DECAL2])
                SetTextureProperty(head, part.AVATAR_PART_HEAD, property);
            PaintLids(avatar, skin);
        }
        foreach (var type in part.pClothes)
        {
            // A part that the figure doesn't have is no error here, unlike missing hair.
            if (GetPartMaterial(avatar, type) is not { } material)
                continue;
            material.Set(own.SKIN_COLOR, skin);
            SetTextureProperty(material, type, own.DETAIL);
        }
    }

    /// <summary>Does nothing, since <see cref="UpdateShaders"/> covers all parts.</summary>
    public void UpdatePartShader(SceneObject avatar, string partName, AvatarData.InstanceInfo? inInstance) { }

    /// <summary>Sets a texture at once if its archive is loaded, otherwise as soon as it is.</summary>
    public void SetTextureProperty(Material inMat, string texName, string propName, string detailTexturePath = "")
    {
        // The key is part type and property joined, as SetTextureData writes it. Without an entry
        // the material keeps the texture that it has.
        if (!mTextures.TryGetValue(texName + propName, out var path))
            return;
        if (detailTexturePath.Length > 0)
            path = detailTexturePath;
        // "RS_DATA/bundle/asset" gives the address "RS_DATA/bundle" and the asset "asset". A path
        // with fewer than three segments, such as an empty one, changes nothing.
        if (path.Split('/') is not [var kind, var archive, var asset, ..] || !AvatarDataPart.IsResourceValid(asset))
            return;
        var binding = new CustomInfo(path, inMat, propName);
        mCustomParts.Add(binding);
        var address = $"{kind}/{archive}";
        if (ResourceManager.LoadAssetFromBundle(address, asset, typeof(Texture)) is Texture texture)
        {
            // Unload is called right here, so this path isn't entered in mLoadedTextures.
            ResourceManager.Unload(address);
            binding.OnTextureLoaded(texture);
            return;
        }
        // Noted before the request, so that the path is released even if the texture never
        // arrives. A path requested twice is listed twice and gets an Unload for each request.
        mLoadedTextures.Add(path);
        ResourceManager.LoadAssetFromBundle(
            address,
            asset,
            Loaded<Texture>.Then(binding.OnTextureLoaded),
            typeof(Texture)
        );
    }

    /// <summary>Returns the face texture that goes with a skin color; empty if there is none.</summary>
    public string GetSkinDetailTexturePath(int selectedSkinColorIndex) =>
        selectedSkinColorIndex < 0
            ? ""
            : AvatarSettings
                .pInstance._AvatarColorDetailTextureMap.Find(entry =>
                    entry._AvatarSkinColor == mColors[selectedSkinColorIndex]
                )
                ?._TexturePath
                ?? "";

    /// <summary>Releases the textures that this look has loaded.</summary>
    public void RemoveAllTextureProperty()
    {
        foreach (var path in mLoadedTextures)
            ResourceManager.Unload(path, true);
        mLoadedTextures.Clear();
    }

    /// <summary>
    /// Tries the eyelid objects of both genders and skips those that the figure lacks, so the
    /// gender needn't be known.
    /// </summary>
    private static void PaintLids(SceneObject avatar, Color skin)
    {
        var general = AvatarData.pGeneralSettings;
        foreach (var name in (string[])[general.BLINK_PLANE_MALE, general.BLINK_PLANE_FEMALE])
        {
            // Eyelids are hidden except for a blink.
            if (
                avatar.FindBelow(name) is not { } lid
                || AvatarData.FindRenderer(lid.Transform) is not { } renderer
                || renderer.Materials is not [var material, ..]
            )
                continue;
            // Eyelids may have a plain material without the skin property; the general color
            // property is set instead.
            var property = pCustomAvatarSettings.SKIN_COLOR;
            material.Set(material.Has(property) ? property : AvatarData.pShaderSettings.SHADER_PROP_COLOR, skin);
        }
    }

    /// <summary>Binds a texture that is being loaded to a material property.</summary>
    public class CustomInfo(string part, Material material, string property)
    {
        /// <summary>
        /// Holds the whole texture path that SetTextureProperty passes, not a part type.
        /// </summary>
        public string _Part = part;
        public Material _Material = material;
        public string _Property = property;

        /// <summary>
        /// Runs at once for a loaded texture, or later as the callback of a request. By then the
        /// load may have failed or the material may be gone, and either case is ignored.
        /// </summary>
        public void OnTextureLoaded(Texture? texture)
        {
            if (texture == null || _Material == null)
                return;
            texture.Repeats = false;
            _Material.Set(_Material.Has(_Property) ? _Property : AvatarData.pShaderSettings.SHADER_PROP_PART, texture);
        }
    }
}
