/*
 * Copies the state of sound and screen into the toggles at the start, and applies each click to
 * the setting itself. Start also makes the screen exclusive, and OnDisable ends that. The logout
 * goes to the login level, either directly or after the age gate, while the parents' button relies
 * on the checks of UIMainMenu. Apart from the screen, the static calibration properties share
 * three cached numbers that are stored for each parent.
 */
namespace DEZidaz;

/// <summary>Options screen: music, sounds, full screen, credits, the parents' pages and the logout. It is modal.</summary>
public class UIOptions : UI
{
    private const string CreditsKey = "Credits";

    /// <summary>
    /// The text is the first part of the stored name: for a ParentUserID of 42, this value is kept
    /// under "CalibratedX42". Changing it would lose the stored numbers.
    /// </summary>
    private static readonly CalibratedValue mX = new("CalibratedX");
    private static readonly CalibratedValue mY = new("CalibratedY");
    private static readonly CalibratedValue mZ = new("CalibratedZ");

    public UIButton? _BtnClose;
    public UIWidget? _BtnCredits;
    public UIButton? _BtnLogout;

    /// <summary>Opens the parents' pages, which are protected.</summary>
    public UIButton? _BtnParents;

    /// <summary>Checked while the music is off.</summary>
    public UIToggleButton? _BtnMusic;
    public UIToggleButton? _BtnSound;
    public UIToggleButton? _BtnFullScreen;

    /// <summary>
    /// Full screen state last shown by the toggle. Update compares it with the device, so changes
    /// made without the button are noticed too.
    /// </summary>
    private bool mIsFullScreen;

    public static float pCalibratedX
    {
        get => mX.Value;
        set => mX.Value = value;
    }
    public static float pCalibratedY
    {
        get => mY.Value;
        set => mY.Value = value;
    }
    public static float pCalibratedZ
    {
        get => mZ.Value;
        set => mZ.Value = value;
    }

    /// <summary>
    /// In this class only the close button invokes it; the logout and Destroy don't.
    /// </summary>
    public Action? OnClosed { get; set; }

    /// <summary>Checks whether the login is still valid. If it isn't, the token monitor shows a message.</summary>
    public void ExitGame()
    {
        UICursorManager.SetCursor("Loading", true);
        // Subscribed before the check is forced, so that an immediate answer isn't missed. The
        // handler is static and doesn't need this screen, which is hidden below.
        TokenMonitor.OnTokenStatus += OnTokenStatus;
        TokenMonitor.pCheckToken = true;
        TokenMonitor.ForceCheckToken();
        pVisible = false;
    }

    public void Destroy()
    {
        pVisible = false;
        Destroy(Owner);
    }

    protected override void Start()
    {
        base.Start();
        mIsFullScreen = Device.FullScreen;
        Check(_BtnMusic, SoundChannel.pTurnOffMusicGroup);
        Check(_BtnSound, SoundChannel.pTurnOffSoundGroup);
        Check(_BtnFullScreen, mIsFullScreen);
        SetExclusive();
    }

    protected override void Update()
    {
        base.Update();
        if (Device.FullScreen == mIsFullScreen)
            return;
        mIsFullScreen = Device.FullScreen;
        Check(_BtnFullScreen, mIsFullScreen);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BtnFullScreen)
        {
            // The toggle isn't set here. Update does that once the device reports the new state.
            Device.FullScreen = !Device.FullScreen;
        }
        else if (widget == _BtnMusic)
        {
            // The property means "off", like the toggle: if music is playing, a click turns false
            // into true and the toggle is checked.
            SoundChannel.pTurnOffMusicGroup = !SoundChannel.pTurnOffMusicGroup;
            Check(_BtnMusic, SoundChannel.pTurnOffMusicGroup);
        }
        else if (widget == _BtnSound)
        {
            SoundChannel.pTurnOffSoundGroup = !SoundChannel.pTurnOffSoundGroup;
            Check(_BtnSound, SoundChannel.pTurnOffSoundGroup);
        }
        else if (widget == _BtnLogout)
        {
            // Siblings can switch by themselves if the family stays logged in. Otherwise, a child wouldn't get back from the login page
            // alone.
            if (!LoginManager.pLoginAsGuest && StoredSettings.Has(LoginManager.PasswordKey))
                OnParentAnswerSubmitted(true);
            else
                UIAgeGate.Init(OnParentAnswerSubmitted, null);
        }
        else if (widget == _BtnParents)
        {
            // The password and the age gate are handled by the main menu, so without one in the
            // scene the button does nothing.
            if (Stage.FindFirst<UIMainMenu>() is { } menu)
                menu.OpenParents();
        }
        else if (widget == _BtnCredits)
        {
            UICursorManager.SetCursor("Loading", true);
            ObjectTemplateLoader.Load(GameConfig.GetKeyData(CreditsKey), CreditsBundleReady);
        }
        else if (widget == _BtnClose)
        {
            // Handlers run while the screen still exists, because it is destroyed only afterwards.
            OnClosed?.Invoke();
            DestroyNow(Owner);
        }
    }

    protected override void OnDisable()
    {
        // Undoes SetExclusive from Start, so that a closed screen doesn't keep its exclusive hold.
        RemoveExclusive();
        base.OnDisable();
    }

    private void OnParentAnswerSubmitted(bool isRight)
    {
        // A wrong answer at the age gate leaves the options open.
        if (!isRight)
            return;
        GameUtilities.LoadLoginLevel(LoginManager.pLoginAsGuest);
        Destroy();
    }

    private static void CreditsBundleReady(SceneObject? credits, object? userData)
    {
        // Comes before the null check, so that a failed load also removes the loading cursor.
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        if (credits != null && credits.Rect != null)
            credits.Rect.AnchoredPosition = Vector2.Zero;
    }

    private static void Check(UIToggleButton? toggle, bool isChecked)
    {
        if (toggle != null)
            toggle.pChecked = isChecked;
    }

    private static void OnTokenStatus(ApiTokenStatus status)
    {
        // Handles one answer for each ExitGame; later token checks mustn't touch the cursor.
        TokenMonitor.OnTokenStatus -= OnTokenStatus;
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
    }

    /// <summary>Number that the device stores for each parent.</summary>
    private sealed class CalibratedValue
    {
        private readonly string mKey;
        private float mValue;
        /// <summary>
        /// Needed because 0 can be a stored number, so mValue alone can't tell whether it has been
        /// read.
        /// </summary>
        private bool mIsRead;

        public CalibratedValue(string key)
        {
            mKey = key;
            // The instances are static and outlive a reset. Without clearing, the next parent
            // would get the numbers of the previous one.
            Stage.Resetting += () =>
            {
                mValue = 0;
                mIsRead = false;
            };
        }

        public float Value
        {
            get
            {
                // Without a user, the value isn't marked as read, so a later call with a user
                // still fetches the stored number.
                if (mIsRead || UserInfo.pInstance is not { } user)
                    return mValue;
                mValue = StoredSettings.GetFloat(mKey + user.ParentUserID);
                mIsRead = true;
                return mValue;
            }
            set
            {
                StoredSettings.Set(mKey + UserInfo.pInstance?.ParentUserID, value);
                mValue = value;
                // Spares the getter a read of the number that was just stored.
                mIsRead = true;
            }
        }
    }
}
