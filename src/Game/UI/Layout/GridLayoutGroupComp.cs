namespace DEZidaz;

/// <summary>Saved values of a grid layout.</summary>
public class GridLayoutGroupComp : UIComponent
{
    public GridPadding Padding;
    public Vector2 CellSize;
    public Vector2 Spacing;

    public GridLayoutGroupComp() { }

    public GridLayoutGroupComp(GridLayout grid)
    {
        Type = GridLayoutGroupCompName;
        CellSize = grid.Cell;
        Spacing = grid.Spacing;
        Padding = new GridPadding
        {
            left = (int)grid.Padding.X,
            bottom = (int)grid.Padding.Y,
            right = (int)grid.Padding.Z,
            top = (int)grid.Padding.W,
        };
    }

    public override void ApplyTo(SceneObject target)
    {
        if (target.Get<GridLayout>() is not { } grid)
            return;
        grid.Cell = CellSize;
        grid.Spacing = Spacing;
        grid.Padding = new Vector4(Padding.left, Padding.bottom, Padding.right, Padding.top);
    }

    public struct GridPadding
    {
        public int left;
        public int right;
        public int top;
        public int bottom;
    }
}
