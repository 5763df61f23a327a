namespace ZVQMiniGames.Calendar;

/// <summary>The row with the names of the days above the weeks.</summary>
public class UIDayMenu : UIMenu
{
    private const int Days = 7;

    public UIWidget m_DayWidgetTemplate;
    public DaysConfig m_DaysConfig;
    public DayType m_Type;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        for (var day = 0; day < Days; day++)
            AddWidget($"Slot_{day}");
    }

    public void CreateDaysMenu()
    {
        for (var day = 0; day < Days; day++)
        {
            var item = (CalendarItem)m_DayWidgetTemplate.Duplicate();
            item.Owner.Active = true;
            FindWidget($"Slot_{day}", false)!.AddWidget(item);
            item.DoSetup(m_DaysConfig.GetDisplayName(day), day, m_Type, 1);
            item.pData = day;
        }
    }
}
