namespace ZVQMiniGames.Calendar.Bosko;

using System.Globalization;

/// <summary>A page of stickers for the month. The board is that of the big calendar; what is missing and what is asked goes by the child's grade.</summary>
public class UIMain : UICalendarMain
{
    private const string Game = "Days";

    /// <summary>Words of what one can do on a day.</summary>
    public string[] _Activities;

    /// <summary>Names and dates that the child has to put in.</summary>
    [NotInScene] public int mDayNamesMissing { get; private set; }

    [NotInScene] public int mDaysMissing { get; private set; }

    /// <summary>Kinds of questions in their order, 1 to 8.</summary>
    [NotInScene] public List<int> mQuestionList { get; private set; } = [];

    public void ReadContent()
    {
        (mDayNamesMissing, mDaysMissing) = (Number(nameof(mDayNamesMissing)), Number(nameof(mDaysMissing)));
        mQuestionList = [.. GameLevels.Get(Game, nameof(mQuestionList)).Split(' ').Select(type => int.Parse(type, CultureInfo.InvariantCulture)).Where(type => type > 0)];
    }

    /// <summary>Another activity for each question.</summary>
    public IEnumerable<string> ChooseActivityStickers()
    {
        Utilities.Shuffle(_Activities);
        return _Activities.Take(mQuestionList.Count);
    }

    private static int Number(string setting) => int.Parse(GameLevels.Get(Game, setting), CultureInfo.InvariantCulture);
}
