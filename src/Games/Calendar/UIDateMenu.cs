namespace ZVQMiniGames.Calendar;

/// <summary>Six weeks of pockets, Sunday to Saturday.</summary>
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

    /// <summary>Null without such a pocket.</summary>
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
