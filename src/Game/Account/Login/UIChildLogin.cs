namespace DEZidaz;

using System.Collections;
using System.Globalization;

/// <summary>Page that asks who is playing: the family's children in a fixed order, with the last player preselected.</summary>
public class UIChildLogin : LoginPage
{
    /// <summary>Key that the device stores once a family has seen this page.</summary>
    internal const string FirstTimeKey = "FirstTimeChildSelection";

    private const string Screen = "SCREEN_CHILD_SELECTION";
    private const string ItemPrefix = "ChildItem_";
    private const int LongestName = 20;

    /// <summary>Seconds for which the hand points at one picture.</summary>
    private const float PointingTime = 1.1f;

    public UIWidget? _BtnPlay;
    public UIWidget? _BtnAddChild;
    public UIWidget? _BtnClose;

    /// <summary>Button that quits the game, for a full screen, which has no close button.</summary>
    public UIWidget? _BtnExit;
    public UIMenu? _UIChildSelectionMenu;
    public LocaleString _NumChildErrorText = new("This account already has six children.");
    public LocaleString _ConfirmLogoutText = new("Are you sure you want to log out?");
    public AnimatorInfo m_AnimatorInfo;
    public Animator? m_Animator;

    /// <summary>Pictures by which children who can't read recognize themselves until they have an avatar; each keeps its own.</summary>
    public List<Sprite> _ChildPictures;

    /// <summary>Voice-over for a child that has found its picture: says what to do next.</summary>
    public SoundClip? _ChosenVO;

    /// <summary>
    /// Points at one picture after the other until a child has tapped its own. It would otherwise go on as the last player.
    /// </summary>
    public SceneObject? _Hand;

    private Routine? mPointing;

    static UIChildLogin() => Stage.Resetting += () => OnExitingChildSelection = null;

    /// <summary>Raised before the parent is logged out.</summary>
    public static event Action? OnExitingChildSelection;

    public ChildData? pCurrentChildData { get; set; }

    public bool SelectUser(UIWidget? widget)
    {
        if (widget == null || !widget.Name.Contains(ItemPrefix, StringComparison.Ordinal))
            return false;
        pCurrentChildData = widget.pData as ChildData;
        SetPlay(true);
        return true;
    }

    public void PopulateChildren()
    {
        if (_UIChildSelectionMenu == null)
            return;
        _UIChildSelectionMenu.ClearChildren();
        if (LoginManager.pParentInfo?.ChildList is not { } children)
            return;
        UIWidget? chosen = null;
        for (var i = 0; i < children.Count; i++)
        {
            var item = AddItem(_UIChildSelectionMenu, children[i], i);
            if (i == 0)
                pCurrentChildData = (ChildData)item.pData!;
            if (chosen != null && children[i].UserID != LoginManager.pLastChildID)
                continue;
            chosen = item;
        }
        if (chosen == null)
            return;
        SelectUser(chosen);
        _UIChildSelectionMenu.pSelectedWidget = chosen;
        if (chosen is UIToggleButton toggle)
            toggle.pChecked = true;
    }

    public void ProcessPlay()
    {
        if (
            LoginManager.pInstance is not { } manager
            || LoginManager.pParentInfo is not { } parent
            || pCurrentChildData?._Info?.UserID is not { } child
        )
            return;
        pState = WidgetState.DISABLED;
        SetBusy(true);
        LogStatus(Screen, "play_clicked");
        manager.LoginChild(parent.ApiToken ?? "", child, LoginManager.pLocale, child, ChildLoginServiceResponse);
    }

    public void ChildLoginServiceResponse(LoginServiceResponse response)
    {
        if (!response._Status)
        {
            SetBusy(false);
            ShowMessageDialog(response._Message, "", nameof(OnDBClose), Owner);
        }
        else if (ProductConfig.pInstance?.UseNewFUE == true && FUEManager.pInstance != null)
        {
            FUEManager.pInstance.IgnoreStep(FUEManager.ShowRegistration);
        }
    }

    public void OnLogoutConfirmed()
    {
        OnExitingChildSelection?.Invoke();
        GameUtilities.Logout(true);
        if (LoginManager.pInstance is { } manager)
            manager.DeleteUserCredentials();
        ShowPage(pages => pages._UILogin, true);
        AnalyticAgent.LogApplicationEvent(EngineApplicationEvent.USER_LOGOUT, "", null);
    }

    /// <summary>Called after a failed login. The family has an account, so this leads to the login, not the registration.</summary>
    public void OnDBClose() => LoginManager.LoginAgain();

    protected override void Start()
    {
        base.Start();
        PrefetchManager.pOnPrefetchingDone += OnPrefetchDone;
        if (pCurrentChildData == null)
            SetPlay(false);
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        StopPointing();
        if (!newVisible)
            return;
        PopulateChildren();
        if (_UIChildSelectionMenu != null && _UIChildSelectionMenu.pChildWidgets.Count > 1)
            mPointing = StartRoutine(PointAtPictures(_UIChildSelectionMenu.pChildWidgets));
        if (m_Animator != null)
            m_Animator.Apply(m_AnimatorInfo);
        if (StoredSettings.GetInt(FirstTimeKey) != 0)
            return;
        AnalyticAgent.LogApplicationEvent(EngineApplicationEvent.CHILD_SELECTION_SCREEN_FIRST_INITIATED, "", null);
        StoredSettings.Set(FirstTimeKey, 1);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (SelectUser(widget))
        {
            StopPointing();
            Speech.Say(_ChosenVO);
        }
        if (widget == _BtnAddChild)
            AddChild();
        else if (widget == _BtnClose)
            UIAgeGate.Init(
                isGrownUp =>
                {
                    if (isGrownUp)
                        AskToLogOut();
                },
                null
            );
        else if (widget == _BtnPlay)
            ProcessPlay();
        else if (widget == _BtnExit && UILoginRegisterCommon.pInstance.OrNull() is { } pages)
            pages.AskToExit();
    }

    protected override void OnDestroy()
    {
        PrefetchManager.pOnPrefetchingDone -= OnPrefetchDone;
        OnExitingChildSelection = null;
        base.OnDestroy();
    }

    private IEnumerator PointAtPictures(List<UIWidget> pictures)
    {
        for (var i = 0; _Hand != null; i++)
        {
            // The row is laid out at the end of the tick.
            yield return null;
            _Hand.Transform.Position = pictures[i % pictures.Count].Transform.Position;
            _Hand.Active = true;
            yield return Wait.Seconds(PointingTime);
        }
    }

    private void StopPointing()
    {
        StopRoutine(mPointing);
        if (_Hand != null)
            _Hand.Active = false;
    }

    private void AskToLogOut() => GameUtilities.Ask(this, _ConfirmLogoutText.GetLocalizedString(), OnLogoutConfirmed);

    private UIWidget AddItem(UIMenu menu, UserLoginInfo child, int index)
    {
        var name = child.UserName ?? "";
        var item = menu.AddWidget(ItemPrefix + name);
        var letters = new StringInfo(name);
        item.pText =
            letters.LengthInTextElements > LongestName ? letters.SubstringByTextElements(0, LongestName) + "…" : name;
        item.Owner.Active = true;
        item.pState = WidgetState.INTERACTIVE;
        item.pData = new ChildData { _Info = child };
        if (item is UIButton button && _ChildPictures.Count > 0)
            button.pIconSprite = _ChildPictures[index % _ChildPictures.Count];
        if (child.UserID is { } user && item is UIButton card)
            ShowFace(card, user);
        return item;
    }

    /// <summary>Replaces the child's picture with its avatar, if it has one.</summary>
    private static void ShowFace(UIButton card, string user) =>
        AvatarPhotoManager
            .Init("PfAvatarPhotoManager")
            ?.TakePhotoUI(
                user,
                (picture, _) =>
                {
                    if (card == null || picture == null || !AvatarData.IsKnown(user))
                        return;
                    card.pIconSprite = Sprite.Create(
                        picture,
                        new Rect(0, 0, picture.Width, picture.Height),
                        new Vector2(.5f)
                    );
                },
                null
            );

    private void AddChild()
    {
        if (
            LoginManager.pInstance is { _MaxNumChild: > 0 } manager
            && LoginManager.pParentInfo?.ChildList?.Count >= manager._MaxNumChild
        )
        {
            ShowMessage(_NumChildErrorText.GetLocalizedString());
            return;
        }
        LogStatus(Screen, "add_child_clicked");
        ShowPage(pages => pages._UIAddChild, false);
    }

    private void OnPrefetchDone() => SetPlay(pCurrentChildData != null);

    private void SetPlay(bool enabled)
    {
        if (_BtnPlay != null)
            _BtnPlay.pState = enabled ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
    }
}
