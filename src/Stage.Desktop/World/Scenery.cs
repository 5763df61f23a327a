namespace Zidaz.Desktop;

/// <summary>Sun, sky and fog as a camera's picture shows them; colours of light are linear.</summary>
internal sealed class Scenery
{
    private static readonly Vector3 NormalSun = Vector3.Normalize(new(-.45f, .62f, -.65f));
    private static readonly Vector2 Clear = new(1e9f, 0);
    private static readonly Surroundings Plain = new() { HasFog = false };

    private readonly Vector3? mFlatSight;

    /// <summary>Towards the sun.</summary>
    public Vector3 Sun { get; }

    /// <summary>Shadows reach so far that nobody can tell where they end.</summary>
    public bool IsSunLow => Sun.Y < .1f;

    public Light? Light { get; }

    public Vector3 Eye { get; }

    public Matrix4x4 View { get; }

    /// <summary>From the world into the shadow map.</summary>
    public Matrix4x4 ShadowView { get; set; } = SunShadows.None;

    /// <summary>One number for all that makes things look different, but for shadows.</summary>
    public int Look =>
        HashCode.Combine(View, (Eye, Sun, SunLight), (SkyLight, GroundLight), (SkyTop, SkyLow, SkyRamp), Fog);

    private Vector3 SunLight { get; }

    private Vector3 SkyLight { get; }

    private Vector3 GroundLight { get; }

    private Vector3 SkyTop { get; init; }

    private Vector3 SkyLow { get; init; }

    private Vector2 SkyRamp { get; init; }

    /// <summary>Where it begins, and 1 / its depth.</summary>
    private Vector2 Fog { get; init; }

    /// <param name="height">Of the picture, in pixels.</param>
    public static Scenery Of(Camera camera, int height)
    {
        var around = SceneIndex.FirstActive<Surroundings>() ?? Plain;
        var isSky = camera.Clear == CameraClear.Sky;
        return new Scenery(camera, SunOf(camera), NormalSun, around)
        {
            SkyTop = Shown(isSky ? around.SkyTop : around.FogColor),
            SkyLow = Shown(isSky ? around.SkyLow : around.FogColor),
            SkyRamp = RampOf(camera, height),
            Fog = around.HasFog ? new Vector2(around.FogStart, around.FogDensity) : Clear,
        };
    }

    /// <summary>Among widgets the light is always that of a fine day and comes over the viewer's shoulder.</summary>
    public static Scenery OfWidgets(Camera camera) =>
        new(
            camera,
            SunOf(camera) is { } sun && sun.Owner.IsBelow(camera.Owner) ? sun : null,
            Vector3.Transform(NormalSun, camera.Transform.Rotation),
            Plain
        )
        {
            Fog = Clear,
        };

    /// <param name="otherwise">Where the sun stands without a light.</param>
    private Scenery(Camera camera, Light? light, Vector3 otherwise, Surroundings around)
    {
        mFlatSight = camera.IsOrthographic ? camera.Transform.Forward : null;
        Light = light;
        Eye = camera.Transform.Position;
        View = camera.View * camera.Projection;
        Sun = light is null ? otherwise : -light.Transform.Forward;
        SunLight = new Vector3(.62f, .58f, .5f) * (light is null ? Vector3.One : Linear(light.Color) * light.Strength);
        // The sky's colours are also those of the light that comes from it.
        SkyLight = new Vector3(.12f, .18f, .24f) * Shown(around.SkyTop) / Shown(Plain.SkyTop);
        GroundLight = new Vector3(.5f, .44f, .42f) * Shown(around.SkyLow) / Shown(Plain.SkyLow);
    }

    /// <summary>What stands in a box, with the soft edge of its shadow, and the way from there to the end of that; not for a low sun.</summary>
    public (Bounds Box, Vector3 Way) ShadowOf(Bounds box)
    {
        // From its lowest point a shadow falls as far down as from a quay to the beach.
        const float Below = 1;
        const float Edge = .2f;
        box = box with { Size = box.Size + new Vector3(2 * Edge) };
        return (box, -Sun * ((box.Size.Y + Below) / Sun.Y));
    }

    public static Vector3 Linear(Color color) => new(Linear(color.R), Linear(color.G), Linear(color.B));

    /// <summary>The direction in which the camera sees a place, of any length.</summary>
    public Vector3 SightOf(Vector3 place) => mFlatSight ?? place - Eye;

    /// <summary>What all programs of the world ask for.</summary>
    public void Apply(GpuProgram program)
    {
        program.Set("view", View);
        program.Set("eye", Eye);
        program.Set("fog", Fog);
        program.Set("skyTop", SkyTop);
        program.Set("skyLow", SkyLow);
        program.Set("skyRamp", SkyRamp);
    }

    public void ApplyLight(GpuProgram program, bool isLit, bool hasShadow)
    {
        program.Set("sun", Sun);
        program.Set("sunLight", isLit ? SunLight : Vector3.Zero);
        program.Set("skyLight", isLit ? SkyLight : Vector3.Zero);
        program.Set("groundLight", isLit ? GroundLight : Vector3.One);
        program.Set("shadowView", isLit && hasShadow ? ShadowView : SunShadows.None);
    }

    /// <summary>The first active light; one below the camera's object shines only in its pictures.</summary>
    private static Light? SunOf(Camera camera)
    {
        Light? sun = null;
        Light? own = null;
        foreach (var component in SceneIndex.OfKind(typeof(Light)))
        {
            if (!component.IsActive)
                continue;
            var light = (Light)component;
            if (light.Owner.IsBelow(camera.Owner))
                own = light;
            else if (light.Owner.GetAbove<Camera>() is null && (sun is null || SceneIndex.Compare(light, sun) < 0))
                sun = light;
        }
        return own ?? sun;
    }

    /// <summary>The sky belongs to the directions, not to the screen: who looks up sees more of its top.</summary>
    private static Vector2 RampOf(Camera camera, int height)
    {
        const float Low = -28;
        const float Range = 44;
        if (camera.IsOrthographic)
            return new Vector2(1f / height, 0);
        var up = MathF.Asin(Math.Clamp(camera.Transform.Forward.Y, -1, 1)) * Maths.RadiansToDegrees;
        return new Vector2(camera.FieldOfView / Range / height, (up - camera.FieldOfView / 2 - Low) / Range);
    }

    private static Vector3 Shown(Color color) => new(color.R, color.G, color.B);

    private static float Linear(float c) => c * (c * (c * .3053f + .6822f) + .0125f);
}
