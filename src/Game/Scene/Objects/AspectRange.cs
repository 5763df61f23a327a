namespace DEZidaz;

/// <summary>From the first ratio of width to height (included) to the second (left out).</summary>
[SceneRecord]
public class AspectRange
{
    public float m_Start;
    public float m_End;

    /// <summary>Compares two decimals, whichever end is given first.</summary>
    public bool Contains(float aspect)
    {
        var rounded = MathF.Round(aspect, 2);
        return rounded >= Math.Min(m_Start, m_End) && rounded < Math.Max(m_Start, m_End);
    }
}
