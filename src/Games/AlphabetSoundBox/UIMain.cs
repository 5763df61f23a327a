namespace ZVQMiniGames.SoundBox.Alphabet;

using System.Collections;
using DEZidaz.Tween;

/// <summary>
/// Screen and rules of the sound box: a voice names a letter, and the child taps its tile. Each wrong tap brings more help; the third ends
/// the question and reveals the answer.
/// </summary>
[Needs(typeof(AchievementListener))]
[Needs(typeof(IdleManager))]
public class UIMain : UI
{
    private const string Game = "SoundBox";
    private const int MostWrong = 3;

    public UIGameHUD _UIGameHUD;
    public LettersMenu _Menu;

    /// <summary>One entry per letter, from A to Z.</summary>
    public LetterTileData[] _LetterTileData;
    public SoundClip? _IntroVO;
    public SoundClip[] _CorrectVOs;
    public SoundClip[] _FirstWrongVOs;
    public SoundClip[] _SecondWrongVOs;
    public SoundClip[] _ThirdWrongVOs;
    public SoundClip? _QuestionPromptVO;
    public SoundClip? _BackgroundMusic;

    /// <summary>Loops while the letters twinkle.</summary>
    public SoundClip? _RandomHighlightSFX;
    public Sound _DealSFX;
    public Sound _CorrectSFX;
    public Sound _WrongSFX;
    public UIRewardsDBZVQ _UIRewardDB;

    /// <summary>Progress dots, one per question; surplus ones are hidden.</summary>
    public Image[] _Dots;
    public Sprite _FullDot;

    /// <summary>Large card that shows the letter found, with its picture.</summary>
    public UIWidget _Prize;
    public Particles _RightStars;
    public SceneObject _Hand;

    private IdleManager mIdleManager = null!;
    private readonly Mistakes mMistakes = new();

    /// <summary>True if the current letter has already been repeated for a child who did nothing.</summary>
    private bool mIsReminded;

    /// <summary>Lines spoken after the last wrong tap.</summary>
    private SoundClip?[] mReply = [];

    /// <summary>Zero-based index of the current question.</summary>
    internal int mCurrentQuestionNum { get; private set; }

    internal char pAskedLetter { get; private set; } = 'A';

    /// <summary>True while the child can answer: the letter has been named, but not found yet.</summary>
    internal bool pIsAsking { get; private set; }

    private bool mIsFound => mMistakes.pCount < MostWrong;

    private LetterTileData pAsked => _LetterTileData[pAskedLetter - 'A'];

    /// <summary>Repeats the question, unless it is being asked already.</summary>
    public void PlayQuestion()
    {
        if (!Speech.IsSaying(_QuestionPromptVO))
            Speech.Say(_QuestionPromptVO, pAsked.letterVO);
    }

    /// <summary>Handles a tap on a letter tile; 0 is A.</summary>
    public void ProcessAnswer(int inLetterIndex)
    {
        if (!pIsAsking)
            return;
        _Hand.Active = false;
        if (inLetterIndex == pAskedLetter - 'A')
        {
            pIsAsking = false;
            return;
        }
        _WrongSFX.Play(true);
        _Menu.Wobble((char)('A' + inLetterIndex));
        // Further wrong taps don't count until the reply to the last one has been heard.
        if (Speech.IsSaying(mReply) || mMistakes.IsEcho(inLetterIndex))
            return;
        mMistakes.Add(inLetterIndex);
        pIsAsking = mMistakes.pCount < MostWrong;
        var reply =
            mMistakes.pCount == 1 ? _FirstWrongVOs
            : mMistakes.pCount == 2 ? _SecondWrongVOs
            : _ThirdWrongVOs;
        mReply = [_LetterTileData[inLetterIndex].letterVO, Speech.OneOf(reply), pIsAsking ? pAsked.letterVO : null];
        Speech.Say(mReply);
        if (mMistakes.pCount != 2)
            return;
        _Menu.Shine(pAskedLetter);
        PointAtAnswer();
    }

    public void OnHelp()
    {
        if (!Speech.IsSaying([.. _UIGameHUD._HelpVO]))
            Speech.Say([.. _UIGameHUD._HelpVO, pIsAsking ? pAsked.letterVO : null]);
        PointAtAnswer();
    }

    public void OnSpeakerClick()
    {
        if (pIsAsking)
            PlayQuestion();
    }

    /// <summary>
    /// Called by <see cref="IdleManager"/> when it repeats the letter after a while without input. From the second time on, the hand points
    /// at it as well.
    /// </summary>
    public void OnCoIdlePlay()
    {
        if (mIsReminded)
            PointAtAnswer();
        mIsReminded = true;
    }

    public void OnPlayAgain() => ResourceManager.LoadLevel(ResourceManager.pCurrentLevel);

    public void OnNext() => Map.OnGameComplete();

    public void OnExit()
    {
        // Leaving stops all sounds, including the greeting for which PlayRound waits. Without this, the round would start during the scene
        // change.
        StopRoutines();
        Map.OnGameExit();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        SoundChannel.AddToTurnOffPools(PoolInfo.All);
    }

    protected override void Start()
    {
        base.Start();
        mIdleManager = Get<IdleManager>()!;
        SoundChannel.Play(_BackgroundMusic, "Music_Pool", true);
        ResourceManager.DestroyLoadScreen();
        StartRoutine(
            PlayRound(
                new LetterRound(
                    GameLevels.Get(Game, "letters"),
                    int.Parse(GameLevels.Get(Game, "questions")),
                    GameLevels.Get(Game, "tiles")
                )
            )
        );
        StartRoutine(BusyHands.Await(() => pIsAsking ? (pAskedLetter, mMistakes.pCount) : null, OnHelp, () => { }));
        StartRoutine(Absence.Watch(() => Speech.pIsSpeaking));
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        mIdleManager.ResetIdles();
        if (LettersMenu.LetterOf(widget) is { } letter)
            ProcessAnswer(letter - 'A');
    }

    private IEnumerator PlayRound(LetterRound round)
    {
        var questions = round.ChooseQuestions();
        for (var i = 0; i < _Dots.Length; i++)
            _Dots[i].Owner.Active = i < questions.Length;
        yield return Listen(_IntroVO);
        foreach (var letter in questions)
        {
            yield return StartQuestion(letter, round.ChooseTiles(letter, mCurrentQuestionNum));
            yield return Wait.While(() => pIsAsking);
            mIdleManager.StopIdles();
            if (letter == questions[^1])
                BeginPraise(questions.Length);
            yield return Wait.While(() => !mIsFound && Speech.pIsSpeaking);
            yield return ShowAnswer();
            _Dots[mCurrentQuestionNum++].Sprite = _FullDot;
        }
        _Menu.ClearChildren();
        _UIRewardDB.Show(questions.Length, OnPlayAgain, OnNext, true);
    }

    /// <summary>Locks the buttons after the last letter: who leaves during the praise would lose the reward.</summary>
    private void BeginPraise(int score)
    {
        _UIGameHUD.pState = WidgetState.DISABLED;
        _UIRewardDB.PromisePayout(score);
        Owner.Send("SetAchievement", Game);
    }

    private IEnumerator StartQuestion(char letter, char[] tiles)
    {
        pAskedLetter = letter;
        mMistakes.Clear();
        mIsReminded = false;
        _DealSFX.Play(true);
        _Menu.Deal(tiles);
        yield return Ask();
        pIsAsking = true;
        mIdleManager.SetIdleVOs([pAsked.letterVO!]);
        mIdleManager.StartIdles();
    }

    /// <summary>Asks while the tiles twinkle, then names the letter.</summary>
    private IEnumerator Ask()
    {
        var twinkling = StartRoutine(_Menu.RandomHighLightTiles());
        var sound = Effects.Play(_RandomHighlightSFX);
        if (sound != null)
            sound.pLoop = true;
        yield return Speech.Say(_QuestionPromptVO);
        StopRoutine(twinkling);
        if (sound != null && sound.pClip == _RandomHighlightSFX)
            sound.Stop();
        _Menu.ResetTiles();
        yield return Speech.Say(pAsked.letterVO);
    }

    /// <summary>Reveals the letter and its picture, without praise if the child didn't find it.</summary>
    private IEnumerator ShowAnswer()
    {
        if (mIsFound)
            _CorrectSFX.Play(true);
        _RightStars.Transform.Position = _Menu.TurnGold(pAskedLetter).pPosition;
        if (mIsFound)
            _RightStars.Play();
        yield return Wait.Seconds(.5f);
        _Prize.pText = LettersMenu.Write(pAskedLetter);
        _Prize.pSprite = pAsked.picture;
        _Prize.pVisible = true;
        DEZidaz.Tween.Tween.ScaleTo(
            _Prize.Owner,
            new Vector2(.3f),
            Vector2.One,
            new TweenParam(.4f, EaseType.EaseOutBack)
        );
        yield return Speech.Say(pAsked.rollOverVO);
        if (mIsFound)
            yield return Listen(Speech.OneOf(_CorrectVOs));
        _Prize.pVisible = false;
    }

    /// <summary>Speaks the lines and waits until no voice is heard. A tap skips these lines, but not another voice.</summary>
    private static IEnumerator Listen(params SoundClip?[] lines)
    {
        Speech.Say(lines);
        do
        {
            yield return null;
            if (Inputs.IsMouseReleased(0))
                Speech.Stop(lines);
        } while (Speech.pIsSpeaking);
    }

    private void PointAtAnswer()
    {
        if (!pIsAsking)
            return;
        _Hand.Active = true;
        var place = _Menu.FindTile(pAskedLetter)!.pPosition;
        var tip = new Vector2(place.X, place.Y);
        var side = PointingHand.FindScale(tip, tip);
        _Hand.Transform.Position = place;
        DEZidaz.Tween.Tween.Stop(_Hand);
        DEZidaz.Tween.Tween.ScaleTo(_Hand, side, side * .8f, new TweenParam(.35f, -1, true, EaseType.EaseInOutQuad));
    }
}
