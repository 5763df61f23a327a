namespace ZVQMiniGames;

/// <summary>Keeps the objects below it in centred rows.</summary>
public class AnswerLayout : Component
{
    /// <summary>Scale of every object; also its width and height.</summary>
    public Vector3 m_localScale = new(1, 1, 0);

    /// <summary>Between objects, between rows.</summary>
    public Vector2 m_Spacing;
    public bool m_Visible = true;
    public int m_MaxItemInARow = 6;

    private int mChildCount;

    /// <summary>How far the first of a centred row stands from the middle.</summary>
    public static float FirstChildPosition(int count, float size) => count / 2 * size - (count % 2 == 0 ? size / 2 : 0);

    protected override void LateUpdate()
    {
        if (Owner.ChildCount != mChildCount)
            SetVisibility(m_Visible);
    }

    public void ForcedUpdate()
    {
        mChildCount = Owner.ChildCount;
        var step = new Vector2(m_localScale.X, m_localScale.Y) + m_Spacing;
        for (var i = 0; i < mChildCount; i++)
        {
            var row = i / m_MaxItemInARow;
            var place = i % m_MaxItemInARow;
            var inRow = Math.Min(m_MaxItemInARow, mChildCount - row * m_MaxItemInARow);
            var child = Owner.GetChild(i).Transform;
            child.LocalScale = m_localScale;
            child.LocalPosition = new Vector3(step.X * place - FirstChildPosition(inRow, step.X), -step.Y * row, 0);
        }
    }

    public void SetVisibility(bool isVisible)
    {
        ForcedUpdate();
        foreach (var child in Owner.Children)
            child.Active = isVisible;
        m_Visible = isVisible;
    }

    public void Clear()
    {
        foreach (var child in Owner.Children)
            Destroy(child);
    }
}
