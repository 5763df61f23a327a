namespace DEZidaz.Avatar;

/// <summary>Shader that replaces certain others while a splash is shown.</summary>
[SceneRecord]
public class ShaderSwapForEffect
{
    public string[] _Normal = [];
    public string _SplashEffect = "";
}
