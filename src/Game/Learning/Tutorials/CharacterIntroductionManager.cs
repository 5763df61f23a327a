namespace DEZidaz;

using DEZidaz.Cutscene;

/// <summary>
/// Manager of the scene in which the characters of the game introduce themselves: a tap on one plays its film. On the first visit, one of
/// them starts without being tapped.
/// </summary>
public class CharacterIntroductionManager : Component
{
    private const string SeenKey = "FIRST_INRODUCTION_COMPLETE";

    /// <summary>Time for which the next button flashes, in seconds.</summary>
    private const float FlashTime = 5;

    public UIWidget _NextButton;
    public SoundClip? _HostVOBeforeFirstCharacterIntro;
    public SoundClip? _HostVOAfterFirstCharacterIntro;
    public IdleManager _IdleManager;
    public SceneObject _FirstCharacterToIntroduce;
    public SceneObject? _HintArrow;

    /// <summary>Height of the hint arrow above a character, in meters.</summary>
    public float _HintArrowYPosition = 1;
    public CutsceneManager _CutsceneManager;
    public List<IntroCharacter> _CharacterCutsceneMapping;

    /// <summary>Screen of the friends' room, which is hidden during films once the child knows the game.</summary>
    public UI? _MyFriendsUI;

    private bool mIsIntroActive;
    private bool mFirstIntroComplete;

    private static bool IsAfterFirstSteps => FUEManager.pInstance == null && FUEManager.pIsComplete;

    protected override void Start()
    {
        base.Start();
        mFirstIntroComplete = !UserState.pIsReady || UserState.TutorialComplete(SeenKey);
        _NextButton.pVisible = true;
        _NextButton.pState = WidgetState.INTERACTIVE;
        _IdleManager.StartIdles();
        if (_HintArrow != null)
        {
            _HintArrow.Active = !mFirstIntroComplete;
            _HintArrow.Transform.Position =
                _FirstCharacterToIntroduce.Transform.Position + Vector3.UnitY * _HintArrowYPosition;
        }
        ResourceManager.DestroyLoadScreen();
        if (!mFirstIntroComplete)
            SoundChannel.Play(_HostVOBeforeFirstCharacterIntro, Speech.Pool, 0, true, Owner);
    }

    /// <summary>Suspends the idle voice-over while another screen, such as the trophy room, covers the characters.</summary>
    protected override void Update()
    {
        base.Update();
        if (UI._GlobalExclusiveUI != null)
            _IdleManager.ResetIdles();
    }

    /// <summary>Called by the button that leads on.</summary>
    public void OnNextClick()
    {
        if (FUEManager.pIsComplete || !FUEManager.OnStepComplete())
            GameUtilities.LoadMainMenu();
    }

    public virtual void OnSnEvent(SoundEvent inEvent)
    {
        if (inEvent.mType is not (SoundEventType.STOP or SoundEventType.END))
            return;
        if (SoundChannel.ClipCompare(inEvent.mClip, _HostVOBeforeFirstCharacterIntro))
            OnClick(_FirstCharacterToIntroduce);
        else if (SoundChannel.ClipCompare(inEvent.mClip, _HostVOAfterFirstCharacterIntro))
            _IdleManager.StartIdles();
    }

    private void OnClick(SceneObject clicked)
    {
        if (mIsIntroActive || FUEManager.pIsComplete && !CanMeetFriends())
            return;
        // A child that went to the books first has missed the first introduction, which then follows the next tap.
        if (!mFirstIntroComplete)
            clicked = _FirstCharacterToIntroduce;
        if (_CharacterCutsceneMapping.Find(entry => entry._Character == clicked)?._RefCutscene.OrNull() is not { } film)
            return;
        if (_HintArrow != null && _HintArrow.Active)
        {
            Tween.Tween.Stop(_HintArrow);
            _HintArrow.Active = false;
        }
        mIsIntroActive = true;
        _IdleManager.StopIdles();
        SoundChannel.StopPool(Speech.Pool);
        ShowFriends(false);
        _CutsceneManager.Play(film, OnPlaybackComplete);
    }

    private void OnPlaybackComplete()
    {
        mIsIntroActive = false;
        ShowFriends(true);
        _NextButton.pState = WidgetState.INTERACTIVE;
        if (!mFirstIntroComplete)
        {
            mFirstIntroComplete = true;
            UserState.AddTutorial(SeenKey);
            if (SoundChannel.Play(_HostVOAfterFirstCharacterIntro, Speech.Pool, 0, true, Owner) != null)
                return;
        }
        _IdleManager.StartIdles();
    }

    /// <summary>Called when an idle voice-over has ended: makes the next button flash.</summary>
    private void OnCoIdleStop()
    {
        if (mIsIntroActive || _NextButton.pAnim2D == null)
            return;
        _NextButton.pAnim2D.Play("Flash");
        CallLater(nameof(EndFlash), FlashTime);
    }

    private void EndFlash() => _NextButton.pAnim2D!.Play("Normal");

    /// <summary>True once the tutorial of the friends' room is over.</summary>
    private bool CanMeetFriends() =>
        _MyFriendsUI != null
        && _MyFriendsUI.pVisible
        && _MyFriendsUI.Owner.Components.All(part => part.Ask("IsTutorialComplete") != false);

    private void ShowFriends(bool isVisible)
    {
        if (IsAfterFirstSteps && _MyFriendsUI != null)
            _MyFriendsUI.pVisible = isVisible;
    }
}
