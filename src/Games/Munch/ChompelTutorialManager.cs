namespace ZVQMiniGames.Chompel.Book;

using System.Collections;

/// <summary>Shows the children of one grade how to munch: a finger draws the way to a right answer, and the creature hops along it.</summary>
public class ChompelTutorialManager : TutorialManager
{
    private const string WayStep = "DrawPath", MunchStep = "EnableMunch", AnswersStep = "FlashAnswers", EnemiesStep = "FlashEnemies";
    private const float FlashTime = .5f;

    private static readonly Color Good = new(1, .83f, .3f), Bad = new(1, .45f, .4f);

    public HintManager _HintManager;
    public GameManager _GameManager;
    public Grade _TutorialGrade = Grade.First;
    public string m_TutorialCheckPointMsg = "CheckPoint_Completed";

    private List<TilePosition> mPath = [];
    private readonly Dictionary<AnswerTile, Color> mOwnColors = [];
    private Routine? mEnumerator;

    protected override void Start()
    {
        base.Start();
        if (_GameManager._Grade != _TutorialGrade) return;
        // The child's impatient taps don't cut the demonstration short.
        _HintManager._IgnoreInterruption = true;
        _GameManager._CharacterController.OnCharacterMovementComplete += OnCharacterMovementComplete;
        _HintManager.OnHintComplete += OnHintComplete;
        _StepStartedEvent += OnTutorialStepStart;
        _StepEndedEvent += OnTutorialStepEnd;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _HintManager._IgnoreInterruption = false;
        _GameManager._CharacterController.OnCharacterMovementComplete -= OnCharacterMovementComplete;
        _HintManager.OnHintComplete -= OnHintComplete;
        _StepStartedEvent -= OnTutorialStepStart;
        _StepEndedEvent -= OnTutorialStepEnd;
    }

    public virtual void OnTutorialStepStart(int stepIndex, string stepName)
    {
        if (stepName == WayStep) StartRoutine(ShowWay());
        else if (stepName == MunchStep) FlashMunch();
        else if (stepName is AnswersStep or EnemiesStep) mEnumerator = StartRoutine(FlashTileObjects(GetTileList(stepName == AnswersStep), stepName == AnswersStep ? Good : Bad));
    }

    public virtual void OnTutorialStepEnd(int stepIndex, string stepName, bool quit)
    {
        StopRoutine(mEnumerator);
        ShowOwnColors();
        if (stepName == MunchStep) _HintManager.Stop();
    }

    /// <summary>The finger was there; now the creature goes.</summary>
    public virtual void OnHintComplete(HintStep hintStep)
    {
        if (GetStepName() != WayStep || mPath.Count == 0) return;
        var creature = _GameManager._CharacterController;
        creature._MoveDistance = mPath[^1] - creature._CurrentPosition;
        creature._IsContinuousMove = true;
    }

    /// <summary>The cells to the nearest right answer that nothing stands before; if something stands before all of them, a way round it.</summary>
    public List<TilePosition>? GetNearestCorrectTile()
    {
        var (tiles, start) = (_GameManager._TileManager, _GameManager._CharacterController._CurrentPosition);
        return tiles.All().Where(tile => tile.pType == TileType.CONTENT && tile.pAnswer!.pIsCorrect)
            .OrderBy(tile => tile.pPosition - start is var way ? way._Row * way._Row + way._Column * way._Column : 0)
            .Select(tile => FillPathNodes(start, tile.pPosition))
            .FirstOrDefault(path => !path.Exists(cell => tiles.IsSpecialTile(cell._Row, cell._Column))) ?? _GameManager.FindWay(true);
    }

    /// <summary>Like stairs: always along the side that has more left, along the row on ties.</summary>
    public static List<TilePosition> FillPathNodes(TilePosition start, TilePosition target)
    {
        var path = new List<TilePosition> { start };
        while (path[^1] != target)
        {
            var left = target - path[^1];
            path.Add(path[^1] + (Math.Abs(left._Column) < Math.Abs(left._Row) ? new TilePosition(Math.Sign(left._Row), 0) : new TilePosition(0, Math.Sign(left._Column))));
        }
        return path;
    }

    private IEnumerator ShowWay()
    {
        // The first board may still be on its way.
        while (_GameManager.pQuestion == null) yield return null;
        mPath = GetNearestCorrectTile() ?? [];
        if (mPath.Count == 0 || Camera.Main == null)
        {
            TutorialManagerAsyncMessage(m_TutorialCheckPointMsg);
            yield break;
        }
        var places = mPath.ConvertAll(cell => _GameManager._TileManager.GetTile(cell).pObject.Transform.Position);
        _GameManager._CharacterPath.Clear();
        for (var i = 0; i < places.Count; i++) _GameManager._CharacterPath.AddNode(mPath[i], places[i]);
        _HintManager.PlayPath("KG_DrawPath", "Path", places.ConvertAll(Camera.Main.WorldToScreen), _GameManager._UiHUD.Transform);
    }

    private void FlashMunch()
    {
        if (_GameManager._UiHUD._MunchBtn.OrNull() is not { } button || _HintManager.FindStep("KG_ClickEat") is not { } step) return;
        _GameManager._UiHUD.ShowMunchBtn(true);
        var place = button.pPosition + new Vector3(0, 10, 0);
        step.SetSubStep("ClickEat", null, place, place);
        _HintManager.Play(step, _GameManager._UiHUD.Transform);
    }

    private void OnCharacterMovementComplete()
    {
        if (GetStepName() != WayStep) return;
        _GameManager._CharacterController._IsContinuousMove = false;
        _GameManager._CharacterPath.Clear();
        StartRoutine(GoOnAfterVoice());
    }

    private IEnumerator GoOnAfterVoice()
    {
        while (Speech.pIsSpeaking) yield return null;
        TutorialManagerAsyncMessage(m_TutorialCheckPointMsg);
    }

    /// <summary>The right answers, or else what stands in the way.</summary>
    private List<AnswerTile> GetTileList(bool isAnswers) => [.. _GameManager._TileManager.All()
        .Where(tile => isAnswers ? tile.pType == TileType.CONTENT && tile.pAnswer!.pIsCorrect : tile.pType is not (TileType.CONTENT or TileType.EMPTY))
        .Select(tile => tile.pAnswer.OrNull()).OfType<AnswerTile>()];

    private IEnumerator FlashTileObjects(List<AnswerTile> tiles, Color color)
    {
        foreach (var tile in tiles)
            if (tile._BackgroundRenderer != null) mOwnColors[tile] = tile._BackgroundRenderer.Color;
        while (true)
        {
            foreach (var tile in mOwnColors.Keys) tile._BackgroundRenderer!.Color = color;
            yield return Wait.Seconds(FlashTime);
            foreach (var (tile, own) in mOwnColors) tile._BackgroundRenderer!.Color = own;
            yield return Wait.Seconds(FlashTime);
        }
    }

    private void ShowOwnColors()
    {
        foreach (var (tile, own) in mOwnColors)
            if (tile != null) tile._BackgroundRenderer!.Color = own;
        mOwnColors.Clear();
    }
}
