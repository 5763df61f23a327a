namespace Zidaz;

public sealed class GridLayout : LayoutGroup
{
    public Vector2 Cell { get; set; } = new(100, 100);

    public Vector2 Spacing { get; set; }

    /// <summary>0 fits as many as the width holds.</summary>
    public int Columns { get; set; }

    /// <summary>Used without a number of columns.</summary>
    public int Rows { get; set; }

    public override Vector2 PreferredSize => throw new NotImplementedException();
}
