namespace DEZidaz.ParentCenter;

using System.Globalization;

/// <summary>Input fields for a child's name, birthday, gender and school year.</summary>
[SceneRecord]
public class UserProfileDetails
{
    private const string NoResponse = "No Response";
    private const int OldestYears = 150;

    public UIWidget _Icon;
    public UIEditBox _Name;
    public UIDateMenu _DOB;

    /// <summary>Menu with the entries "Boy", "Girl" and "No Response".</summary>
    public UIDropDown _Gender;

    /// <summary>Menu with one entry for each school year, in order.</summary>
    public UIDropDown _SchoolYear;

    public TextField? pNameInputField => _Name.Get<TextField>();

    /// <summary>Selected year, or 0 for none.</summary>
    public int pYear => Number(_DOB._YearMenu);

    /// <summary>Selected day, or 0 for none.</summary>
    public int pDay => Number(_DOB._DateMenu);

    /// <summary>Selected month from 1 to 12, or 0 for none.</summary>
    public int pMonth =>
        _DOB._MonthMenu.OrNull()?.pSelectedWidget.OrNull() is { } chosen
        && DateTime.TryParseExact(chosen.pText, "MMMM", CultureInfo.CurrentCulture, DateTimeStyles.None, out var month)
            ? month.Month
            : 0;

    /// <summary>Selected date of birth, or <see cref="DateTime.MinValue"/> if it is incomplete, which keeps the saved one.</summary>
    public DateTime pDOB =>
        pYear > 0 && pMonth > 0 && pDay > 0
            ? new DateTime(
                pYear,
                pMonth,
                Math.Min(pDay, DateTime.DaysInMonth(pYear, pMonth)),
                0,
                0,
                0,
                DateTimeKind.Utc
            )
            : DateTime.MinValue;

    /// <summary>True if only a part of the birthday is selected.</summary>
    public bool pIsDOBIncomplete => pDOB == DateTime.MinValue && (pYear > 0 || pMonth > 0 || pDay > 0);

    public Gender pGender =>
        pGenderString switch
        {
            "Boy" => Gender.Male,
            "Girl" => Gender.Female,
            _ => Gender.Unknown,
        };

    public string pGenderString =>
        _Gender.pSelectedWidget.OrNull()?.pText is { } text and not NoResponse ? text : nameof(Gender.Unknown);

    /// <summary>Selected school year, or null for none.</summary>
    public Grade? pGrade => _SchoolYear.pSelectedWidget.OrNull()?.pData as Grade?;

    /// <summary>Child whose details are shown.</summary>
    public UserInfo? pSelectedUserInfo { get; private set; }

    public static string GetGender(Gender? gender) =>
        gender switch
        {
            null or Gender.Unknown => NoResponse,
            Gender.Male => "Boy",
            Gender.Female => "Girl",
            _ => gender.ToString()!,
        };

    public void SetUserProfile(UserInfo record)
    {
        pSelectedUserInfo = record;
        _SchoolYear.pSelectedWidget = _SchoolYear._Menu.pChildWidgets.Find(item =>
            item.pData as Grade? == (LoginManager.GetGrade(record.UserID ?? "") ?? ProductSettingsZVQ.pGrade)
        );
        SetDetails(record.Username, record.BirthDate ?? new DateTime(1800, 1, 1), record.GenderID ?? Gender.Unknown);
    }

    /// <summary>Copies the fields into the child's record after they have been saved.</summary>
    public void SetUserProfile()
    {
        if (pSelectedUserInfo is not { } record)
            return;
        record.Username = _Name.pText.Trim();
        record.GenderID = pGender;
        if (pDOB > DateTime.MinValue)
            record.BirthDate = pDOB;
        SetUserProfile(record);
    }

    public void SetDetails(string? name, DateTime birth, Gender gender)
    {
        _Name.pText = name ?? "";
        SetDOB(birth, ServerTime.pCurrentTime.Year - birth.Year < OldestYears);
        _Gender.Select(GetGender(gender));
    }

    public void SetDOB(DateTime date, bool isValid)
    {
        if (isValid)
            _DOB.Select(date);
        else
            _DOB.Reset();
    }

    public bool CanEnableUpdateInfoButton()
    {
        if (_Name.pText.Trim().Length == 0 || pSelectedUserInfo is not { } record)
            return false;
        return !_Name.pText.Trim().Equals(record.Username, StringComparison.OrdinalIgnoreCase)
            || pDOB > DateTime.MinValue && pDOB.Date != record.BirthDate?.Date
            || pGrade != (LoginManager.GetGrade(record.UserID ?? "") ?? ProductSettingsZVQ.pGrade)
            || _Gender.pSelectedWidget != null && pGender != (record.GenderID ?? Gender.Unknown);
    }

    private static int Number(UIDropDown? menu) =>
        int.TryParse(
            menu.OrNull()?.pSelectedWidget.OrNull()?.pText,
            NumberStyles.None,
            CultureInfo.InvariantCulture,
            out var number
        )
            ? number
            : 0;
}
