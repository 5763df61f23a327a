namespace DEZidaz.ParentCenter;

/// <summary>List of lessons, each filled only when it scrolls into view (lazy loading).</summary>
public class UIPackMenu : UIMenu
{
    protected override void LoadWidget(UIWidget widget)
    {
        base.LoadWidget(widget);
        if (widget is UILessonWidget lesson)
            lesson.ShowData();
    }
}
