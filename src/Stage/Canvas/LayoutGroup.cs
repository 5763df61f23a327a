namespace Zidaz;

/// <summary>
/// Places the active children when their number, order, activity or size or its own settings change, and otherwise leaves
/// them where code put them.
/// </summary>
[Needs(typeof(RectTransform))]
public abstract class LayoutGroup : Component
{
    /// <summary>Left, bottom, right, top.</summary>
    public Vector4 Padding { get; set; }

    public TextAlignment Alignment { get; set; }

    /// <summary>The size that the children take.</summary>
    public abstract Vector2 PreferredSize { get; }

    /// <summary>Places the children now, if there is anything to do.</summary>
    public void Arrange() => throw new NotImplementedException();
}
