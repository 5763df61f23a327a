namespace DEZidaz;

using DEZidaz.Tween;

/// <summary>
/// Idle manager that interrupts nobody, since only silence counts as idle time. On the object of a screen it starts by itself, and speaks
/// only while that screen is on top.
/// </summary>
public class Invitation : IdleManager
{
    private const float Swollen = 1.2f;
    private const float SwellTime = .4f;
    private const int Swells = 4;

    /// <summary>Idle time before a question is asked again that the child has cut off, in seconds.</summary>
    private const float Pause = 2;

    /// <summary>
    /// Buttons with their voice-overs. The first one that can be tapped pulsates while it is announced; a text field only while it is empty.
    /// </summary>
    public Way[] _Ways = [];

    private UI? mScreen;

    protected override float pPatience =>
        mUnheeded == 0 && Get<ZVQMiniGames.MiniGameManager>() is { pIsCutOff: true } ? Pause : base.pPatience;

    protected override void OnCreate()
    {
        mScreen = Get<UI>();
        if (_Ways.Length > 0)
            SetIdleVOs([.. _Ways.Select(way => way._VO)]);
    }

    protected override void OnEnable()
    {
        if (mScreen != null)
            StartIdles();
    }

    public override void OnIdlePlay()
    {
        if (
            Array.Find(_Ways, way =>
                way._Button.pVisibleInHierarchy
                && way._Button.pState == WidgetState.INTERACTIVE
                && way._Button is not UIEditBox { pText.Length: > 0 }
            ) is
            { } way
        )
        {
            SetIdleVOs([way._VO]);
            Tween.Tween.ScaleTo(
                way._Button.Owner,
                Vector3.One,
                new Vector3(Swollen, Swollen, 1),
                new TweenParam(SwellTime, Swells, true, EaseType.EaseInOutSine)
            );
        }
        // A child who is still thinking first hears the question again.
        if (mUnheeded == 0 && Get<ZVQMiniGames.MiniGameManager>() is { } game && game.RepeatPrompt())
            WaitLonger();
        else
            base.OnIdlePlay();
    }

    protected override void Update()
    {
        if (Speech.pIsSpeaking || (mScreen == null ? UIGenericDB.pDimsScreen : !IsOnTop(mScreen)))
            WaitAnew();
        base.Update();
    }

    private static bool IsOnTop(UI screen) =>
        screen.pVisibleInHierarchy
        && screen.pState == WidgetState.INTERACTIVE
        && (UI._GlobalExclusiveUI == null || UI._GlobalExclusiveUI == screen);

    /// <summary>Button with the voice-over that announces it.</summary>
    [SceneRecord]
    public class Way
    {
        public UIWidget _Button;
        public SoundClip _VO;
    }
}
