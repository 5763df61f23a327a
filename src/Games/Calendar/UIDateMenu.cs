namespace ZVQMiniGames.Calendar;

/// <summary>Grid of slots for the dates: six weeks from Sunday to Saturday.</summary>
public class UIDateMenu : UIMenu
{
    private const int Pockets = 42;

    public UIWidget m_DateWidgetTemplate;
    public DateType m_Type;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        for (var slot = 0; slot < Pockets; slot++)
            AddWidget($"Slot_{slot}");
    }

    /// <summary>Puts a date into a slot. Returns null if there is no such slot.</summary>
    public CalendarItem? CreateDateWidget(string slot, int date)
    {
        if (FindWidget("Slot_" + slot, false) is not { } pocket)
            return null;
        var item = (CalendarItem)m_DateWidgetTemplate.Duplicate();
        pocket.AddWidget(item);
        item.DoSetup($"{date}", date, m_Type, 1);
        item.pData = date;
        return item;
    }
}
