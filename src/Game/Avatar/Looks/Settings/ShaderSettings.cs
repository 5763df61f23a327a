/*
 * Keeps shader and property names as data, so that code which draws parts needn't spell them out;
 * a name must match the shader exactly to have an effect.
 */
namespace DEZidaz;

/// <summary>Names of the shaders and shader properties with which parts are drawn.</summary>
[SceneRecord]
public class ShaderSettings
{
    public string SHADER_PROP_EYES = "_MainTex2";
    public string SHADER_PROP_MOUTH = "_MainTex3";
    public string SHADER_PROP_SKIN = "_MultiLayerGlobal";
    public string SHADER_PROP_PART = "_MainTex";
    public string SHADER_PROP_NON_GLOBAL_SKIN = "_Skin";
    /// <summary>
    /// The same property as SHADER_PROP_COLOR, so on one material the later of the two writes wins.
    /// </summary>
    public string SHADER_PROP_RANK_COLOR = "_Color";
    public string SHADER_PROP_COLOR = "_Color";
    public string SHADER_DIFFUSE = "Diffuse";
    public string SHADER_NON_PRIMARY_2_LAYER = "Player-2Layer-AlphaBlend";
    public string SHADER_NON_PRIMARY_4_LAYER = "Player-4Layer-AlphaBlend";
    public string SHADER_PROP_SHIELD_DECAL = "_DecalTex";
}
