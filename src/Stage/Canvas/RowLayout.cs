namespace Zidaz;

/// <summary>Layout group that arranges its children in a row or column.</summary>
public sealed class RowLayout : LayoutGroup
{
    public bool IsColumn
    {
        get;
        set => Set(ref field, value);
    }

    public float Spacing
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Stretches the children to the height of the row, or the width of the column.</summary>
    public bool Stretch
    {
        get;
        set => Set(ref field, value);
    }

    public override Vector2 PreferredSize
    {
        get
        {
            CollectItems();
            return SizeOfItems() + new Vector2(Padding.X + Padding.Z, Padding.Y + Padding.W);
        }
    }

    private protected override void Place()
    {
        var whole = SizeOfItems();
        var position = StartOf(whole);
        var inner = Rect.Size - new Vector2(Padding.X + Padding.Z, Padding.Y + Padding.W);
        foreach (var item in Items)
        {
            var size = item.Size;
            // Each child is aligned separately across the row or column.
            if (IsColumn)
            {
                if (Stretch)
                    size.X = inner.X;
                Put(item, new Vector2(StartOf(size).X, position.Y), size);
                position.Y += size.Y + Spacing;
            }
            else
            {
                if (Stretch)
                    size.Y = inner.Y;
                Put(item, new Vector2(position.X, StartOf(size).Y), size);
                position.X += size.X + Spacing;
            }
        }
    }

    private Vector2 SizeOfItems()
    {
        var along = IsColumn ? 1 : 0;
        var across = IsColumn ? 0 : 1;
        var whole = Vector2.Zero;
        foreach (var item in Items)
        {
            var size = item.Size;
            whole[along] += size[along];
            whole[across] = Math.Max(whole[across], size[across]);
        }
        if (Items.Count > 1)
            whole[along] += Spacing * (Items.Count - 1);
        return whole;
    }
}
