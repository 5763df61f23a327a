namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>Where the child sends the hopper, and how it is helped.</summary>
public partial class GameManager
{
    /// <summary>By the shortest way round everything that sits there. On its own tile it munches.</summary>
    public void GoTo(Tile tile)
    {
        var path = FindPath(tile);
        if (path.Length == 0) return;
        mCharacterPath.Clear();
        foreach (var step in path) mCharacterPath.ProcessNode(step);
        OnPathReady();
    }

    /// <summary>The finger has drawn a way. One that begins elsewhere only says where to go.</summary>
    public void OnPathReady()
    {
        if (mCharacterPath.pPathWayPoints is not [.., var goal]) return;
        if (!mCharacterPath.IsFirstNode(mCharacterController._CurrentPosition))
        {
            mCharacterPath.Clear();
            GoTo(goal);
            return;
        }
        // Who still learns the way loses no life by it.
        mMunchesOnArrival = !mIsTutorialPlaying || ContentOf(goal) is { pAnswer: { } answer } && IsNext(answer);
        if (mCharacterPath.pPathWayPoints.Count > 1) mNextMunch = 0;
        _UiHUD.ShowMunchBtn(false);
        mCharacterController.StartMove();
    }

    public void OnPathDirectionInput(TileIndex step)
    {
        var place = mCharacterController._CurrentPosition;
        if (m_BoardManager.pBoard.GetTile(place + step) is not { } target) return;
        mCharacterPath.Clear();
        mCharacterPath.ProcessNode(m_BoardManager.pBoard.GetTile(place)!);
        mCharacterPath.ProcessNode(target);
        mMunchesOnArrival = false;
        _UiHUD.ShowMunchBtn(false);
        mCharacterController.StartMove();
    }

    public void OnMunch()
    {
        if (Clock.Game < mNextMunch || IsBoardCleared) return;
        mNextMunch = Clock.Game + m_DelayBetweenMunch;
        ResetIdle();
        _UiHUD.ShowMunchBtn(false);
        if (ContentOf(m_BoardManager.pBoard.GetTile(mCharacterController._CurrentPosition)!) is not { pAnswer: { } answer } content) return;
        var isCorrect = IsNext(answer);
        SetAnswer(mQuestion, answer.Id, null, true);
        if (isCorrect) Speech.Say(content.pContentAudio);
        mCharacterController.UpdateHealth(isCorrect, false, content.pContentAudio);
        if (!isCorrect) return;
        _CorrectSFX.Play(null);
        m_BoardManager.ClearTileContent(mCharacterController._CurrentPosition);
        if (_UiHUD._UIMenu.pChildWidgets.ElementAtOrDefault(mNumAnsweredCorrect) is { } card)
        {
            card.pText = answer.GetText();
            card.pSprite = _UiHUD._ImageChecked;
        }
        mNumAnsweredCorrect++;
        if (!IsBoardCleared) return;
        mScore++;
        OnGameOver(true);
    }

    /// <summary>A hand draws the way to the next letter.</summary>
    public override void PlayHint()
    {
        if (mCharacterPath.pIsInputEnabled) DrawHintPath();
    }

    public void DrawHintPath()
    {
        if (!mCharacterController.pIsIdle || _HintManager == null || Camera.Main == null) return;
        var path = GetPathToCorrectAnswer();
        _HintManager.PlayPath("DrawPath", "Path", [.. path.Select(tile => Camera.Main.WorldToScreen(tile.pPosition))], _UiHUD.Transform);
    }

    /// <summary>Empty if the hopper stands there already.</summary>
    public Tile[] GetPathToCorrectAnswer()
    {
        var next = m_BoardManager.pBoard.pTiles.Cast<Tile>().Where(tile => ContentOf(tile) is { pAnswer: { } answer } && IsNext(answer)).Select(FindPath);
        return next.Where(path => path.Length > 1).MinBy(path => path.Length) ?? [];
    }

    private static TileContent? ContentOf(Tile tile) => tile.pObjectOnTile.OrNull() is { IsActive: true } content ? content.Get<TileContent>() : null;

    /// <summary>Empty if there is none.</summary>
    private Tile[] FindPath(Tile goal)
    {
        var path = new PathFinder().FindShortestPath(m_BoardManager.pBoard, m_BoardManager.pBoard.GetTile(mCharacterController._CurrentPosition)!, goal);
        return path[^1] == goal ? path : [];
    }

    // Who went by the keys may look at a letter first: the apple waits for a tap.
    private void OnCharacterMovementComplete()
    {
        if (mMunchesOnArrival) OnMunch();
        else _UiHUD.ShowMunchBtn(!mIsTutorialPlaying && ContentOf(m_BoardManager.pBoard.GetTile(mCharacterController._CurrentPosition)!) != null);
    }
}
