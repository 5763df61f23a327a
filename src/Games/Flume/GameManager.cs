namespace ZVQMiniGames.Sorting.ConveyorBelt;

using System.Collections;
using DEZidaz.Tween;

/// <summary>
/// Boats bring things down the mountain. In the middle of the flume each waits until the child sends it to the sign where it belongs. It
/// doesn't want to go to a wrong one; if the child insists, it goes there and comes back.
/// </summary>
public class GameManager : MiniGameManager
{
    private const string HintStep = "SwitcherDialHint";
    private const string HintPlace = "Set_Hand_Pos";
    private const string Horn = "Tugboat_Pool";

    /// <summary>Seconds; boats must not run into each other.</summary>
    private const float ShortestDelay = .5f;
    private const float ReturnTime = .2f;

    /// <summary>Whose settings apply in a school year without any.</summary>
    public Grade _DefaultGameDataGrade;
    public GameDataConfig _GameDataConfig = new();
    public GridManager _Grid;
    public UIConveyorBeltHUD _ConveyorBeltHUD;
    public Template _BotTemplate;

    /// <summary>Boats that were at a wrong sign and will come again.</summary>
    public int _MaxBotCount = 15;

    /// <summary>Questions asked at a time, one by each sign.</summary>
    public int _QuestionCount = 4;
    public SoundClip? _TugboatSFX;

    private readonly List<Bot> mBots = [];

    /// <summary>They were at a wrong sign and come again.</summary>
    private readonly Queue<Bot> mBotsInQueue = [];
    private readonly List<AnswerScanner> mAnswerScanner = [];

    /// <summary>Answers that no boat has brought yet.</summary>
    private readonly List<Answer> mAnswerContainer = [];
    private TileData[] mEntryChutes = [];
    private TileData[,]? mGrid;
    private Grade mGrade;
    private float mBotGenerationDelay = 5;
    private bool mConveyorBeltPaused;
    private Routine? mPlayerGenerator;

    /// <summary>The waiting boat's card, and what a finger carries in its place.</summary>
    private SceneObject? mPickedItem;
    private SceneObject? mDuplicateItem;

    /// <summary>On its boat.</summary>
    private Vector3? mCardPlace;

    static GameManager() =>
        Stage.Resetting += () =>
        {
            OnSwitcherDialEnter = null;
            OnAnswerScannerEnter = null;
        };

    /// <summary>A boat has come to a box: from which tile, and on which it goes. Each box takes those that come to it.</summary>
    public static event Func<Bot, TileData, TileData, bool>? OnSwitcherDialEnter;
    public static event Func<Bot, TileData, TileData, bool>? OnAnswerScannerEnter;

    public SwitcherDial? pSwitcherDial { get; private set; }
    public IReadOnlyList<AnswerScanner> pAnswerScanners => mAnswerScanner;

    /// <summary>The boat that waits for the child.</summary>
    public Bot? pPlayerInSwitcherDial { get; private set; }

    public GameData? pGameData => FindData(mGrade) ?? FindData(_DefaultGameDataGrade);

    private bool IsTryingOut => GridManager._PlayTestData is { _GridData.Count: > 0 };

    protected override void Start()
    {
        base.Start();
        if (IsTryingOut)
            _ConveyorBeltHUD.Enabled = true;
        mGrade = ProductSettingsZVQ.pGrade;
        if (mDragDropController3D == null)
            return;
        mDragDropController3D.pObjectDroppedEvent += OnDrop;
        mDragDropController3D.pObjectSelectedEvent += OnPick;
    }

    protected override void OnDestroy()
    {
        if (mDragDropController3D != null)
        {
            mDragDropController3D.pObjectDroppedEvent -= OnDrop;
            mDragDropController3D.pObjectSelectedEvent -= OnPick;
        }
        // The next lesson has a board of its own.
        GridManager._PlayTestData = null;
        base.OnDestroy();
    }

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        _QuestionCount = inQuestionResponse.GameSetup?.QuestionsPerRound ?? _QuestionCount;
        SetupQuestions();
        base.OnContentLoaded(inQuestionResponse);
    }

    /// <summary>A question for each sign, and a boat for each thing that belongs to one of them.</summary>
    public override void SetupQuestions()
    {
        base.SetupQuestions();
        ResetGame();
        OnGameStart();
        Question? question = null;
        foreach (var scanner in mAnswerScanner)
        {
            if (question == null || !IsTryingOut)
                question = _ContentManager.GetQuestion();
            // The round was over: the next one has been set up meanwhile, or the game has ended.
            if (question == null)
                return;
            scanner.DisplayQuestion(question);
            mAnswerContainer.AddRange((question.Answers ?? []).Where(answer => answer.IsCorrectAnswer));
        }
        if (question != null && mAnswerContainer.Count == 0)
        {
            // No boat would come: on to the next signs.
            SetupQuestions();
            return;
        }
        mQuestion = question;
        Utilities.Shuffle(mAnswerContainer);
        _MaxBotCount = mAnswerContainer.Count;
        if (_MaxBotCount > 0)
            StartBot();
        if ((_ContentManager.pRoundIndex, _ContentManager.pQuestionIndex) == (0, mAnswerScanner.Count - 1))
            return;
        mPromptVos = [.. mBasePromptVos, .. SignVOs];
        Speech.Say([.. SignVOs]);
    }

    public override void LoadBasePromptVO(UserQuestionResponse? inQuestionResponse)
    {
        base.LoadBasePromptVO(inQuestionResponse);
        mPromptVos = [.. mBasePromptVos, .. SignVOs];
    }

    public override void PlayTutorial()
    {
        base.PlayTutorial();
        // The signs can be heard meanwhile.
        ShowSpeaking(false);
    }

    /// <summary>Hints come only while a boat waits.</summary>
    public override void OnTutorialComplete()
    {
        mIsTutorialPlaying = false;
        PlayPromptVO();
    }

    public override void OnSnEvent(SoundEvent inEvent)
    {
        base.OnSnEvent(inEvent);
        if (
            inEvent.mType == SoundEventType.END
            && mCurrentShortIntroVO != null
            && SoundChannel.ClipCompare(inEvent.mClip, mCurrentShortIntroVO)
        )
            SoundHorn();
    }

    protected override IEnumerable<Question?> pAskedTogether => mAnswerScanner.Select(scanner => scanner.pQuestion);

    public override void OnGameComplete()
    {
        OnGameOver();
        base.OnGameComplete();
    }

    public override void OnPlayAgain()
    {
        ResetGame();
        base.OnPlayAgain();
    }

    /// <summary>The card of the boat that waits, and the sign where it belongs or another one.</summary>
    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        if (pSwitcherDial.OrNull() is not { pIsWaiting: true } || pPlayerInSwitcherDial.OrNull() is not { } boat)
            return null;
        var scanner = mAnswerScanner.Find(one => one.pIsOpen && one.IsCorrectAnswer(boat.pAnswer) == isRight);
        return scanner == null ? null : (boat._ContentHolder, scanner.Owner);
    }

    /// <summary>The hand taps the right sign.</summary>
    public override void PlayHint()
    {
        if (
            pSwitcherDial.OrNull() is not { pIsWaiting: true }
            || _HintManager == null
            || _HintManager.FindStep(HintStep) is not { } step
        )
            return;
        var place = FindCorrectAnswer();
        step.SetSubStep(HintPlace, null, place, place);
        _HintManager.Play(step, _UIGameHUD == null ? null : _UIGameHUD.Transform);
    }

    /// <summary>On the screen.</summary>
    public Vector3 FindCorrectAnswer() =>
        FindCorrectAnswerScanner() is { } scanner && Camera.Main != null
            ? Camera.Main.WorldToScreen(
                (scanner._ContentDisplayer == null ? scanner.Transform : scanner._ContentDisplayer.Transform).Position
            ) with
            {
                Z = 0,
            }
            : Vector3.Zero;

    public AnswerScanner? FindCorrectAnswerScanner() =>
        mAnswerScanner.Find(scanner => scanner.IsCorrectAnswer(pPlayerInSwitcherDial.OrNull()?.pAnswer));

    /// <summary>Takes all boats off the water; the board stays.</summary>
    public void ResetGame()
    {
        StopRoutine(mPlayerGenerator);
        mPlayerGenerator = null;
        foreach (var boat in mBots)
            if (boat != null)
                Destroy(boat.Owner);
        mAnswerContainer.Clear();
        mBotsInQueue.Clear();
        mBots.Clear();
        pPlayerInSwitcherDial = null;
        mConveyorBeltPaused = false;
        if (mGrid == null)
            _Grid.DestroyGrid();
    }

    /// <summary>Builds the board the first time, and shows the clock to those who can read it.</summary>
    public void OnGameStart()
    {
        if (mGrid == null)
            BuildBoard();
        if (mGrade > Grade.Kindergarten)
            _ConveyorBeltHUD.SetGameTimer(true);
        else
            _ConveyorBeltHUD.SetGameSpeaker(true);
    }

    /// <summary>One of the boards with so many signs, if there are any.</summary>
    public GridSave? LoadGridWithAnswerScanner(int answerScannerCount, GridSaveData gridSaveData)
    {
        var fitting = gridSaveData._GridSaves.FindAll(save => save._AnswerScannerCount == answerScannerCount);
        if (fitting.Count == 0)
            fitting = gridSaveData._GridSaves;
        return fitting.Count == 0 ? null : fitting[Chance.Range(0, fitting.Count)];
    }

    public void StartBot() => mPlayerGenerator = StartRoutine(GenerateBot(mBotGenerationDelay));

    /// <summary>Sends one boat after the other; those that come again before new ones.</summary>
    public IEnumerator GenerateBot(float delay)
    {
        var count = 0;
        var elapsed = 0f;
        while (true)
        {
            if (mConveyorBeltPaused)
            {
                yield return null;
                continue;
            }
            elapsed += Clock.Delta;
            if (elapsed >= Math.Max(delay, ShortestDelay))
            {
                elapsed = 0;
                if (mBotsInQueue.TryDequeue(out var boat))
                    Send(boat);
                else if (count++ < _MaxBotCount)
                    Send(MakeBoat());
            }
            yield return null;
        }
    }

    /// <summary>Boats that are on their way to the dial stop.</summary>
    public void Pause()
    {
        foreach (var boat in mBots)
            if (boat != null && !boat.pEnteredInSwitcherDial)
                boat.Pause(true);
        mConveyorBeltPaused = true;
    }

    public void Resume()
    {
        foreach (var boat in mBots)
            if (boat != null)
                boat.Pause(false);
        mConveyorBeltPaused = false;
    }

    public void OnGameOver()
    {
        StopIdle();
        if (mGrade > Grade.Kindergarten)
            _ConveyorBeltHUD.SetGameTimer(false);
    }

    /// <summary>To the sign itself: before its foot, the next one may stand.</summary>
    protected override void Make((SceneObject What, SceneObject? Where) move)
    {
        var sign = move.Where!.Get<AnswerScanner>()!;
        base.Make(sign._ContentDisplayer == null ? move : (move.What, sign._ContentDisplayer.Owner));
    }

    protected override void FadeWrong()
    {
        foreach (var scanner in mAnswerScanner)
            scanner.Fade(!scanner.IsCorrectAnswer(pPlayerInSwitcherDial.OrNull()?.pAnswer));
    }

    private SoundClip[] SignVOs => [.. mAnswerScanner.SelectMany(scanner => GetPromptVOs(scanner.pQuestion?.Parts))];

    private GameData? FindData(Grade grade) => Array.Find(_GameDataConfig._GameData, data => data._Grade == grade);

    private void SoundHorn() => SoundChannel.Play(_TugboatSFX, Horn, true);

    private void BuildBoard()
    {
        var level = IsTryingOut
            ? GridManager._PlayTestData
            : LoadGridWithAnswerScanner(_QuestionCount, Stage.FindFirst<GridSaveData>()!);
        mGrid = _Grid.GenerateGrid(level!, false);
        mEntryChutes = [.. mGrid.Cast<TileData>().Where(tile => tile._ChuteType == TileData.Entry)];
        mBotGenerationDelay = pGameData?._PlayerGenerationDelay ?? mBotGenerationDelay;
        var boxes = Stage.FindAll<FourTileBox>();
        if (boxes.OfType<SwitcherDial>().FirstOrDefault() is { } dial)
        {
            dial.Init(OnExitPathSelected);
            dial.OnWrongAnswerAttempt += WrongAnswerAttempted;
            pSwitcherDial = dial;
        }
        foreach (var scanner in boxes.OfType<AnswerScanner>())
        {
            mAnswerScanner.Add(scanner);
            scanner.Init(OnQuestionScanned);
        }
    }

    private Bot MakeBoat()
    {
        var boat = _BotTemplate.Copy().Get<Bot>()!;
        mBots.Add(boat);
        return boat;
    }

    private void Send(Bot boat)
    {
        var answer = boat.pAnswer;
        if (boat.pSetNewContent || answer == null)
        {
            answer = mAnswerContainer[0];
            mAnswerContainer.RemoveAt(0);
        }
        boat.Init(
            mGrid!,
            answer,
            _Grid.GetIndex(mEntryChutes[Chance.Range(0, mEntryChutes.Length)]),
            OnBotStateChanged
        );
    }

    private void OnBotStateChanged(Bot bot, Bot.State state, TileData currentTile, TileData? nextTile)
    {
        if (state == Bot.State.SCAN)
        {
            OnAnswerScannerEnter?.Invoke(bot, currentTile, nextTile!);
        }
        else if (state == Bot.State.SWITCHERDIAL)
        {
            Pause();
            StartIdle();
            pPlayerInSwitcherDial = bot;
            OnSwitcherDialEnter?.Invoke(bot, currentTile, nextTile!);
            EnableHint(true);
            if (mMisses >= _MissesBeforeHint && _HintManager != null)
                _HintManager.HintSoon();
        }
        else if (state == Bot.State.EXIT)
        {
            TakeOff(bot);
        }
    }

    private void TakeOff(Bot boat)
    {
        boat.Owner.Active = false;
        if (!boat.pPickedAsCorrect)
        {
            mBotsInQueue.Enqueue(boat);
            return;
        }
        mBots.Remove(boat);
        Destroy(boat.Owner);
        if (mBots.Count == 0 && mAnswerContainer.Count == 0)
            SetupQuestions();
    }

    private void OnExitPathSelected(
        SwitcherDial switcherDial,
        TileData exitTile,
        bool isSelectedAnswerCorrect,
        Bot player
    )
    {
        EnableHint(false);
        if (!isSelectedAnswerCorrect)
            AddMistake(player);
        foreach (var scanner in mAnswerScanner)
            scanner.Fade(false);
        pPlayerInSwitcherDial = null;
        SoundHorn();
        Resume();
    }

    private void WrongAnswerAttempted()
    {
        var boat = pPlayerInSwitcherDial!;
        _WrongSFX.Play(Owner);
        AddMistake(boat);
        SayWrong(boat.pAnswer.FindPart(AssetType.Sound)?.pVO);
        foreach (var hull in boat.Owner.GetAllBelow<Hull>())
            hull.Rock();
    }

    private void OnQuestionScanned(AnswerScanner scanner, Bot player, bool result)
    {
        player.pSetNewContent = player.pPickedAsCorrect = result;
        if (player._ContentDisplayer != null)
            player._ContentDisplayer.SetResult(result);
        (result ? _CorrectSFX : _WrongSFX).Play(Owner);
        if (!result)
            _WrongVO.Play(Owner);
        // The next boat may be talked about already.
        else if (!mIsPlacing && !Speech.pIsSpeaking)
            _CorrectVO.Play(Owner);
        SetAnswer(scanner.pQuestion, player.pAnswer!.Id, null, true);
        if (!result)
            return;
        foreach (var mill in Stage.FindAll<Mill>())
            mill.Blow();
    }

    /// <summary>The card says what it is. The finger takes a copy along, whatever the boat does meanwhile.</summary>
    private void OnPick(SceneObject pickedItem)
    {
        if (pickedItem == mDuplicateItem)
            return;
        var copy = pickedItem.Copy(pickedItem.Transform.Position, pickedItem.Transform.Rotation);
        copy.Transform.LocalScale = pickedItem.Transform.WorldScale;
        mPickedItem = pickedItem;
        mCardPlace ??= pickedItem.Transform.LocalPosition;
        mDuplicateItem = copy;
        mDragDropController3D!.UpdateSelectedItem(copy);
        pickedItem.Active = false;
        Speech.Say(pPlayerInSwitcherDial.OrNull()?.pAnswer.FindPart(AssetType.Sound)?.pVO);
    }

    /// <summary>The boat has its card back, wherever that was dropped.</summary>
    private void OnDrop(SceneObject droppedItem, SceneObject? droppedOnItem)
    {
        if (mPickedItem != null)
        {
            mPickedItem.Active = true;
            if (mDuplicateItem != null)
                mPickedItem.Transform.Position = mDuplicateItem.Transform.Position;
            mPickedItem.GlideLocalTo(mCardPlace!.Value, ReturnTime);
        }
        if (mDuplicateItem != null)
            Destroy(mDuplicateItem);
        mPickedItem = null;
        mDuplicateItem = null;
        if (droppedOnItem != null && droppedOnItem.Get<AnswerScanner>() is { pIsOpen: true } && pSwitcherDial != null)
            pSwitcherDial.OnClick(droppedOnItem);
    }
}
