namespace DEZidaz.Report;

/// <summary>Pie chart whose slices are round progress bars, each rotated to where the last one ends.</summary>
public class UIPieGraph : UIGraph
{
    /// <summary>Template of a slice, which fills clockwise.</summary>
    public UIProgressBar _Template;
    public UIWidget? _Label;

    /// <summary>True if the slices share one whole, false if each shows a progress of its own.</summary>
    public bool _CombinedGraph;

    public override void CreateGraph()
    {
        var total = _Data.Sum(info => info._Value);
        var turn = 0f;
        foreach (var info in _Data)
        {
            var slice = (UIProgressBar)_Template.Duplicate();
            slice.Owner.SetParent(Owner, keepWorld: false);
            slice.pProgress =
                !_CombinedGraph ? info.pProgressValue
                : total > 0 ? info._Value / total
                : 0;
            slice._FillImage.Color = info._Color;
            slice.Transform.LocalEuler = new Vector3(0, 0, turn);
            turn -= slice.pProgress * 360;
        }
        _Template.pVisible = false;
    }

    public UIPieGraph Duplicate()
    {
        var copy = Owner.Copy(Owner);
        return copy.Get<UIPieGraph>()!;
    }
}
