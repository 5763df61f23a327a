namespace DEZidaz.Avatar;

/// <summary>Which shader shows a splash in the place of some others.</summary>
[SceneRecord]
public class ShaderSwapForEffect
{
    public string[] _Normal = [];
    public string _SplashEffect = "";
}
