namespace ZVQMiniGames.Chompel.Book;

using System.Collections;

/// <summary>Munch tutorial for one grade: a hand draws the path to a right answer, and the creature hops along it.</summary>
public class ChompelTutorialManager : TutorialManager
{
    private const string WayStep = "DrawPath";
    private const string MunchStep = "EnableMunch";
    private const string PraiseStep = "HearPraise";
    private const string AnswersStep = "FlashAnswers";
    private const string EnemiesStep = "FlashEnemies";
    private const float FlashTime = .5f;

    private static readonly Color Good = new(1, .83f, .3f);
    private static readonly Color Bad = new(1, .45f, .4f);

    public HintManager _HintManager;
    public GameManager _GameManager;
    public Grade _TutorialGrade = Grade.First;
    public string m_TutorialCheckPointMsg = "CheckPoint_Completed";

    private List<TilePosition> mPath = [];
    private Routine? mEnumerator;

    /// <summary>Original background colors of the flashed tiles, to restore them.</summary>
    private readonly Dictionary<AnswerTile, Color> mOwnColors = [];

    protected override void Start()
    {
        base.Start();
        // The child's impatient taps don't interrupt the demonstration.
        _HintManager._IgnoreInterruption = true;
        RegisterEvents();
    }

    /// <summary>Repeats the request at once for a child who taps elsewhere while only the munch button works.</summary>
    protected override void Update()
    {
        base.Update();
        if (GetStepName() != MunchStep || !Inputs.IsMouseReleased(0))
            return;
        if (Speech.pIsSpeaking)
            FlashMunch();
        else
            StartTutorialStep();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _HintManager._IgnoreInterruption = false;
        UnRegisterEvents();
    }

    /// <summary>Removes the drawn path and the highlights, so that a tutorial that is skipped halfway leaves nothing behind.</summary>
    public override void RestoreUI()
    {
        base.RestoreUI();
        _GameManager._CharacterPath.Hide();
        ChangeTileBGColor([.. mOwnColors.Keys], null);
    }

    public void RegisterEvents()
    {
        if (_GameManager._Grade != _TutorialGrade)
            return;
        _GameManager._CharacterController.OnCharacterMovementComplete += OnCharacterMovementComplete;
        _HintManager.OnHintComplete += OnHintComplete;
        _StepStartedEvent += OnTutorialStepStart;
        _StepEndedEvent += OnTutorialStepEnd;
    }

    /// <summary>Unsubscribes whatever the grade is, since it may have changed in the meantime.</summary>
    public void UnRegisterEvents()
    {
        _GameManager._CharacterController.OnCharacterMovementComplete -= OnCharacterMovementComplete;
        _HintManager.OnHintComplete -= OnHintComplete;
        _StepStartedEvent -= OnTutorialStepStart;
        _StepEndedEvent -= OnTutorialStepEnd;
    }

    public virtual void OnTutorialStepStart(int stepIndex, string stepName)
    {
        if (stepName is AnswersStep or EnemiesStep)
            _HintManager.Stop();
        if (stepName == WayStep)
            StartRoutine(ShowWay());
        else if (stepName == MunchStep)
            FlashMunch();
        else if (stepName == PraiseStep)
            StartRoutine(HearPraise());
        else if (stepName == AnswersStep)
            FlashTile(GetTileList()._AnswerTiles, true, FlashTime, Good);
        else if (stepName == EnemiesStep)
            FlashTile(GetTileList()._ObstacleTiles, true, FlashTime, Bad);
    }

    public virtual void OnTutorialStepEnd(int stepIndex, string stepName, bool quit)
    {
        if (stepName == MunchStep)
            _HintManager.Stop();
        if (stepName is not (AnswersStep or EnemiesStep))
            return;
        FlashTile([.. mOwnColors.Keys], false, FlashTime, default);
    }

    /// <summary>Sends the creature along the path once the hand has drawn it.</summary>
    public virtual void OnHintComplete(HintStep hintStep)
    {
        if (GetStepName() != WayStep || mPath.Count == 0)
            return;
        var creature = _GameManager._CharacterController;
        creature._MoveDistance = mPath[^1] - creature._CurrentPosition;
        creature._IsContinuousMove = true;
    }

    /// <summary>
    /// Path to the nearest right answer that can be reached without a detour; if all are blocked, the shortest way round.
    /// </summary>
    public List<TilePosition>? GetNearestCorrectTile()
    {
        var tiles = _GameManager._TileManager;
        return GetSortedAnswerListBasedOnDistance()
            .ConvertAll(answer => answer._PathNodes)
            .Find(path => !path.Exists(cell => tiles.IsSpecialTile(cell._Row, cell._Column)))
            ?? _GameManager.FindWay(true);
    }

    public List<TileObjectData> GetSortedAnswerListBasedOnDistance()
    {
        var tiles = _GameManager._TileManager;
        var start = _GameManager._CharacterController._CurrentPosition;
        return
        [
            .. tiles
                .GetAllContentTilesPosition()
                .Where(cell => tiles.GetTile(cell).pAnswer!.pIsCorrect)
                .Select(cell => new TileObjectData(
                    cell,
                    Vector2.Distance(new Vector2(cell._Row, cell._Column), new Vector2(start._Row, start._Column)),
                    FillPathNodes(cell)
                ))
                .OrderBy(answer => answer._Distance),
        ];
    }

    /// <summary>Builds a staircase path from the creature to a cell, ignoring obstacles.</summary>
    public List<TilePosition> FillPathNodes(TilePosition target)
    {
        var path = new List<TilePosition> { _GameManager._CharacterController._CurrentPosition };
        while (GetDirection(target - path[^1]) is var step && step != default)
            path.Add(path[^1] + step);
        return path;
    }

    /// <summary>One step along the axis with more distance left; along the row on ties.</summary>
    public static TilePosition GetDirection(TilePosition distance) =>
        Math.Abs(distance._Column) < Math.Abs(distance._Row)
            ? new TilePosition(Math.Sign(distance._Row), 0)
            : new TilePosition(0, Math.Sign(distance._Column));

    /// <summary>Shows a path as if the child had drawn it.</summary>
    public void DrawPath(List<TilePosition> path)
    {
        _GameManager._CharacterPath.Clear();
        foreach (var cell in path)
            _GameManager._CharacterPath.AddNode(cell, PlaceOf(cell));
    }

    public void PlayDragHint(List<TilePosition> path)
    {
        if (Camera.Main != null)
            _HintManager.ShowWay(
                path.ConvertAll(cell => Camera.Main.WorldToScreen(PlaceOf(cell))),
                _GameManager._UiHUD.Transform
            );
    }

    public void FlashMunch()
    {
        if (_GameManager._UiHUD._MunchBtn.OrNull() is not { } button)
            return;
        _GameManager._UiHUD.ShowMunchBtn(true);
        _HintManager.ShowTap(button.pPosition + new Vector3(0, 10, 0), _GameManager._UiHUD.Transform);
    }

    public TileObjectList GetTileList()
    {
        var tiles = _GameManager
            ._TileManager.All()
            .Where(tile => tile.pAnswer != null)
            .ToLookup(tile => tile.pType is not (TileType.CONTENT or TileType.EMPTY));
        return new TileObjectList(
            [
                .. tiles[false]
                    .Where(tile => tile.pType == TileType.CONTENT && tile.pAnswer!.pIsCorrect)
                    .Select(tile => tile.pAnswer!),
            ],
            [.. tiles[true].Select(tile => tile.pAnswer!)]
        );
    }

    /// <summary>Flashes the tiles until it is called again with <paramref name="flash"/> set to false.</summary>
    public void FlashTile(List<AnswerTile> tiles, bool flash, float seconds, Color color)
    {
        StopRoutine(mEnumerator);
        if (flash)
            mEnumerator = StartRoutine(FlashTileObjects(tiles, seconds, -1, color));
        else
            ChangeTileBGColor(tiles, null);
    }

    /// <param name="color">Null restores each tile's own color.</param>
    public void ChangeTileBGColor(List<AnswerTile> tiles, Color? color)
    {
        foreach (var tile in tiles)
        {
            if (tile == null || tile._BackgroundRenderer == null)
                continue;
            mOwnColors.TryAdd(tile, tile._BackgroundRenderer.Color);
            tile._BackgroundRenderer.Color = color ?? mOwnColors[tile];
        }
    }

    private Vector3 PlaceOf(TilePosition cell) => _GameManager._TileManager.GetTile(cell).pObject.Transform.Position;

    private IEnumerator ShowWay()
    {
        // Wait until the first board is loaded.
        while (_GameManager.pQuestion == null)
            yield return null;
        mPath = GetNearestCorrectTile() ?? [];
        if (mPath.Count == 0)
        {
            TutorialManagerAsyncMessage(m_TutorialCheckPointMsg);
            yield break;
        }
        DrawPath(mPath);
        PlayDragHint(mPath);
    }

    private void OnCharacterMovementComplete()
    {
        if (_GameManager._Grade != _TutorialGrade || GetStepName() != WayStep)
            return;
        _GameManager._CharacterController._IsContinuousMove = false;
        _GameManager._CharacterPath.Clear();
        StartRoutine(GoOnAfterVoice());
    }

    private IEnumerator GoOnAfterVoice()
    {
        while (Speech.pIsSpeaking)
            yield return null;
        TutorialManagerAsyncMessage(m_TutorialCheckPointMsg);
    }

    /// <summary>Waits for the end of the praise and, after the only right answer of a board, for the next one.</summary>
    private IEnumerator HearPraise()
    {
        // The same tap may reach the creature after the guide.
        yield return null;
        while (Speech.pIsSpeaking || _GameManager.FindWay(true) == null)
            yield return null;
        TutorialManagerAsyncMessage(m_TutorialCheckPointMsg);
    }

    /// <param name="duration">In seconds; -1 to flash until stopped.</param>
    private IEnumerator FlashTileObjects(List<AnswerTile> tiles, float seconds, float duration, Color color)
    {
        for (var end = Clock.Game + duration; duration == -1 || Clock.Game < end; )
        {
            ChangeTileBGColor(tiles, color);
            yield return Wait.Seconds(seconds);
            ChangeTileBGColor(tiles, null);
            yield return Wait.Seconds(seconds);
        }
    }
}
