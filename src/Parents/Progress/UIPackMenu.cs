namespace DEZidaz.ParentCenter;

/// <summary>The list of lessons, each filled when it comes into view.</summary>
public class UIPackMenu : UIMenu
{
    protected override void LoadWidget(UIWidget widget)
    {
        base.LoadWidget(widget);
        if (widget is UILessonWidget lesson)
            lesson.ShowData();
    }
}
