namespace DEZidaz;

using DEZidaz.Report;

/// <summary>Bar chart with one bar for each entry, and its title beside it.</summary>
public class UIBarGraph : UIGraph
{
    public UIMenu _Menu;
    public UIMenu _TitleMenu;

    public override void CreateGraph()
    {
        base.CreateGraph();
        _Menu.ClearChildren();
        _TitleMenu.ClearChildren();
        foreach (var info in _Data)
        {
            SetGraphData(_Menu.AddWidget(info._Title), info);
            var title = (UIProgressBar)_TitleMenu.AddWidget(info._Title);
            title.pText = info._Title;
            title._FillImage.Color = info._Color;
        }
    }
}
