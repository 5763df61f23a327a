namespace DEZidaz.ParentCenter;

/// <summary>A lesson with its games and how the child did in them. Its data is the lesson's node.</summary>
public class UILessonWidget : UIWidget
{
    /// <summary>A row for each game.</summary>
    public UIActivityWidget _ActivityTemplate;

    /// <summary>A row's mark has a colour for each state, or a picture.</summary>
    public bool _UseColorDepiction = true;
    public Color _ColorCompleted = Color.Green;
    public Color _ColorNotCompleted = Color.Grey;
    public Sprite? _MarkCompletedIcon;
    public Sprite? _MarkNotCompletedIcon;

    /// <summary>Heights of the lesson's name and of each row below it.</summary>
    public float _TitleHeight = 70;
    public float _RowHeight = 48;

    private bool mIsFilled;

    private List<UserProductMap> Games => (pData as UserProductMap)?.SubGroup ?? [];

    /// <summary>Takes the height of all rows, also before they are there.</summary>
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
            // Games that were skipped count as done, but have no score.
            if (!game.IsCompleted() || game.UserGameDetails is { PassPercentage: > 0 })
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
