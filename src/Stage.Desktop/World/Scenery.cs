namespace Zidaz.Desktop;

/// <summary>Sun, sky and fog as a camera's picture shows them; colours of light are linear.</summary>
internal sealed class Scenery
{
    private static readonly Vector3 NormalSun = Vector3.Normalize(new(-.45f, .62f, -.65f));
    private static readonly Surroundings Plain = new() { HasFog = false };

    public Vector3 Sun { get; private init; }

    public Vector3 SunLight { get; private init; }

    public Light? Light { get; private init; }

    public Vector3 Eye { get; private init; }

    public Matrix4x4 View { get; init; }

    /// <summary>From the world into the shadow map.</summary>
    public Matrix4x4 ShadowView { get; set; } = SunShadows.None;

    private Vector3 SkyLight { get; init; }

    private Vector3 GroundLight { get; init; }

    private Vector3 SkyTop { get; init; }

    private Vector3 SkyLow { get; init; }

    private Vector2 SkyRamp { get; init; }

    private Vector2 Fog { get; set; }

    /// <param name="height">Of the picture, in pixels.</param>
    public static Scenery Of(Camera camera, int height)
    {
        var light = SunOf(camera);
        var around = SceneIndex.FirstActive<Surroundings>() ?? Plain;
        var isSky = camera.Clear == CameraClear.Sky;
        return new Scenery
        {
            Light = light,
            Sun = light is null ? NormalSun : -light.Transform.Forward,
            SunLight = light is null ? new(.62f, .58f, .5f) : new Vector3(.62f, .58f, .5f) * Linear(light.Color) * light.Strength,
            // The sky's colours are also those of the light that comes from it.
            SkyLight = new Vector3(.12f, .18f, .24f) * Shown(around.SkyTop) / Shown(Plain.SkyTop),
            GroundLight = new Vector3(.5f, .44f, .42f) * Shown(around.SkyLow) / Shown(Plain.SkyLow),
            SkyTop = Shown(isSky ? around.SkyTop : around.FogColor),
            SkyLow = Shown(isSky ? around.SkyLow : around.FogColor),
            SkyRamp = RampOf(camera, height),
            Fog = around.HasFog ? new Vector2(around.FogStart, around.FogDensity) : new Vector2(1e9f, 0),
            Eye = camera.Transform.Position,
            View = camera.View * camera.Projection,
        };
    }

    public static Vector3 Linear(Color color) => new(Linear(color.R), Linear(color.G), Linear(color.B));

    public Scenery WithoutFog()
    {
        Fog = new Vector2(1e9f, 0);
        return this;
    }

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
        Light? sun = null, own = null;
        foreach (var component in SceneIndex.OfKind(typeof(Light)))
        {
            if (!component.IsActive) continue;
            var light = (Light)component;
            if (light.Owner.IsBelow(camera.Owner)) own = light;
            else if (light.Owner.GetAbove<Camera>() is null && (sun is null || SceneIndex.Compare(light, sun) < 0)) sun = light;
        }
        return own ?? sun;
    }

    /// <summary>The sky belongs to the directions, not to the screen: who looks up sees more of its top.</summary>
    private static Vector2 RampOf(Camera camera, int height)
    {
        const float Low = -28, Range = 44;
        if (camera.IsOrthographic) return new Vector2(1f / height, 0);
        var up = MathF.Asin(Math.Clamp(camera.Transform.Forward.Y, -1, 1)) * Maths.RadiansToDegrees;
        return new Vector2(camera.FieldOfView / Range / height, (up - camera.FieldOfView / 2 - Low) / Range);
    }

    private static Vector3 Shown(Color color) => new(color.R, color.G, color.B);

    private static float Linear(float c) => c * (c * (c * .3053f + .6822f) + .0125f);
}
