namespace DEZidaz.Avatar;

/// <summary>Height and animations of an avatar's jumps.</summary>
[SceneRecord]
public class AvatarJump
{
    /// <summary>Must be set, or the avatar can't jump.</summary>
    public string _JumpAnim = "";
    public string _SuperJumpAnim = "";
    public string _FallAnim = "";
    public string _LandAnim = "";
    public float _TimeSinceOnGround;

    /// <summary>Height of every jump, in meters.</summary>
    public float _MinJumpHeight;
    public float _MaxJumpHeight;
    public float _MaxJumpTime;
    public JumpAnimData[] _SuperJumpAnimData = [];

    /// <summary>Animations for jumps, one of which is chosen at random.</summary>
    public JumpAnimData[] _JumpAnimData = [];

    /// <summary>Animations for falls without a jump, one of which is chosen at random.</summary>
    public JumpAnimData[] _NoJumpAnimData = [];

    /// <summary>Returns a random entry, or null if there is none.</summary>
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
