namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>Sign over the flume that says what belongs there. It checks the answer on each boat that passes below.</summary>
public class AnswerScanner : FourTileBox
{
    private const float Faded = .25f;

    /// <summary>Index of the waypoint below the sign.</summary>
    private const int Middle = 1;

    public FlumeInfo[] _FlumesInfo = [];
    public ContentDisplayer? _ContentDisplayer;

    private TileData mFlume = null!;

    public event Action<AnswerScanner, Bot, bool>? OnQuestionScanned;

    public Question? pQuestion { get; private set; }

    /// <summary>True while boats can be sent here.</summary>
    [NotInScene]
    public bool pIsOpen
    {
        get => Get<ObjectClickable>()!._Active;
        set => Get<ObjectClickable>()!._Active = value;
    }

    protected override void OnDestroy() => GameManager.OnAnswerScannerEnter -= OnEnterFourTileBox;

    /// <summary>Sets up the piece of flume below the sign, which connects its two neighbors.</summary>
    public void Init(Action<AnswerScanner, Bot, bool> onQuestionScanned)
    {
        var grid = GridManager.pInstance!;
        var own = Get<TileData>()!;
        GameManager.OnAnswerScannerEnter += OnEnterFourTileBox;
        OnQuestionScanned = onQuestionScanned;
        mExitTile = grid.AnswerScannerValidExitTile(own);
        var sides = grid.FindValidExitPath(own).ConvertAll(grid.GetIndex);
        var direction = new Vector2(Math.Sign(sides[0].X - sides[1].X), Math.Sign(sides[0].Y - sides[1].Y));
        mFlume = Array.Find(_FlumesInfo, flume => flume._Directions == direction)!._flume;
        mFlume.Owner.Active = true;
        own._Path = mFlume._Path;
        mFlume.SetUVScrollDirection(grid.IsReversePath(mExitTile!.Transform.Position, mFlume._Path!) ? 1 : -1);
    }

    public void DisplayQuestion(Question question)
    {
        pQuestion = question;
        question.StartAttempt();
        if (_ContentDisplayer == null)
            ZVDebug.Log("The variable _ContentDisplayer of AnswerScanner has not been assigned. " + Name);
        else
            _ContentDisplayer.SetDisplayContent(question);
    }

    public bool IsCorrectAnswer(Answer? answer) =>
        answer is { IsCorrectAnswer: true } && pQuestion?.Answers?.Contains(answer) == true;

    /// <summary>Speaks what belongs here.</summary>
    public void PlayPrompt()
    {
        if (MiniGameManager.GetPromptVOs(pQuestion?.Parts) is { Count: > 0 } voices)
            Speech.Say([.. voices]);
    }

    /// <summary>Fades the sign and locks it, or restores it.</summary>
    public void Fade(bool isFaded)
    {
        pIsOpen = !isFaded;
        if (_ContentDisplayer is not CardDisplayer display)
            return;
        display.SetAlpha(isFaded ? Faded : 1);
    }

    public override bool OnEnterFourTileBox(Bot bot, TileData currentTile, TileData entryTile)
    {
        if (!base.OnEnterFourTileBox(bot, currentTile, entryTile))
            return true;
        mPathToMove = mFlume._Path;
        MoveOnPath(() => bot.MoveOnTile(mExitTile!));
        bot.DoAt(Middle, () => OnPlayerReachedToCenter(bot));
        return true;
    }

    public override void OnPlayerReachedToCenter(Bot player) =>
        OnQuestionScanned?.Invoke(this, player, IsCorrectAnswer(player.pAnswer));

    /// <summary>A piece of flume that may lie below the sign.</summary>
    [SceneRecord]
    public class FlumeInfo
    {
        public TileData _flume;

        /// <summary>Direction from the second neighbor to the first: rows and columns, each -1, 0 or 1.</summary>
        public Vector2 _Directions;
    }
}
