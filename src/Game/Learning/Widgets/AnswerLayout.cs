namespace ZVQMiniGames;

/// <summary>Layout component that arranges its child objects in centered rows.</summary>
public class AnswerLayout : Component
{
    /// <summary>Scale of each object, which is also taken for its width and height.</summary>
    public Vector3 m_localScale = new(1, 1, 0);

    /// <summary>Gaps between objects (X) and between rows (Y).</summary>
    public Vector2 m_Spacing;
    public bool m_Visible = true;

    /// <summary>Number of objects after which a new row starts.</summary>
    public int m_MaxItemInARow = 6;

    private int mChildCount;

    /// <summary>Returns the distance of the first object in a centered row from the middle.</summary>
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
