namespace DEZidaz;

using DEZidaz.Report;

/// <summary>One bar: how many lessons are done.</summary>
public class UILessonCompletedGraph : UIGraph
{
    public UIProgressBar _ProgressBar;

    public void CreateGraph(ProgressInfo info) => SetGraphData(_ProgressBar, info);
}
