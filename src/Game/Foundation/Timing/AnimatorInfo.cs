namespace DEZidaz;

/// <summary>Value for a parameter of an animator, as set in a scene.</summary>
[SceneRecord]
public class AnimatorInfo
{
    // Values of _Type in scene files.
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
