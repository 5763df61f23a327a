namespace DEZidaz;

using System.Globalization;

/// <summary>Picker for a date of birth, made of three drop-downs.</summary>
public class UIDateMenu : UI
{
    /// <summary>Age of the youngest players: the list of years opens there.</summary>
    private const float YoungestAge = 3;

    public int _NumberOfYears = 100;
    public UIDropDown? _YearMenu;
    public UIDropDown? _MonthMenu;
    public UIDropDown? _DateMenu;

    private DateMenu? mDOBMenu;

    private UIDropDown?[] Menus => [_YearMenu, _MonthMenu, _DateMenu];

    public DateTime GetSelectedDate()
    {
        var year = NumberOf(_YearMenu) ?? 1;
        var month = GetCurrentMonth();
        return new DateTime(year, month, Math.Min(NumberOf(_DateMenu) ?? 1, DateTime.DaysInMonth(year, month)));
    }

    /// <summary>Returns the age in whole years, or null unless a complete date in the past is selected.</summary>
    public int? GetAge()
    {
        if (Menus.Any(menu => menu == null || menu.pSelectedWidget == null))
            return null;
        var span = DateTime.Today - GetSelectedDate();
        return span.TotalDays < 1 ? null : (DateTime.MinValue + span).Year - 1;
    }

    /// <summary>
    /// True if a birthday has been selected. It decides on the lessons, so a child that already has some doesn't need to give it.
    /// </summary>
    public bool IsEnough(bool hasPlayed) => GetAge() != null || hasPlayed && GetSelectedDate() == default;

    /// <summary>Returns the selected month, or 1 if there is none.</summary>
    public int GetCurrentMonth() =>
        _MonthMenu == null || _MonthMenu.pSelectedWidget == null
            ? 1
            : _MonthMenu._Menu!.pChildWidgets.IndexOf(_MonthMenu.pSelectedWidget) % 12 + 1;

    public void Select(DateTime date)
    {
        _YearMenu!.Select("YearItem_" + date.Year.ToString(CultureInfo.InvariantCulture));
        _MonthMenu!.Select("MonthItem_" + date.ToString("MMMM", CultureInfo.CurrentCulture));
        UpdateDate();
        _DateMenu!.Select("DayItem_" + date.Day.ToString(CultureInfo.InvariantCulture));
    }

    public void UpdateDate()
    {
        if (mDOBMenu == null || NumberOf(_YearMenu) is not { } year || _MonthMenu!.pSelectedWidget == null)
            return;
        mDOBMenu.Update(year, GetCurrentMonth(), NumberOf(_DateMenu) ?? 1);
    }

    public void Reset()
    {
        foreach (var menu in Menus)
        {
            if (menu == null)
                continue;
            menu.pSelectedWidget = null;
            menu.pIsDropped = false;
        }
        // The day can be selected first, so the short month of the previous child must not remain.
        mDOBMenu?.Update(1, 1, 1);
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        if (_YearMenu == null || _MonthMenu == null || _DateMenu == null)
            return;
        mDOBMenu = new DateMenu(this, _YearMenu, _MonthMenu, _DateMenu, null, null, null, _NumberOfYears);
        if (_YearMenu._Menu.pScrollRect is not ScrollableRect years)
            return;
        var length = years.ContentBounds.Height;
        years.SetScrollValue(1 - length * YoungestAge / _NumberOfYears / (length - years.ViewBounds.Height));
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        UpdateDate();
    }

    private static int? NumberOf(UIDropDown? menu) =>
        menu != null
        && menu.pSelectedWidget != null
        && int.TryParse(menu.pSelectedWidget.pText, NumberStyles.None, CultureInfo.InvariantCulture, out var number)
            ? number
            : null;
}
