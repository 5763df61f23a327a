namespace Zidaz.Desktop;

/// <summary>Lighting and environment for rendering with one camera: sun, sky and fog. Light colors are linear.</summary>
internal sealed class SceneLighting
{
    private static readonly Vector3 NormalSun = Vector3.Normalize(new(-.45f, .62f, -.65f));
    private static readonly Vector2 Clear = new(1e9f, 0);
    private static readonly Surroundings Plain = new() { HasFog = false };

    private readonly Vector3? mFlatSight;

    /// <summary>Direction toward the sun.</summary>
    public Vector3 Sun { get; }

    /// <summary>True if the sun is so low that the length of shadows is practically unlimited.</summary>
    public bool IsSunLow => Sun.Y < .1f;

    public Light? Light { get; }

    public Vector3 Eye { get; }

    public Matrix4x4 View { get; }

    /// <summary>Matrix from world space to the shadow map.</summary>
    public Matrix4x4 ShadowView { get; set; } = ShadowMap.None;

    /// <summary>Hash of everything that affects the appearance of objects, except for shadows.</summary>
    public int AppearanceHash =>
        HashCode.Combine(View, (Eye, Sun, SunLight), (SkyLight, GroundLight), (SkyTop, SkyLow, SkyRamp), Fog);

    private Vector3 SunLight { get; }

    private Vector3 SkyLight { get; }

    private Vector3 GroundLight { get; }

    private Vector3 SkyTop { get; init; }

    private Vector3 SkyLow { get; init; }

    private Vector2 SkyRamp { get; init; }

    /// <summary>Distance at which the fog starts, and the inverse of its depth.</summary>
    private Vector2 Fog { get; init; }

    /// <param name="height">Height of the image in pixels.</param>
    public static SceneLighting Of(Camera camera, int height)
    {
        var around = SceneIndex.FirstActive<Surroundings>() ?? Plain;
        var isSky = camera.Clear == CameraClear.Sky;
        return new SceneLighting(camera, FindSun(camera), NormalSun, around)
        {
            SkyTop = Shown(isSky ? around.SkyTop : around.FogColor),
            SkyLow = Shown(isSky ? around.SkyLow : around.FogColor),
            SkyRamp = RampOf(camera, height),
            Fog = around.HasFog ? new Vector2(around.FogStart, around.FogDensity) : Clear,
        };
    }

    /// <summary>Creates the lighting for models between widgets: always bright daylight from behind the viewer.</summary>
    public static SceneLighting ForWidgets(Camera camera) =>
        new(
            camera,
            FindSun(camera) is { } sun && sun.Owner.IsBelow(camera.Owner) ? sun : null,
            Vector3.Transform(NormalSun, camera.Transform.Rotation),
            Plain
        )
        {
            Fog = Clear,
        };

    /// <param name="otherwise">Default direction of the sun if there is no light.</param>
    private SceneLighting(Camera camera, Light? light, Vector3 otherwise, Surroundings around)
    {
        mFlatSight = camera.IsOrthographic ? camera.Transform.Forward : null;
        Light = light;
        Eye = camera.Transform.Position;
        View = camera.View * camera.Projection;
        Sun = light is null ? otherwise : -light.Transform.Forward;
        SunLight = new Vector3(.62f, .58f, .5f) * (light is null ? Vector3.One : Linear(light.Color) * light.Strength);
        // The sky's colors also determine the ambient light.
        SkyLight = new Vector3(.12f, .18f, .24f) * Shown(around.SkyTop) / Shown(Plain.SkyTop);
        GroundLight = new Vector3(.5f, .44f, .42f) * Shown(around.SkyLow) / Shown(Plain.SkyLow);
    }

    /// <summary>Returns a box with the soft edge of its shadow, and the vector to the shadow's end. Not valid for a low sun.</summary>
    public (Bounds Box, Vector3 Way) ShadowOf(Bounds box)
    {
        // How far in meters a shadow may fall below its object, for example from a quay to the beach.
        const float Below = 1;
        const float Edge = .2f;
        box = box with { Size = box.Size + new Vector3(2 * Edge) };
        return (box, -Sun * ((box.Size.Y + Below) / Sun.Y));
    }

    public static Vector3 Linear(Color color) => new(Linear(color.R), Linear(color.G), Linear(color.B));

    /// <summary>Returns the viewing direction toward a position. Not normalized.</summary>
    public Vector3 ViewDirectionTo(Vector3 position) => mFlatSight ?? position - Eye;

    /// <summary>Sets the uniforms that all shaders of the world use.</summary>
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
        program.Set("shadowView", isLit && hasShadow ? ShadowView : ShadowMap.None);
    }

    /// <summary>Returns the active light below the camera's object, otherwise the first one that belongs to no camera.</summary>
    private static Light? FindSun(Camera camera)
    {
        Light? sun = null;
        Light? own = null;
        foreach (var component in SceneIndex.OfType(typeof(Light)))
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

    /// <summary>The sky gradient depends on the viewing direction, not on the screen: looking up shows more of its top.</summary>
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
