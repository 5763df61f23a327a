namespace ZVQMiniGames.Sequence.Tank;

/// <summary>How large the places of a row are, by its length.</summary>
[SceneRecord]
public class BubbleSizeRange
{
    private const float Wide = 1.5f;

    public MinMax m_CountRange = new();

    /// <summary>Units.</summary>
    public float m_NormalDisplaySize;
    public float m_WideDisplaySize;

    public float pSize => IsWideDisplay() ? m_WideDisplaySize : m_NormalDisplaySize;

    /// <summary>Judged by whole hundredths.</summary>
    public static bool IsWideDisplay() => MathF.Round((float)Screen.Width / Screen.Height * 100) / 100 >= Wide;

    public bool IsInRange(int count) => count >= m_CountRange.Min && count <= m_CountRange.Max;
}
