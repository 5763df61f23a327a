namespace DEZidaz;

/// <summary>Value range of an input source, and the speed at which the value changes.</summary>
[SceneRecord]
public class Values
{
    public float _Min;
    public float _Max = 1;
    public float _Step = 1;
}
