namespace DEZidaz;

/// <summary>Range of aspect ratios (width to height). The smaller end is part of it, the larger one isn't.</summary>
[SceneRecord]
public class AspectRange
{
    public float m_Start;
    public float m_End;

    /// <summary>Compares the ratio, rounded to two decimals; the ends may be given in either order.</summary>
    public bool Contains(float aspect)
    {
        var rounded = MathF.Round(aspect, 2);
        return rounded >= Math.Min(m_Start, m_End) && rounded < Math.Max(m_Start, m_End);
    }
}
