namespace DEZidaz.ParentCenter;

/// <summary>Widget for a lesson, with the child's score in each of its games. Its data is the lesson's node.</summary>
public class UILessonWidget : UIWidget
{
    /// <summary>Template of the row for a game.</summary>
    public UIActivityWidget _ActivityTemplate;

    /// <summary>True if the mark in a row shows the state by its color, false if by its picture.</summary>
    public bool _UseColorDepiction = true;
    public Color _ColorCompleted = Color.Green;
    public Color _ColorNotCompleted = Color.Grey;
    public Sprite? _MarkCompletedIcon;
    public Sprite? _MarkNotCompletedIcon;

    /// <summary>Height of the lesson's name.</summary>
    public float _TitleHeight = 70;

    /// <summary>Height of the row for a game.</summary>
    public float _RowHeight = 48;

    private bool mIsFilled;

    private List<UserProductMap> Games => (pData as UserProductMap)?.SubGroup ?? [];

    /// <summary>Sets the height for all rows, even before they exist.</summary>
    public void MakeRoom() =>
        pRectTransform!.SizeDelta = pRectTransform.SizeDelta with { Y = _TitleHeight + _RowHeight * Games.Count };

    public void ShowData()
    {
        if (mIsFilled)
            return;
        mIsFilled = true;
        foreach (var game in Games)
        {
            var row = (UIActivityWidget)_ActivityTemplate.Duplicate();
            AddWidget(row);
            row.pText = game.Name ?? "";
            row.pVisible = true;
            SetCompleted(row, game.IsCompleted());
            // Skipped games count as completed, but have no score. Nor have games in which nothing can be wrong.
            if (!game.IsCompleted() || game.UserGameDetails is { PassPercentage: > 0 } or { InCorrectAnswers: > 0 })
                row.SetPercentage(game.UserGameDetails?.PassPercentage ?? 0);
        }
    }

    public void SetCompleted(UIWidget widget, bool completed)
    {
        if (_UseColorDepiction)
            widget.pColor = completed ? _ColorCompleted : _ColorNotCompleted;
        else
            widget.pSprite = completed ? _MarkCompletedIcon : _MarkNotCompletedIcon;
    }
}
