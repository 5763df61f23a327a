namespace DEZidaz.Report;

/// <summary>Base class of the charts that show a child's progress, made of progress bars.</summary>
public class UIGraph : UI
{
    public List<ProgressInfo> _Data;

    public virtual void CreateGraph() { }

    public virtual void DrawLayered(List<ProgressInfo> data) { }

    /// <summary>Fills a progress bar with the data of an entry.</summary>
    public static void SetGraphData(UIWidget widget, ProgressInfo info)
    {
        var bar = (UIProgressBar)widget;
        bar.Name = info._Title;
        bar.pProgress = info.pProgressValue;
        bar.pText = info._DescriptionText._Text;
        bar._FillImage.Color = info._Color;
    }
}
