namespace ZVQMiniGames.Calendar;

using System.Globalization;

/// <summary>A month: its name, the names of the days, and six weeks of slots for the dates.</summary>
public class UICalendar : UI
{
    private const int Pockets = 42;

    public UIDayMenu m_DaysMenu;
    public UIDateMenu m_DateMenu;

    /// <summary>Month to show; the current one if unset.</summary>
    public Date m_CalendarToDisplay = new();
    public UIWidget m_TxtMonth;
    public UIWidget m_TxtYear;

    /// <summary>Color of today's date.</summary>
    public Color _TodayColor = Color.Black;
    public bool m_CreateOnStart;

    private DateTime mCurrentCalendar;
    private DateTime? mCalendarToDisplay;

    public UIDayMenu pDaysMenu => m_DaysMenu;
    public UIDateMenu pDateMenu => m_DateMenu;

    /// <summary>
    /// First day of the month that is shown. Fixed on first use, so that everything refers to the same month even at midnight.
    /// </summary>
    [NotInScene]
    public DateTime pCalendarToDisplay =>
        mCalendarToDisplay ??= m_CalendarToDisplay.IsValid
            ? new DateTime(m_CalendarToDisplay.m_Year, m_CalendarToDisplay.m_Month, 1)
            : FirstOf(ServerTime.pCurrentTime.ToLocalTime());

    protected override void Start()
    {
        base.Start();
        if (m_CreateOnStart)
            CreateCalendar();
    }

    public void CreateCalendar()
    {
        mCurrentCalendar = pCalendarToDisplay;
        m_TxtMonth.pText = mCurrentCalendar.ToString("MMMM", CultureInfo.InvariantCulture).ToUpperInvariant();
        m_TxtYear.pText = $"{mCurrentCalendar.Year}";
        m_DaysMenu.CreateDaysMenu();
        for (var slot = 0; slot < Pockets; slot++)
        {
            if (slot < (int)pCalendarToDisplay.DayOfWeek || mCurrentCalendar.Month != pCalendarToDisplay.Month)
                continue;
            var item = m_DateMenu.CreateDateWidget($"{slot}", mCurrentCalendar.Day);
            if (item != null && mCurrentCalendar == ServerTime.pCurrentTime.ToLocalTime().Date)
                item.m_Text!.pTextColor = _TodayColor;
            mCurrentCalendar = mCurrentCalendar.AddDays(1);
        }
    }

    public void SetCalendarItemInteractive(bool interactive)
    {
        var state = interactive ? WidgetState.INTERACTIVE : WidgetState.NOT_INTERACTIVE;
        foreach (var slot in m_DateMenu.pChildWidgets)
            slot.pState = FindItem(slot) == null ? WidgetState.NOT_INTERACTIVE : state;
        foreach (var slot in m_DaysMenu.pChildWidgets)
            slot.pState = state;
    }

    /// <summary>Returns the item in a slot of the calendar or the tray, or null.</summary>
    public static CalendarItem? FindItem(UIWidget slot) => slot.pChildWidgets.OfType<CalendarItem>().FirstOrDefault();

    private static DateTime FirstOf(DateTime time) => new(time.Year, time.Month, 1);

    /// <summary>A month of a year; -1 stands for the current one.</summary>
    [SceneRecord]
    public class Date
    {
        public int m_Year = -1;
        public int m_Month = -1;

        public int pYear => m_Year;
        public int pMonth => m_Month;
        public bool IsValid => m_Year > 0 && m_Month is >= 1 and <= 12;
    }
}
