namespace ZVQMiniGames.SoundBox.Alphabet;

/// <summary>
/// A voice asks for a letter, and the child taps its tile. A wrong tap is answered more and more helpfully; after the third
/// the next letter comes.
/// </summary>
public class UIMain : UI
{
    /// <summary>Milliseconds between two changes of the shimmer.</summary>
    public const int RANDOM_HIGHLIGHT_TIME = 75;

    private const string TilePrefix = "Help";
    private const string VoicePool = "VO_Pool";
    private const string EffectPool = "SFX_Pool";
    private static readonly Color Dim = new(1, 1, 1, .4f);

    public UIGameHUD _UIGameHUD;
    public LettersMenu _Menu;
    public LetterTileData[] _LetterTileData;
    public SoundClip? _IntroVO;
    public SoundClip[] _CorrectVOs;
    public SoundClip[] _FirstWrongVOs, _SecondWrongVOs, _ThirdWrongVOs;
    public SoundClip? _QuestionPromptVO;
    public SoundClip? _BackgroundMusic;
    public SoundClip? _RandomHighlightSFX;
    public SoundClip? _CorrectSFX, _WrongSFX;
    public UIRewardsDBZVQ _UIRewardDB;

    /// <summary>Jumps out of the right tile.</summary>
    public Particles _RightStars;

    private readonly DEZidaz.Util.Timer mRandomHighLightTimer = new(RANDOM_HIGHLIGHT_TIME);
    private readonly Dictionary<UIWidget, Color> mShimmer = [];
    private SoundClip? mCurrentCorrectVO;
    private int mCurrentAnswerIndex;
    private int mWrongAnswerCounter;
    private IdleManager? mIdleManager;
    private SoundChannel? mVOSoundChannel;

    /// <summary>What may be asked next.</summary>
    internal List<string> mLetterList { get; } = [];

    /// <summary>Questions that are done.</summary>
    internal int mCurrentQuestionNum { get; private set; }

    internal char pAskedLetter => (char)(mCurrentAnswerIndex + 'A');

    private SoundClip? AnswerVO => _LetterTileData[mCurrentAnswerIndex].letterVO;

    /// <summary>Chooses a letter and asks for it; the first time after the introduction.</summary>
    public void ReadContent()
    {
        mCurrentAnswerIndex = mLetterList[Chance.Range(0, mLetterList.Count)][0] - 'A';
        if (mCurrentQuestionNum > 0)
        {
            StartQuestion();
            return;
        }
        pVisible = true;
        _UIGameHUD.pVisible = true;
        _Menu.pVisible = true;
        Say(_IntroVO);
        if (mIdleManager != null) mIdleManager.StartIdles();
    }

    public void StartQuestion()
    {
        mWrongAnswerCounter = 0;
        StartRandomHighLightTiles();
        PlayQuestion();
    }

    public void PlayQuestion()
    {
        _UIGameHUD.PlaySpeakerAnimation();
        Say(_QuestionPromptVO);
    }

    public void ProcessAnswer(int inLetterIndex)
    {
        var isRight = ReferenceEquals(_LetterTileData[inLetterIndex].letterVO, AnswerVO);
        Say(isRight ? _CorrectSFX : _WrongSFX);
        // Last: a question that was cut short has just allowed taps.
        Allow(false);
        if (!isRight) return;
        _RightStars.Transform.Position = _Menu.GetWidgetAt(inLetterIndex)!.pPosition;
        _RightStars.Play();
    }

    public void OnSnEvent(SoundEvent inEvent)
    {
        var (isStop, isEnd) = (inEvent.mType == SoundEventType.STOP, inEvent.mType == SoundEventType.END);
        if (isStop && Is(inEvent, _QuestionPromptVO) || (isStop || isEnd) && Is(inEvent, AnswerVO))
        {
            EndRandomHighLightTiles();
            Allow(true);
            _UIGameHUD.StopSpeakerAnimation();
        }
        else if (isEnd)
        {
            OnClipEnd(inEvent);
        }
    }

    public void StartRandomHighLightTiles()
    {
        mRandomHighLightTimer.Start();
        if (SoundChannel.Play(_RandomHighlightSFX, EffectPool, true) is { } channel) channel.pLoop = true;
    }

    public void RandomHighLightTiles(DEZidaz.Util.Timer.TimerData inSource)
    {
        _Menu.pState = WidgetState.DISABLED;
        foreach (var tile in Tiles().Where(tile => tile.pColor == mShimmer.GetValueOrDefault(tile, Color.White))) mShimmer[tile] = Chance.Value < .5f ? Dim : Color.White;
    }

    public void EndRandomHighLightTiles()
    {
        mRandomHighLightTimer.Stop();
        SoundChannel.FindChannel(EffectPool, "SFXChannel")?.Stop();
        ResetTiles();
    }

    public void ResetTiles()
    {
        mShimmer.Clear();
        _Menu.pState = WidgetState.INTERACTIVE;
        foreach (var tile in Tiles()) tile.pColor = Color.White;
    }

    public void NextQuestion() => mCurrentQuestionNum++;

    public void EndRound()
    {
        Allow(false);
        _Menu.pState = WidgetState.DISABLED;
        if (mIdleManager != null) mIdleManager.StopIdles();
        _UIRewardDB.Show(8, OnPlayAgain, OnNext, true);
    }

    public void OnPlayAgain() => ResourceManager.LoadLevel(ResourceManager.pCurrentLevel);

    public void OnNext() => Map.OnGameComplete();

    public void OnHelp()
    {
        _UIGameHUD.PlayHelpVO();
    }

    public void OnSpeakerClick() => PlayQuestion();

    public void OnExit()
    {
        pVisible = false;
        _UIGameHUD.pVisible = false;
        Map.OnGameExit();
    }

    protected override void Start()
    {
        base.Start();
        mRandomHighLightTimer.Elapsed = RandomHighLightTiles;
        _Menu.pVisible = false;
        pVisible = false;
        _UIGameHUD.pVisible = false;
        mIdleManager = Get<IdleManager>();
        pState = WidgetState.NOT_INTERACTIVE;
        if (SoundChannel.Play(_BackgroundMusic, "Music_Pool", true) is { } music) music.pLoop = true;
        ResourceManager.DestroyLoadScreen();
    }

    protected override void Update()
    {
        base.Update();
        // One look glides into the next: quick flashes hurt some eyes.
        foreach (var (tile, color) in mShimmer) tile.pColor = tile.pColor with { A = Maths.MoveTowards(tile.pColor.A, color.A, 2 * Clock.Delta) };
        if (mVOSoundChannel == null) mVOSoundChannel = SoundChannel.FindChannel(VoicePool, "VOChannel");
        if (mVOSoundChannel == null || !Inputs.IsMouseReleased(0) || mVOSoundChannel.pAudioSource.OrNull() is not { IsPlaying: true } source || !ReferenceEquals(source.Clip, _IntroVO)) return;
        mVOSoundChannel.Stop();
        ZVDebug.Log("intro VO stopped");
        StartQuestion();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (mIdleManager != null) mIdleManager.ResetIdles();
        if (widget.Name.StartsWith(TilePrefix, StringComparison.Ordinal) && widget.Name.Length > TilePrefix.Length) ProcessAnswer(widget.Name[TilePrefix.Length] - 'A');
    }

    protected override void OnDestroy()
    {
        mRandomHighLightTimer.Stop();
        base.OnDestroy();
    }

    private static bool Is(SoundEvent soundEvent, SoundClip? clip) => clip != null && ReferenceEquals(soundEvent.mClip, clip);

    private static SoundClip? OneOf(SoundClip[] clips) => clips.Length == 0 ? null : clips[Chance.Range(0, clips.Length)];

    private void OnClipEnd(SoundEvent soundEvent)
    {
        if (Is(soundEvent, _IntroVO))
        {
            StartQuestion();
        }
        else if (Is(soundEvent, _QuestionPromptVO))
        {
            Say(AnswerVO);
        }
        else if (Is(soundEvent, _CorrectSFX))
        {
            mCurrentCorrectVO = OneOf(_CorrectVOs);
            Say(mCurrentCorrectVO);
        }
        else if (Is(soundEvent, mCurrentCorrectVO) || _ThirdWrongVOs.Any(clip => Is(soundEvent, clip)))
        {
            Select(null);
            NextQuestion();
        }
        else if (Is(soundEvent, _WrongSFX))
        {
            AnswerWrong();
        }
        else if (_FirstWrongVOs.Any(clip => Is(soundEvent, clip)))
        {
            Select(null);
            // "Listen again": its end allows taps.
            Say(AnswerVO);
        }
        else if (_SecondWrongVOs.Any(clip => Is(soundEvent, clip)))
        {
            Allow(true);
        }
    }

    private void AnswerWrong()
    {
        if (mWrongAnswerCounter == 1) Select(_Menu.GetWidgetAt(mCurrentAnswerIndex));
        Say(mWrongAnswerCounter++ switch { 0 => OneOf(_FirstWrongVOs), 1 => OneOf(_SecondWrongVOs), 2 => OneOf(_ThirdWrongVOs), _ => null });
    }

    private IEnumerable<UIWidget> Tiles() => _Menu.pChildWidgets.Take(_LetterTileData.Length);

    private void Select(UIWidget? tile)
    {
        _Menu.pSelectedWidget = tile;
    }

    private void Allow(bool taps)
    {
        pState = taps ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
        _UIGameHUD.pState = pState;
    }

    private void Say(SoundClip? clip)
    {
        if (clip != null) SoundChannel.Play(clip, VoicePool, true, Owner);
    }
}
