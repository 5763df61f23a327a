namespace DEZidaz;

/// <summary>One parameter of a state machine and its value, as a scene sets them.</summary>
[SceneRecord]
public class AnimatorInfo
{
    /// <summary>Values of <see cref="_Type"/>, as scenes write them.</summary>
    public const int Float = 1;
    public const int Int = 3;
    public const int Bool = 4;
    public const int Trigger = 9;

    public string _Name = "";
    public int _Type;
    public float _FloatValue;
    public int _IntValue;
    public bool _BoolValue;
}
