namespace ZVQMiniGames.SoundBox.Alphabet;

using System.Collections;
using DEZidaz.Tween;

/// <summary>
/// A voice asks for a letter, and the child taps it. Every tap counts, also while the voice speaks. A wrong one brings help, more each
/// time; after the third the answer shows itself.
/// </summary>
[Needs(typeof(IdleManager))]
public class UIMain : UI
{
    private const string Game = "SoundBox";
    private const int MostWrong = 3;

    public UIGameHUD _UIGameHUD;
    public LettersMenu _Menu;

    /// <summary>From A to Z.</summary>
    public LetterTileData[] _LetterTileData;
    public SoundClip? _IntroVO;
    public SoundClip[] _CorrectVOs;
    public SoundClip[] _FirstWrongVOs, _SecondWrongVOs, _ThirdWrongVOs;
    public SoundClip? _QuestionPromptVO;
    public SoundClip? _BackgroundMusic;
    public Sound _DealSFX, _CorrectSFX, _WrongSFX;
    public UIRewardsDBZVQ _UIRewardDB;

    /// <summary>One fills with each question; surplus ones are hidden.</summary>
    public Image[] _Dots;
    public Sprite _FullDot;

    /// <summary>Shows the letter that was found, with its picture.</summary>
    public UIWidget _Prize;
    public Particles _RightStars;
    public SceneObject _Hand;

    private IdleManager mIdleManager = null!;
    private readonly Mistakes mMistakes = new();
    private bool mIsAsking;

    /// <summary>Questions that are done.</summary>
    internal int mCurrentQuestionNum { get; private set; }

    internal char pAskedLetter { get; private set; } = 'A';

    private bool mIsFound => mMistakes.pCount < MostWrong;

    private LetterTileData pAsked => _LetterTileData[pAskedLetter - 'A'];

    public void PlayQuestion() => Speech.Say(_QuestionPromptVO, pAsked.letterVO);

    /// <summary>A tap on a letter.</summary>
    public void ProcessAnswer(int inLetterIndex)
    {
        if (!mIsAsking) return;
        _Hand.Active = false;
        if (inLetterIndex == pAskedLetter - 'A')
        {
            mIsAsking = false;
            return;
        }
        _WrongSFX.Play(true);
        _Menu.Wobble((char)('A' + inLetterIndex));
        if (mMistakes.IsEcho(inLetterIndex)) return;
        mMistakes.Add(inLetterIndex);
        mIsAsking = mMistakes.pCount < MostWrong;
        var reply = mMistakes.pCount == 1 ? _FirstWrongVOs : mMistakes.pCount == 2 ? _SecondWrongVOs : _ThirdWrongVOs;
        Speech.Say(_LetterTileData[inLetterIndex].letterVO, Speech.OneOf(reply), mIsAsking ? pAsked.letterVO : null);
        if (mMistakes.pCount == 2) PointAtAnswer();
    }

    public void OnHelp()
    {
        Speech.Say([.. _UIGameHUD._HelpVO, mIsAsking ? pAsked.letterVO : null]);
        PointAtAnswer();
    }

    public void OnSpeakerClick()
    {
        if (mIsAsking) PlayQuestion();
    }

    /// <summary>The child has done nothing for a while, and the letter is named again.</summary>
    public void OnCoIdlePlay() => PointAtAnswer();

    public void OnPlayAgain() => ResourceManager.LoadLevel(ResourceManager.pCurrentLevel);

    public void OnNext() => Map.OnGameComplete();

    public void OnExit() => Map.OnGameExit();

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
        StartRoutine(PlayRound(new LetterRound(GameLevels.Get(Game, "letters"), int.Parse(GameLevels.Get(Game, "questions")))));
        StartRoutine(BusyHands.Await(() => mIsAsking ? (pAskedLetter, mMistakes.pCount) : null, OnHelp, () => { }));
        StartRoutine(Absence.Await(Absence.Usual, () => Speech.pIsSpeaking, OnExit));
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        mIdleManager.ResetIdles();
        if (LettersMenu.LetterOf(widget) is { } letter) ProcessAnswer(letter - 'A');
    }

    private IEnumerator PlayRound(LetterRound round)
    {
        var questions = round.ChooseQuestions();
        for (var i = 0; i < _Dots.Length; i++) _Dots[i].Owner.Active = i < questions.Length;
        yield return Listen(_IntroVO);
        foreach (var letter in questions)
        {
            StartQuestion(letter, round.ChooseTiles(letter, mCurrentQuestionNum));
            yield return Wait.While(() => mIsAsking);
            mIdleManager.StopIdles();
            yield return Wait.While(() => !mIsFound && Speech.pIsSpeaking);
            yield return ShowAnswer();
            _Dots[mCurrentQuestionNum++].Sprite = _FullDot;
        }
        _Menu.ClearChildren();
        _UIRewardDB.Show(questions.Length, OnPlayAgain, OnNext, true);
    }

    private void StartQuestion(char letter, char[] tiles)
    {
        (pAskedLetter, mIsAsking) = (letter, true);
        mMistakes.Clear();
        _DealSFX.Play(true);
        _Menu.Deal(tiles);
        PlayQuestion();
        mIdleManager.SetIdleVOs([pAsked.letterVO!]);
        mIdleManager.StartIdles();
    }

    /// <summary>Also for who didn't find it, but without praise.</summary>
    private IEnumerator ShowAnswer()
    {
        if (mIsFound) _CorrectSFX.Play(true);
        _RightStars.Transform.Position = _Menu.TurnGold(pAskedLetter).pPosition;
        if (mIsFound) _RightStars.Play();
        yield return Wait.Seconds(.5f);
        _Prize.pText = LettersMenu.Write(pAskedLetter);
        _Prize.pSprite = pAsked.picture;
        _Prize.pVisible = true;
        DEZidaz.Tween.Tween.ScaleTo(_Prize.Owner, new Vector2(.3f), Vector2.One, new TweenParam(.4f, EaseType.EaseOutBack));
        yield return Speech.Say(pAsked.rollOverVO);
        if (mIsFound) yield return Listen(Speech.OneOf(_CorrectVOs));
        _Prize.pVisible = false;
    }

    /// <summary>Until it is quiet again. A tap cuts these lines short, but nothing that somebody else says meanwhile.</summary>
    private static IEnumerator Listen(params SoundClip?[] lines)
    {
        Speech.Say(lines);
        do
        {
            yield return null;
            if (Inputs.IsMouseReleased(0)) Speech.Stop(lines);
        }
        while (Speech.pIsSpeaking);
    }

    private void PointAtAnswer()
    {
        if (!mIsAsking) return;
        _Hand.Active = true;
        _Hand.Transform.Position = _Menu.FindTile(pAskedLetter)!.pPosition;
        DEZidaz.Tween.Tween.Stop(_Hand);
        DEZidaz.Tween.Tween.ScaleTo(_Hand, Vector2.One, new Vector2(.8f), new TweenParam(.35f, -1, true, EaseType.EaseInOutQuad));
    }
}
