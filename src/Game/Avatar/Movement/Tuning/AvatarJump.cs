namespace DEZidaz.Avatar;

/// <summary>How high an avatar jumps, and what it looks like.</summary>
[SceneRecord]
public class AvatarJump
{
    /// <summary>Without one the avatar can't jump.</summary>
    public string _JumpAnim = "";
    public string _SuperJumpAnim = "";
    public string _FallAnim = "";
    public string _LandAnim = "";
    public float _TimeSinceOnGround;

    /// <summary>Height of every jump.</summary>
    public float _MinJumpHeight;
    public float _MaxJumpHeight;
    public float _MaxJumpTime;
    public JumpAnimData[] _SuperJumpAnimData = [];

    /// <summary>One of them is drawn for each jump.</summary>
    public JumpAnimData[] _JumpAnimData = [];

    /// <summary>One of them is drawn for each fall without a jump.</summary>
    public JumpAnimData[] _NoJumpAnimData = [];

    /// <summary>One of several looks; null where there is none.</summary>
    public static JumpAnimData? Draw(JumpAnimData[]? looks) =>
        looks is { Length: > 0 } ? looks[Chance.Range(0, looks.Length)] : null;

    public void LookLike(JumpAnimData look)
    {
        _JumpAnim = look._JumpAnim;
        _FallAnim = look._FallAnim;
        _LandAnim = look._LandAnim;
    }

    public AvatarJump Clone() => (AvatarJump)MemberwiseClone();
}
