namespace DEZidaz.Avatar;

/// <summary>The animations of one jump.</summary>
[SceneRecord]
public class JumpAnimData
{
    public string _JumpAnim = "";
    public string _FallAnim = "";
    public string _LandAnim = "";
}
