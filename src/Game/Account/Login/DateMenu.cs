namespace DEZidaz;

using System.Globalization;

/// <summary>Fills three drop-downs with years, months and days.</summary>
public class DateMenu
{
    private readonly UIDropDown mYearMenu;
    private readonly UIDropDown mMonthMenu;
    private readonly UIDropDown mDateMenu;
    private int mPrvYearSelected;
    private int mPrvMonthSelected;

    /// <summary>Fills the lists. A template, if given, replaces that of the list.</summary>
    public DateMenu(
        UI ui,
        UIDropDown yearMenu,
        UIDropDown monthMenu,
        UIDropDown dateMenu,
        UIWidget? yearTemplate,
        UIWidget? monthTemplate,
        UIWidget? dateTemplate,
        int numberOfYears
    )
    {
        mYearMenu = yearMenu;
        mMonthMenu = monthMenu;
        mDateMenu = dateMenu;
        foreach (
            var (menu, template) in new[]
            {
                (yearMenu, yearTemplate),
                (monthMenu, monthTemplate),
                (dateMenu, dateTemplate),
            }
        )
        {
            if (template != null)
                menu._Menu!._Template = template;
            menu._Menu!.ClearChildren();
        }
        for (var i = 0; i < numberOfYears; i++)
        {
            var year = DateTime.Today.AddYears(-i).Year.ToString(CultureInfo.InvariantCulture);
            AddItem(mYearMenu, "YearItem_" + year, year);
        }
        for (var month = 1; month <= 12; month++)
        {
            var name = new DateTime(2000, month, 1).ToString("MMMM", CultureInfo.CurrentCulture);
            AddItem(mMonthMenu, "MonthItem_" + name, name);
        }
        AddDays(2001, 1, 100);
    }

    public void AddDays(int year, int month, int day)
    {
        var count = DateTime.DaysInMonth(year, month);
        var isChosen = int.TryParse(
            mDateMenu._DisplayWidget!.pText,
            NumberStyles.None,
            CultureInfo.InvariantCulture,
            out _
        );
        var list = mDateMenu._Menu!.pScrollRect;
        var place = list == null ? default : list.Place;
        mDateMenu._Menu.ClearChildren();
        var items = new List<UIWidget>();
        for (var d = 1; d <= count; d++)
        {
            var text = d.ToString(CultureInfo.InvariantCulture);
            items.Add(AddItem(mDateMenu, "DayItem_" + text, text));
        }
        if (!isChosen)
            return;
        // Keeps the selected day in view.
        if (list != null && day <= count)
            list.Place = place;
        mDateMenu.pSelectedWidget = items[day > count ? 0 : day - 1];
    }

    /// <summary>Rebuilds the list of days if the month has changed.</summary>
    public void Update(int year, int month, int day)
    {
        if (year == mPrvYearSelected && month == mPrvMonthSelected)
            return;
        mPrvYearSelected = year;
        mPrvMonthSelected = month;
        AddDays(year, month, day);
    }

    private static UIWidget AddItem(UIDropDown menu, string name, string text)
    {
        var item = menu._Menu!.AddWidget(name);
        item.pText = text;
        item.Owner.Active = true;
        if (item.Owner.FindBelow("TxtName") is { } label && label.Get<UIWidget>() is { } widget)
            widget.pText = text;
        return item;
    }
}
