namespace ZVQMiniGames.Sequence.Tank;

/// <summary>Size of the slots in rows of a certain length.</summary>
[SceneRecord]
public class BubbleSizeRange
{
    private const float Wide = 1.5f;

    public MinMax m_CountRange = new();

    /// <summary>Sizes in units, for normal and for wide screens.</summary>
    public float m_NormalDisplaySize;
    public float m_WideDisplaySize;

    public float pSize => IsWideDisplay() ? m_WideDisplaySize : m_NormalDisplaySize;

    /// <summary>Returns true if the aspect ratio, rounded to hundredths, is at least 3:2.</summary>
    public static bool IsWideDisplay() => MathF.Round((float)Screen.Width / Screen.Height * 100) / 100 >= Wide;

    public bool IsInRange(int count) => count >= m_CountRange.Min && count <= m_CountRange.Max;
}
