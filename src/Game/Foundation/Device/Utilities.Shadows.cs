/*
 * Switches off the shadows of the lights present at the call; lights added later aren't touched.
 */
namespace DEZidaz;

public static partial class Utilities
{
    public static void SetRealTimeShadowDisabled()
    {
        foreach (var light in Stage.FindAll<Light>()) light.HasShadows = false;
    }
}
