namespace ZVQMiniGames.Sorting.ConveyorBelt;

using System.Collections;
using DEZidaz.Tween;

/// <summary>
/// Manager of the flume game: boats bring things down a mountain, and the child sends each one to the sign where it belongs. A boat refuses
/// a wrong sign; if the child insists, it goes there and comes back.
/// </summary>
public class GameManager : MiniGameManager
{
    private const string HintStep = "SwitcherDialHint";
    private const string HintPlace = "Set_Hand_Pos";
    private const string Horn = "Tugboat_Pool";

    /// <summary>Shortest time between two boats, in seconds, so that they don't run into each other.</summary>
    private const float ShortestDelay = .5f;
    private const float ReturnTime = .2f;

    /// <summary>Its settings apply if there are none for the child's grade.</summary>
    public Grade _DefaultGameDataGrade;
    public GameDataConfig _GameDataConfig = new();
    public GridManager _Grid;
    public UIConveyorBeltHUD _ConveyorBeltHUD;
    public Template _BotTemplate;

    /// <summary>Number of boats to be sent, one for each answer.</summary>
    public int _MaxBotCount = 15;

    /// <summary>Number of questions asked at the same time, one by each sign.</summary>
    public int _QuestionCount = 4;
    public SoundClip? _TugboatSFX;

    private readonly List<Bot> mBots = [];

    /// <summary>Boats that went to a wrong sign and will set out again.</summary>
    private readonly Queue<Bot> mBotsInQueue = [];
    private readonly List<AnswerScanner> mAnswerScanner = [];

    /// <summary>Answers that no boat has carried yet.</summary>
    private readonly List<Answer> mAnswerContainer = [];
    private TileData[] mEntryChutes = [];
    private TileData[,]? mGrid;
    private Grade mGrade;
    private float mBotGenerationDelay = 5;
    private bool mConveyorBeltPaused;
    private Routine? mPlayerGenerator;

    /// <summary>Card of the waiting boat, hidden while a finger drags a copy of it.</summary>
    private SceneObject? mPickedItem;

    /// <summary>The copy that the finger drags.</summary>
    private SceneObject? mDuplicateItem;

    /// <summary>Position of the card on its boat.</summary>
    private Vector3? mCardPlace;

    /// <summary>The last boat whose card the child has picked up, or that it has sent or tried to send.</summary>
    private Bot? mLastBoat;

    static GameManager() =>
        Stage.Resetting += () =>
        {
            OnSwitcherDialEnter = null;
            OnAnswerScannerEnter = null;
        };

    /// <summary>
    /// Raised when a boat reaches a box, with the tile that it leaves and the one that it enters. Each box responds only to its own boats.
    /// </summary>
    public static event Func<Bot, TileData, TileData, bool>? OnSwitcherDialEnter;
    public static event Func<Bot, TileData, TileData, bool>? OnAnswerScannerEnter;

    public SwitcherDial? pSwitcherDial { get; private set; }
    public IReadOnlyList<AnswerScanner> pAnswerScanners => mAnswerScanner;

    /// <summary>The boat that waits for the child, if any.</summary>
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

    /// <summary>Asks a question at each sign, and prepares a boat for each thing that belongs to one of them.</summary>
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
            // There were no questions left in the round. By now the next one has been set up, or the game has ended.
            if (question == null)
                return;
            scanner.DisplayQuestion(question);
            mAnswerContainer.AddRange((question.Answers ?? []).Where(answer => answer.IsCorrectAnswer));
        }
        if (question != null && mAnswerContainer.Count == 0)
        {
            // Without answers no boat would come, so go on to the next questions.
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
        // The last boat may still be praised.
        StartRoutine(After(Wait.While(() => Speech.pIsSpeaking), () => Speech.Say([.. SignVOs])));
    }

    public override void LoadBasePromptVO(UserQuestionResponse? inQuestionResponse)
    {
        base.LoadBasePromptVO(inQuestionResponse);
        mPromptVos = [.. mBasePromptVos, .. SignVOs];
    }

    public override void PlayTutorial()
    {
        base.PlayTutorial();
        // Enables the speaker button during the tutorial, so that the signs can be heard.
        ShowSpeaking(false);
    }

    /// <summary>Leaves the hints off, which only come while a boat is waiting.</summary>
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

    /// <summary>Suggests the card of the waiting boat, with the right or a wrong sign for it.</summary>
    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        if (pSwitcherDial.OrNull() is not { pIsWaiting: true } || pPlayerInSwitcherDial.OrNull() is not { } boat)
            return null;
        var scanner = mAnswerScanner.Find(one => one.pIsOpen && one.IsCorrectAnswer(boat.pAnswer) == isRight);
        return scanner == null ? null : (boat._ContentHolder, scanner.Owner);
    }

    /// <summary>Lets the hint's hand tap the right sign.</summary>
    public override void PlayHint()
    {
        if (
            pSwitcherDial.OrNull() is not { pIsWaiting: true }
            || _HintManager == null
            || _HintManager.FindStep(HintStep) is not { } step
        )
            return;
        // Another sign could be heard while the hand points to the right one.
        if (Speech.IsSaying(SignVOs))
        {
            _HintManager.HintSoon();
            return;
        }
        var place = FindCorrectAnswer();
        step.SetSubStep(HintPlace, null, place, place);
        _HintManager.Play(step, _UIGameHUD == null ? null : _UIGameHUD.Transform);
    }

    /// <summary>Position of the right sign on the screen.</summary>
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

    /// <summary>Removes all boats; the board stays.</summary>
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

    /// <summary>Builds the board the first time, and shows the timer to children who are old enough to read it.</summary>
    public void OnGameStart()
    {
        if (mGrid == null)
            BuildBoard();
        if (mGrade > Grade.Kindergarten)
            _ConveyorBeltHUD.SetGameTimer(true);
        else
            _ConveyorBeltHUD.SetGameSpeaker(true);
    }

    /// <summary>Returns a random board with the given number of signs, or any board if there is none.</summary>
    public GridSave? LoadGridWithAnswerScanner(int answerScannerCount, GridSaveData gridSaveData)
    {
        var fitting = gridSaveData._GridSaves.FindAll(save => save._AnswerScannerCount == answerScannerCount);
        if (fitting.Count == 0)
            fitting = gridSaveData._GridSaves;
        return fitting.Count == 0 ? null : fitting[Chance.Range(0, fitting.Count)];
    }

    public void StartBot() => mPlayerGenerator = StartRoutine(GenerateBot(mBotGenerationDelay));

    /// <summary>Routine that sends one boat after another. Those that come back go before new ones.</summary>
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

    /// <summary>Stops the boats that are still on their way to the dial.</summary>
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

    /// <summary>Aims at the sign's display, as another sign may stand in front of its foot.</summary>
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

    /// <summary>Sends a boat off from a random entry, with its old answer or the next one.</summary>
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

    /// <summary>Removes a boat at the end of the flume. After a wrong sign it goes back into the queue.</summary>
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
        mLastBoat = player;
        pPlayerInSwitcherDial = null;
        SoundHorn();
        Resume();
    }

    private void WrongAnswerAttempted()
    {
        var boat = pPlayerInSwitcherDial!;
        mLastBoat = boat;
        _WrongSFX.Play(Owner);
        AddMistake(boat);
        SayWrong(boat.pAnswer.GetChosenName());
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
            StartRoutine(Comfort(player));
        // A voice may already be talking about the next boat.
        else if (!Speech.pIsSpeaking)
            Speech.Say([.. player.pAnswer.GetResults(), FindPraise()]);
        SetAnswer(scanner.pQuestion, player.pAnswer!.Id, null, true);
        if (!result)
            return;
        foreach (var mill in Stage.FindAll<Mill>())
            mill.Blow();
        if (mAnswerContainer.Count == 0 && mBots.TrueForAll(boat => boat.pPickedAsCorrect))
            LockAtTheEnd();
    }

    /// <summary>Coroutine that comforts the child, unless it goes on with another boat, which the words would seem to mean.</summary>
    private IEnumerator Comfort(Bot boat)
    {
        // The sign may still be saying what belongs there.
        yield return Wait.While(() => Speech.pIsSpeaking);
        if (boat == mLastBoat)
            _WrongVO.Play(Owner);
    }

    /// <summary>Speaks the name of a card that is picked up. The finger drags a copy, as the boat may move in the meantime.</summary>
    private void OnPick(SceneObject pickedItem)
    {
        if (pickedItem == mDuplicateItem)
            return;
        // The child may also have taken the boat, which hands its card over.
        if (pPlayerInSwitcherDial != null)
            pickedItem = pPlayerInSwitcherDial._ContentHolder;
        var copy = pickedItem.Copy(pickedItem.Transform.Position, pickedItem.Transform.Rotation);
        copy.Transform.LocalScale = pickedItem.Transform.WorldScale;
        mLastBoat = pPlayerInSwitcherDial;
        mPickedItem = pickedItem;
        mCardPlace ??= pickedItem.Transform.LocalPosition;
        mDuplicateItem = copy;
        mDragDropController3D!.UpdateSelectedItem(copy);
        pickedItem.Active = false;
        Speech.Say(pPlayerInSwitcherDial.OrNull()?.pAnswer.FindPart(AssetType.Sound)?.pVO);
    }

    /// <summary>Gives the boat its card back, wherever that was dropped. On a sign, the boat is sent there.</summary>
    private void OnDrop(SceneObject droppedItem, SceneObject? droppedOnItem)
    {
        // The other hand may have sent the boat off, and the next one may be waiting.
        var isWaiting = mPickedItem != null && mPickedItem == pPlayerInSwitcherDial.OrNull()?._ContentHolder;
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
        if (isWaiting && droppedOnItem != null && droppedOnItem.Get<AnswerScanner>() is { pIsOpen: true })
            pSwitcherDial!.OnClick(droppedOnItem);
    }
}
