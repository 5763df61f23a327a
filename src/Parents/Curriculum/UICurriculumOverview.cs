/*
 * Builds one tab for each school year from a built-in JSON file, and lists the text and pictures
 * of the selected year. Start reads the file and passes the years to OnCurriculumDataLoaded, which
 * creates the tabs and opens one. Later selections reach ShowCurriculumView through OnSelected.
 * Each tab carries its year in pData, so the content is built from the tab alone.
 */
namespace DEZidaz.ParentCenter;

using System.Globalization;
using System.Text.Json;

/// <summary>Screen that explains in plain words what is taught in each school year.</summary>
public class UICurriculumOverview : UI
{
    public UIMenu _GradeMenu;
    public UIMenu _ContentMenu;

    /// <summary>Name of a built-in JSON file.</summary>
    public string m_CurriculumDataFileName = "";

    private CurriculumData[] mCurriculumOverviews = [];

    /// <summary>Reads a built-in JSON file. Returns null if it is missing or invalid.</summary>
    public static T? FromJSON<T>(string fileName)
        where T : class
    {
        // Both a missing and an invalid file give null, on which Start leaves the screen empty.
        if (Library.Load<TextAsset>(fileName) is not { } file)
            return null;
        try
        {
            return JsonRecords.Read(file.Text, typeof(T)) as T;
        }
        catch (JsonException e)
        {
            Log.Error($"{fileName} can't be read: {e.Message}");
            return null;
        }
    }

    public void OnCurriculumDataLoaded(CurriculumData[] years)
    {
        mCurriculumOverviews = years;
        // Tabs keep the order of the array, and the own year is found by position: a grade with
        // the value 2 opens the third tab. The file must therefore list the years in the order of
        // Grade; a value beyond the last tab opens the first.
        CreateGradeMenu();
        // The active child's school year is shown first.
        var own = _GradeMenu.pChildWidgets.ElementAtOrDefault((int)ProductSettingsZVQ.pGrade)
            ?? _GradeMenu.pChildWidgets.FirstOrDefault();
        // Also ends here when there are no years, as own is null then.
        if (own is not UIToggleButton tab)
            return;
        tab.pChecked = true;
        ShowCurriculumView(tab);
    }

    public void CreateGradeMenu()
    {
        _GradeMenu.ClearChildren();
        foreach (var year in mCurriculumOverviews)
        {
            var tab = _GradeMenu.AddWidget(Read(year.Name));
            tab.pText = tab.Name;
            tab.pData = year;
        }
    }

    public void ShowCurriculumView(UIWidget tab)
    {
        if (tab.pData is not CurriculumData year)
            return;
        _ContentMenu.ClearChildren();
        // The year's own description comes first, followed by its topics as Content0, Content1 and
        // so on.
        AddItem(year.Name?._Text ?? "", year);
        foreach (var (index, topic) in (year.SubGroups ?? []).Index())
            AddItem("Content" + index.ToString(CultureInfo.InvariantCulture), topic);
    }

    public static void LoadWidgetImage(UIWidget widget, string? url) =>
        new UserWidgetData(url ?? "", "") { _Widget = widget }.LoadResource();

    protected override void Start()
    {
        base.Start();
        if (FromJSON<CurriculumData[]>(m_CurriculumDataFileName) is { } years)
            OnCurriculumDataLoaded(years);
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        if (widget != null && fromUI == _GradeMenu)
            ShowCurriculumView(widget);
    }

    private void AddItem(string name, CurriculumData about)
    {
        var item = _ContentMenu.AddWidget(name);
        item.pText = Read(about.Description);
        // Entries without a picture keep the look of the menu's template.
        if (about.GetPicture() is { } picture)
            LoadWidgetImage(item, picture);
    }

    private static string Read(LocaleString? text) => text?.GetLocalizedString() ?? "";
}
