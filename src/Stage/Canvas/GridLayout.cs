namespace Zidaz;

/// <summary>Layout group that arranges its children in a grid, row by row, or column by column if the number of rows is fixed.</summary>
public sealed class GridLayout : LayoutGroup
{
    public Vector2 Cell
    {
        get;
        set => Set(ref field, value);
    } = new(100, 100);

    public Vector2 Spacing
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Number of columns, or 0 for as many as fit the width.</summary>
    public int Columns
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Number of rows. Only used if the number of columns is 0.</summary>
    public int Rows
    {
        get;
        set => Set(ref field, value);
    }

    public override Vector2 PreferredSize
    {
        get
        {
            CollectItems();
            return SizeOf(Count()) + new Vector2(Padding.X + Padding.Z, Padding.Y + Padding.W);
        }
    }

    private protected override void Place()
    {
        var (columns, rows) = Count();
        var start = StartOf(SizeOf((columns, rows)));
        for (var i = 0; i < Items.Count; i++)
        {
            var (column, row) = Columns <= 0 && Rows > 0 ? (i / rows, i % rows) : (i % columns, i / columns);
            Put(Items[i], start + (Cell + Spacing) * new Vector2(column, row), Cell);
        }
    }

    private Vector2 SizeOf((int Columns, int Rows) count) =>
        Items.Count == 0 ? Vector2.Zero : (Cell + Spacing) * new Vector2(count.Columns, count.Rows) - Spacing;

    private (int Columns, int Rows) Count()
    {
        if (Columns <= 0 && Rows > 0)
            return (Math.Max(1, (Items.Count + Rows - 1) / Rows), Rows);
        var columns = Columns;
        if (columns <= 0)
        {
            var step = Cell.X + Spacing.X;
            var room = Rect.Size.X - Padding.X - Padding.Z + Spacing.X + .01f;
            columns = step > 0 ? Math.Max(1, (int)(room / step)) : 1;
            columns = Math.Min(columns, Math.Max(Items.Count, 1));
        }
        return (columns, (Items.Count + columns - 1) / columns);
    }
}
