namespace ZVQMiniGames.SoundBox.Alphabet;

using System.Collections;
using DEZidaz.Tween;

/// <summary>
/// The letters twinkle while a voice asks for one of them, and the child taps it. A wrong one brings help, more each time; after the third
/// the answer shows itself.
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
    public SoundClip[] _FirstWrongVOs;
    public SoundClip[] _SecondWrongVOs;
    public SoundClip[] _ThirdWrongVOs;
    public SoundClip? _QuestionPromptVO;
    public SoundClip? _BackgroundMusic;

    /// <summary>Goes on as long as the letters twinkle.</summary>
    public SoundClip? _RandomHighlightSFX;
    public Sound _DealSFX;
    public Sound _CorrectSFX;
    public Sound _WrongSFX;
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

    /// <summary>What was said to the last wrong letter.</summary>
    private SoundClip?[] mReply = [];

    /// <summary>Questions that are done.</summary>
    internal int mCurrentQuestionNum { get; private set; }

    internal char pAskedLetter { get; private set; } = 'A';

    /// <summary>The letter was named, and not found yet.</summary>
    internal bool pIsAsking { get; private set; }

    private bool mIsFound => mMistakes.pCount < MostWrong;

    private LetterTileData pAsked => _LetterTileData[pAskedLetter - 'A'];

    /// <summary>Who asks again while it is said hears it to its end.</summary>
    public void PlayQuestion()
    {
        if (!Speech.IsSaying(_QuestionPromptVO))
            Speech.Say(_QuestionPromptVO, pAsked.letterVO);
    }

    /// <summary>A tap on a letter.</summary>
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
        // Further taps count only after the child has heard what was wrong.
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

    /// <summary>The child has done nothing for a while, and the letter is named again.</summary>
    public void OnCoIdlePlay() => PointAtAnswer();

    public void OnPlayAgain() => ResourceManager.LoadLevel(ResourceManager.pCurrentLevel);

    public void OnNext() => Map.OnGameComplete();

    public void OnExit()
    {
        // Its greeting ends with all other sounds, and the round would begin while the child leaves.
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
        StartRoutine(Absence.Await(Absence.Usual, () => Speech.pIsSpeaking, OnExit));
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
            yield return Wait.While(() => !mIsFound && Speech.pIsSpeaking);
            yield return ShowAnswer();
            _Dots[mCurrentQuestionNum++].Sprite = _FullDot;
        }
        _Menu.ClearChildren();
        _UIRewardDB.Show(questions.Length, OnPlayAgain, OnNext, true);
    }

    private IEnumerator StartQuestion(char letter, char[] tiles)
    {
        pAskedLetter = letter;
        mMistakes.Clear();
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

    /// <summary>Also for who didn't find it, but without praise.</summary>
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

    /// <summary>Says the lines and waits until it is quiet. A tap cuts them short, but not the voice of somebody else.</summary>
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
