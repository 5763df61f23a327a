namespace DEZidaz;

/// <summary>The range of a source, and how fast it goes through it.</summary>
[SceneRecord]
public class Values
{
    public float _Min;
    public float _Max = 1;
    public float _Step = 1;
}
