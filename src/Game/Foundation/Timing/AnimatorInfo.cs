namespace DEZidaz;

/// <summary>One parameter of a state machine and its value, as a scene sets them.</summary>
[SceneRecord]
public class AnimatorInfo
{
    public string _Name = "";

    /// <summary>1 float, 3 int, 4 bool, 9 trigger.</summary>
    public int _Type;
    public float _FloatValue;
    public int _IntValue;
    public bool _BoolValue;
}
