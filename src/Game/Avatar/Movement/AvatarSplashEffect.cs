namespace DEZidaz.Avatar;

/// <summary>Covers the child's avatar with splashes of paint or mud. Singleton that survives scene changes.</summary>
public class AvatarSplashEffect : ZVBehaviour
{
    private const string Splashed = "Splash";

    /// <summary>Height in meters that the texture covers.</summary>
    private const float FigureHeight = 1.3f;

    public Texture? _SplashEffect;
    public ShaderSwapForEffect[] _ShadersSwapList;

    private static AvatarSplashEffect? mInstance;

    /// <summary>Shaders of each part without and with the splash.</summary>
    private readonly Dictionary<string, (Shader Normal, Shader Swapped)> mPartShaderSwapInfo = [];

    static AvatarSplashEffect() => Stage.Resetting += () => mInstance = null;

    [Living]
    public static AvatarSplashEffect? pInstance => mInstance.OrNull();

    /// <summary>True once the splash has been applied; setting it to false applies it again.</summary>
    public bool pUpdateEffect { get; set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (pInstance is { } older)
            Destroy(older.Owner);
        mInstance = this;
        Owner.SetParent(null);
        Owner.Keep();
    }

    protected override void Update()
    {
        if (!pUpdateEffect && AvAvatar.pObject != null)
            UpdateAvatarWithEffect(true, AvAvatar.pObject.Transform);
    }

    public void SetEffect() => pUpdateEffect = false;

    public void EnableEffect(bool inEnable) { }

    /// <summary>Adds the splash to all parts of an avatar, or removes it.</summary>
    public void UpdateAvatarWithEffect(bool inAddEffect, Transform? inAvatar)
    {
        if (AvAvatar.pObject == null)
            return;
        var types = AvatarData.pPartSettings;
        foreach (var part in (string[])[types.AVATAR_PART_HAIR, types.AVATAR_PART_HEAD, .. types.pClothes])
            if (AvatarData.GetPartObject(inAvatar, part, 0) is { } found)
                UpdateSplash(found, inAddEffect, part, part == types.AVATAR_PART_BACK);
        pUpdateEffect = true;
    }

    private void UpdateSplash(SceneObject part, bool add, string type, bool inSecondSlot)
    {
        if (
            AvatarData.FindRenderer(part.Transform) is not { } renderer
            || renderer.Material == null
            || GetShaderSwapInfo(renderer.Material, type) is not { } swap
        )
            return;
        renderer.Material.Shader = add ? swap.Swapped : swap.Normal;
        if (!add)
            return;
        renderer.Material.Set(inSecondSlot ? "_DecalTex2" : "_DecalTex", _SplashEffect);
        var mesh =
            renderer is SkinnedRenderer skinned ? skinned.Mesh
            : renderer is MeshRenderer plain ? plain.Mesh
            : null;
        if (mesh != null && mesh.TextureCoordinates.Length == 0)
            mesh.TextureCoordinates = Array.ConvertAll(mesh.Positions, LayOut);
    }

    /// <summary>
    /// Generates texture coordinates for clothes, which have none: the splash hits them from the front and continues round the sides.
    /// </summary>
    private static Vector2 LayOut(Vector3 point) =>
        new((point.X + point.Z / 3) / FigureHeight + .5f, point.Y / FigureHeight);

    private (Shader Normal, Shader Swapped)? GetShaderSwapInfo(Material material, string type)
    {
        if (material.Shader.Name.Contains(Splashed, StringComparison.Ordinal))
            return mPartShaderSwapInfo.TryGetValue(type, out var known) ? known : null;
        var swap = Array.Find(_ShadersSwapList, entry => entry._Normal.Contains(material.Shader.Name));
        if (swap == null || Shader.Find(swap._SplashEffect) is not { } splashed)
            return null;
        return mPartShaderSwapInfo[type] = (material.Shader, splashed);
    }
}
