namespace Zidaz;

/// <summary>Children side by side, or one below the other.</summary>
public sealed class RowLayout : LayoutGroup
{
    public bool IsColumn { get; set; }

    public float Spacing { get; set; }

    /// <summary>Stretches the children across the row.</summary>
    public bool Stretch { get; set; }

    public override Vector2 PreferredSize => throw new NotImplementedException();
}
