/*
 * Holds the asset names and colors that make up one default look. AvatarSettings has two
 * instances, one for male and one for female figures, so a new field has to be filled in both. The
 * code here only stores values and checks none of them.
 */
namespace DEZidaz;

/// <summary>Default look of a gender: assets, named as in a record, and colors.</summary>
[SceneRecord]
public class DefaultSettings
{
    public string DEFAULT_LEGS_GEOM_RES = "";
    public string DEFAULT_LEGS_TEX_RES = "";
    public string DEFAULT_FOOTL_GEOM_RES = "";
    public string DEFAULT_FOOTR_GEOM_RES = "";
    public string DEFAULT_FOOTL_TEX_RES = "";
    public string DEFAULT_FOOTR_TEX_RES = "";
    public string DEFAULT_WRISTBANDL_GEOM_RES = "";
    public string DEFAULT_WRISTBANDR_GEOM_RES = "";
    /// <summary>
    /// Both wristbands share this texture, while feet and hands have one for each side.
    /// </summary>
    public string DEFAULT_WRISTBAND_TEX_RES = "";
    public string DEFAULT_HANDL_GEOM_RES = "";
    public string DEFAULT_HANDR_GEOM_RES = "";
    public string DEFAULT_HANDL_TEX_RES = "";
    public string DEFAULT_HANDR_TEX_RES = "";
    public string DEFAULT_TOP_GEOM_RES = "";
    public string DEFAULT_TOP_TEX_RES = "";
    public string DEFAULT_HAT_GEOM_RES = "";
    public string DEFAULT_HAT_TEX_RES = "";
    public string DEFAULT_FACEMASK_GEOM_RES = "";
    public string DEFAULT_FACEMASK_TEX_RES = "";
    public string DEFAULT_HEAD_GEOM_RES = "";
    public string DEFAULT_HEAD_TEX_RES = "";
    public string DEFAULT_HEAD_TEX_MASK_RES = "";
    public string DEFAULT_HEAD_TEX_DECAL1 = "";
    public string DEFAULT_HEAD_TEX_DECAL2 = "";
    /// <summary>
    /// The four colors come in the same order as the color indices in CustomAvatarSettings, which
    /// start as 0 for skin, 1 for hair, 2 for eyes and 3 for war paint.
    /// </summary>
    public Color DEFAULT_SKIN_COLOR;
    public Color DEFAULT_HAIR_COLOR;
    public Color DEFAULT_EYE_COLOR;
    public Color DEFAULT_WARPAINT_COLOR;
    public string DEFAULT_HAIR_GEOM_RES = "";
    public string DEFAULT_HAIR_TEX_RES = "";
    public string DEFAULT_HAIR_TEX_MASK_RES = "";
    public string DEFAULT_HAIR_TEX_HIGH_RES = "";
    public string DEFAULT_EYE_TEX_RES = "";
    public string DEFAULT_EYE_TEX_MASK_RES = "";
    public string DEFAULT_MOUTH_OPEN_TEX_RES = "";
    public string DEFAULT_MOUTH_CLOSE_TEX_RES = "";
    public string DEFAULT_SKIN_TEX_RES = "";
    /// <summary>
    /// The hand prop and the back part have a single name each, not separate ones for geometry and
    /// texture.
    /// </summary>
    public string DEFAULT_HAND_PROP_RIGHT_RES = "";
    public string DEFAULT_BACK_RES = "";
}
