namespace DEZidaz;

using DEZidaz.Report;

/// <summary>Chart with a single bar: the number of completed lessons.</summary>
public class UILessonCompletedGraph : UIGraph
{
    public UIProgressBar _ProgressBar;

    public void CreateGraph(ProgressInfo info) => SetGraphData(_ProgressBar, info);
}
