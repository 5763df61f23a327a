namespace DEZidaz.Avatar;

/// <summary>Animations of a jump.</summary>
[SceneRecord]
public class JumpAnimData
{
    public string _JumpAnim = "";
    public string _FallAnim = "";
    public string _LandAnim = "";
}
