/*
 * Runs the base download behind a series of pictures whose button is locked for a while on each.
 * StartPrefetch shows the first picture to a new child, and skips the series if
 * PREFETCH_FIRST_TIME_DONE is stored or there is nothing to download or show. Update counts
 * mWaitTime down and unlocks the button, OnClick moves mScreen on, and the button on the last
 * picture works once pIsReady is true. Leave hides the screen and raises pOnPrefetchingDone,
 * called from that button or from OnMoviePlayed.
 */
namespace DEZidaz;

using System.Globalization;

/// <summary>Download manager that shows a new child what awaits it: one picture after another, each for at least a few seconds.</summary>
public class PrefetchManagerZVQ : PrefetchManager
{
    public const string PREFETCH_FIRST_TIME_DONE = "PREFETCH_FIRST_TIME_DONE";

    private const string ChildName = "[CHILD_NAME]";

    public bool m_FullScreenDisplay = true;
    public UIWidget[] m_WidgetsFullScreen;
    public ScreenInfo m_ScreenInfo;

    private int mScreen;
    private float mWaitTime;
    private UIStepper? mStepper;

    /// <summary>
    /// Is also true for an empty list, as 0 &gt;= -1.
    /// </summary>
    private bool IsLast => mScreen >= m_ScreenInfo._ScreenData.Count - 1;

    public override void StartPrefetch()
    {
        var screens = m_ScreenInfo._ScreenData;
        var isKnown = StoredSettings.Has(PREFETCH_FIRST_TIME_DONE);
        if (isKnown || pDownloadBundleCount < 1 || screens.Count == 0)
        {
            // Stands on the last picture with no wait, which OnMoviePlayed requires for closing
            // the screen by itself. With no pictures the index is 0 instead of -1.
            mScreen = Math.Max(screens.Count - 1, 0);
            mWaitTime = 0;
            if (isKnown && screens is [var first, ..] && first._Screen.OrNull()?.Parent is { } frame)
                frame.Active = false;
        }
        else
        {
            SetActiveScreen(mScreen);
        }
        // Comes last, because the base can reach DONE within this call and then run OnMoviePlayed,
        // which reads mScreen and mWaitTime.
        base.StartPrefetch();
    }

    /// <summary>
    /// Closes the screen after the download. The first time, the child leaves it with the button on the last picture instead, if there was
    /// anything to see.
    /// </summary>
    public override void OnMoviePlayed()
    {
        base.OnMoviePlayed();
        // Has to be read before the flag is stored below; otherwise the first download would look
        // like a later one and could close the pictures.
        var isKnown = StoredSettings.Has(PREFETCH_FIRST_TIME_DONE);
        if (!isKnown)
        {
            StoredSettings.Set(PREFETCH_FIRST_TIME_DONE, 1);
            StoredSettings.Save();
        }
        if ((isKnown || pDownloadBundleCount < 1) && mWaitTime <= 0 && IsLast && pIsReady)
            Leave();
    }

    /// <summary>
    /// The caller must set mScreen to the same value first, since UpdateScreenState works on
    /// mScreen and not on inScreen.
    /// </summary>
    public void SetActiveScreen(int inScreen)
    {
        mWaitTime = m_ScreenInfo._ScreenWaitTime;
        SetNext(WidgetState.DISABLED);
        AnalyticAgent.LogEvent(
            "SCREEN_PREFETCH",
            new Dictionary<string, object> { ["ActiveScreen"] = $"screen_{inScreen}" }
        );
        for (var i = 0; i < m_ScreenInfo._ScreenData.Count; i++)
        {
            if (m_ScreenInfo._ScreenData[i]._Screen.OrNull() is { } screen)
                screen.Active = i == inScreen;
            UpdateScreenState(i == inScreen);
        }
    }

    public void ShowFullLoadingScreen() => ShowLoadingScreen(true);

    protected override void Start()
    {
        base.Start();
        if (_Splash != null && _Splash.Get<UIAnim2D>() is { } animation)
            animation.Play($"{ProductSettingsZVQ.pGrade}");
        ShowLoadingScreen(m_FullScreenDisplay);
        SetNext(WidgetState.DISABLED);
    }

    protected override void Update()
    {
        base.Update();
        if (mWaitTime > 0)
        {
            UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
            mWaitTime -= Clock.Delta;
            var label = m_ScreenInfo._NextButtonText.GetLocalizedString();
            // Shows the seconds rounded up: 2.4 left gives 3 and 0.5 gives 1. When the time is
            // over, the label stands alone.
            if (m_ScreenInfo._BtnScreen != null)
                m_ScreenInfo._BtnScreen.pText = mWaitTime <= 0 ? label : $"{label} {(int)mWaitTime + 1}";
            if (mWaitTime > 0)
                return;
        }
        // On the last picture the button stays disabled until the download is done, even if the
        // wait is over.
        SetNext(!IsLast || pIsReady ? WidgetState.INTERACTIVE : WidgetState.DISABLED);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == m_ScreenInfo._BtnScreen)
        {
            if (!IsLast)
                SetActiveScreen(++mScreen);
            else if (pIsReady)
                Leave();
        }
        else if (widget.Name == m_ScreenInfo._ActionButtonName)
        {
            // The parent of the button has to be named with the prefix and a number: with a prefix
            // of "Info", "Info2" leaves "2". The number itself isn't used further; it just decides
            // whether the texts are refreshed.
            var number = widget.Owner.Parent?.Name.Replace(m_ScreenInfo._ChildNamePrefix, "") ?? "";
            if (int.TryParse(number, CultureInfo.InvariantCulture, out _))
                SetActiveInfo(m_ScreenInfo._ScreenData[mScreen]);
        }
        else if (mStepper != null && widget == mStepper)
        {
            mStepper.NextSlide(-1);
        }
        else if (mStepper != null && mStepper.FindStep(widget) is >= 0 and var step)
        {
            mStepper.NextSlide(step);
        }
    }

    private void ShowLoadingScreen(bool isFull)
    {
        foreach (var widget in m_WidgetsFullScreen)
            if (widget != null)
                widget.pVisible = isFull;
    }

    private void Leave()
    {
        pVisible = false;
        // The base class raises just the start event, so listeners of pOnPrefetchingDone hear
        // nothing until this screen closes.
        pOnPrefetchingDone?.Invoke();
    }

    private void SetNext(WidgetState state)
    {
        if (m_ScreenInfo._BtnScreen != null && m_ScreenInfo._BtnScreen.pState != state)
            m_ScreenInfo._BtnScreen.pState = state;
    }

    private void UpdateScreenState(bool isCurrentScreen)
    {
        var data = m_ScreenInfo._ScreenData[mScreen];
        var root = data._InfoRootTransform.OrNull() ?? data._Screen.OrNull()?.Transform;
        foreach (var grade in new[] { Grade.Preschool, Grade.Kindergarten })
        {
            // With a prefix of "Info", the children looked for are "InfoPreschool" and
            // "InfoKindergarten". The one for pGrade is activated and the other hidden; a missing
            // one is passed over.
            if (root.OrNull()?.Owner.FindChild(m_ScreenInfo._ChildNamePrefix + grade) is not { } part)
                continue;
            part.Active = grade == ProductSettingsZVQ.pGrade;
            if (part.Active && isCurrentScreen)
                mStepper = part.Get<UIStepper>();
        }
        SetActiveInfo(data);
    }

    private void SetActiveInfo(ScreenData data)
    {
        foreach (var name in new[] { "Title", "Description" })
        {
            // Fills in the child's name in the texts directly below the picture, then in those
            // below each child of the info object.
            UpdateName(data._Screen.OrNull()?.FindChild(name));
            var info = data._InfoTransform.OrNull()?.Owner
                ?? data._Screen.OrNull()?.FindChild(m_ScreenInfo._ChildNamePrefix + ProductSettingsZVQ.pGrade);
            if (info == null)
                continue;
            foreach (var part in info.Children)
                UpdateName(part.FindChild(name));
        }
    }

    private static void UpdateName(SceneObject? text)
    {
        if (text.OrNull()?.Get<UIWidget>() is { } widget)
            widget.SetTextByID(
                0,
                Utilities.ReplaceText(widget.pText, ChildName, LoginManager.GetCurrentActiveChildName())
            );
    }

    /// <summary>Series of pictures that are shown during the download.</summary>
    [SceneRecord]
    public class ScreenInfo
    {
        public List<ScreenData> _ScreenData = [];

        /// <summary>Button that leads to the next picture, shared by all.</summary>
        public UIButton? _BtnScreen;

        /// <summary>Shortest time for which a picture is shown, in seconds.</summary>
        public float _ScreenWaitTime;
        public string _ActionButtonName = "";
        /// <summary>
        /// Serves two purposes: followed by a grade it names the object for that grade, followed by
        /// a number the parent of an action button.
        /// </summary>
        public string _ChildNamePrefix = "";
        public LocaleString _NextButtonText = new();
    }

    /// <summary>One of the pictures, with its texts.</summary>
    [SceneRecord]
    public class ScreenData
    {
        public List<string> _TransformNames = [];
        public SceneObject? _Screen;
        public Transform? _InfoTransform;
        public Transform? _InfoRootTransform;
    }
}
