namespace ZVQMiniGames.Sequence.ChompelSpelling;

using System.Collections;

/// <summary>Hints: a hand draws the path to the next letter, or the tiles light up for a child that steers by keys.</summary>
public partial class GameManager
{
    private const float FlashTime = 1;

    private static readonly Color Pale = new(1, 1, 1, .3f);

    public Color m_FlashHintTileColor = Color.White;

    /// <summary>In seconds.</summary>
    public float m_FlashHintDuration = 2;

    /// <summary>True after three mistakes: until the word is complete, only the next letter is bright and can be munched.</summary>
    private bool mIsLed;

    // Switch the hints off once one is shown, or it would be requested again in every tick.
    public override void PlayHint() => EnableHint(!DrawHintPath());

    /// <summary>Offers a letter to which the hopper can be sent, or the munch button if it stands there.</summary>
    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        if (mQuestion == null || IsBoardCleared || !mCharacterController.pIsIdle)
            return null;
        var letter = Letters
            .Where(tile => IsNext(tile) == isRight && (isRight || !mIsLed))
            .MaxBy(tile => tile.pIndex == mCharacterController._CurrentPosition);
        if (letter?.pIndex == mCharacterController._CurrentPosition)
            return _UiHUD._MunchBtn.OrNull() is { pVisible: true, pInteractableInHierarchy: true } apple
                ? (apple.Owner, null)
                : null;
        return letter != null && mCharacterPath.pIsInputEnabled ? (letter.pSceneObject, null) : null;
    }

    protected override bool IsRight(Answer answer) => CheckAnswer(answer, GetAnswerSequenceAt(mNumAnsweredCorrect));

    /// <summary>Sends the hopper to the next letter and lets it munch.</summary>
    protected override void Make((SceneObject What, SceneObject? Where) move) => StartRoutine(FetchLetter());

    protected override void FadeWrong()
    {
        mIsLed = true;
        foreach (var tile in Letters)
            ChangeTileBGColor([tile], IsNext(tile) ? Color.White : Pale);
    }

    /// <summary>The step is null after a hint that flashed the tiles.</summary>
    public override void OnHintComplete(HintStep? inHintStep)
    {
        if (inHintStep != null)
            base.OnHintComplete(inHintStep);
        EnableHint(true);
    }

    /// <summary>Shows the way to the next letter. Returns false if there is nothing to show now.</summary>
    public bool DrawHintPath()
    {
        if (!mCharacterController.pIsIdle || IsBoardCleared)
            return false;
        var path = GetPathToCorrectAnswer();
        if (path.Length == 0)
            return ShowMunch();
        if (Platform.IsMobile() && !mIsLedByKeys)
            return PlayDragHint(path);
        PlayFlashHint(path, FlashTime, m_FlashHintDuration);
        return true;
    }

    public List<Answer> GetCorrectAnswerList() => mQuestion?.Answers?.FindAll(answer => answer.IsCorrectAnswer) ?? [];

    /// <summary>
    /// Tile of the next letter; (-1, -1) if there is none. If several tiles have this letter, the one under the hopper comes first, then
    /// the one dealt for this place in the word.
    /// </summary>
    public TileIndex GetNextCorrectTileIndex()
    {
        var board = m_BoardManager.pBoard;
        TileIndex[] places =
        [
            mCharacterController._CurrentPosition,
            m_BoardManager.GetTileIndex(GetCorrectAnswerList().ElementAtOrDefault(mNumAnsweredCorrect)),
            .. board.pTiles.Cast<Tile>().Select(tile => tile.pIndex),
        ];
        return places.Where(place => IsNext(board.GetTile(place))).DefaultIfEmpty(new TileIndex(-1, -1)).First();
    }

    /// <summary>Returns true if the next letter lies on the tile.</summary>
    public bool IsNext(Tile? tile) =>
        ContentOf(tile) is { pAnswer: { } answer } && CheckAnswer(answer, GetAnswerSequenceAt(mNumAnsweredCorrect));

    /// <summary>Path to the next letter; empty if the hopper stands there already.</summary>
    public Tile[] GetPathToCorrectAnswer()
    {
        var goal = GetNextCorrectTileIndex();
        return goal == mCharacterController._CurrentPosition || m_BoardManager.pBoard.GetTile(goal) is not { } tile
            ? []
            : FindPath(tile);
    }

    /// <summary>Shows a hand that draws the path from tile to tile.</summary>
    public bool PlayDragHint(Tile[] path)
    {
        if (_HintManager == null || path.Length < 2 || Camera.Main == null)
            return false;
        _HintManager.ShowWay([.. path.Select(tile => Camera.Main.WorldToScreen(tile.pPosition))], _UiHUD.Transform);
        return true;
    }

    /// <param name="frequency">Seconds in the hint's color, and then in white.</param>
    /// <param name="duration">In seconds; -1 to flash until stopped.</param>
    public void PlayFlashHint(Tile[] path, float frequency, float duration) =>
        StartRoutine(Flash(path, frequency, duration));

    public static void ChangeTileBGColor(Tile[] tiles, Color color)
    {
        foreach (var picture in tiles.SelectMany(tile => tile.pSceneObject.GetAllBelow<SpriteRenderer>()))
            picture.Color = color;
    }

    /// <summary>Points at the munch button if the hopper stands on the next letter.</summary>
    public bool ShowMunch()
    {
        if (!IsNext(m_BoardManager.pBoard.GetTile(mCharacterController._CurrentPosition)) || _UiHUD._MunchBtn == null)
            return false;
        _UiHUD.ShowMunchBtn(true);
        PointAt(_UiHUD._MunchBtn.Transform.Position);
        return true;
    }

    private IEnumerator FetchLetter()
    {
        if (GetPathToCorrectAnswer() is { Length: > 0 } way)
            GoTo(way[^1]);
        yield return Wait.While(() => !mCharacterController.pIsIdle);
        if (IsNext(m_BoardManager.pBoard.GetTile(mCharacterController._CurrentPosition)))
            OnAnswerCollected();
    }

    private IEnumerator Flash(Tile[] tiles, float frequency, float duration)
    {
        for (var end = Clock.Game + duration; duration == -1 || Clock.Game < end; )
        {
            ChangeTileBGColor(tiles, m_FlashHintTileColor);
            yield return Wait.Seconds(frequency);
            ChangeTileBGColor(tiles, Color.White);
            // The way may lead across wrong letters.
            if (mIsLed)
                FadeWrong();
            yield return Wait.Seconds(frequency);
        }
        OnHintComplete(null);
    }

    private IEnumerable<Tile> Letters =>
        m_BoardManager.pBoard.pTiles.Cast<Tile>().Where(tile => ContentOf(tile) != null);

    /// <summary>Shortest path from the hopper to a tile; empty if there is none.</summary>
    private Tile[] FindPath(Tile goal)
    {
        var board = m_BoardManager.pBoard;
        var path = new PathFinder().FindShortestPath(
            board,
            board.GetTile(mCharacterController._CurrentPosition)!,
            goal,
            PathFinder.PathFindingAlgorithmType.AStar
        )!;
        return path[^1] == goal ? path : [];
    }
}
