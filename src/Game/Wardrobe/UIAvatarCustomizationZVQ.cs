namespace DEZidaz.Avatar;

using System.Collections;
using DEZidaz.Content;
using ZVQMiniGames;

/// <summary>
/// Wardrobe in use. It returns to the previous scene; as a game of a lesson, it also reports its completion and rewards the child. Leaving
/// without the green arrow discards the new look.
/// </summary>
public partial class UIAvatarCustomizationZVQ : UIAvatarCustomization
{
    /// <summary>Event that counts toward the achievement for dressing up.</summary>
    public const string Achievement = "Avatar";

    /// <summary>Group with the few categories that a small child can choose from in its very first lesson.</summary>
    private const string FirstLook = "First";
    private const string FullView = "FullView";
    private const int FullScore = 10;

    public OrvaloContentManager? _ContentManager;
    public UIRewardsDBZVQ? _UIRewardDB;
    public UIButton _NextButton;

    /// <summary>Visible only while the camera is zoomed in.</summary>
    public UIButton? _ZoomOutButton;
    public UIRewardsDBZVQ? _UISimpleRewardDB;
    public UIGamesPerDot? _UIMiniGamesMenu;
    public UIWidget? _ColorPickerBackground;
    public ColorPickerTabsBGColorInfo[] _ColorPickerTabsBGColorInfo;
    public HintManager? _HintManager;
    public List<PartCategoriesMap> m_PartCategoriesMap;
    public ObjectStatus? m_ReadyStatus;
    public UINavigation? m_UINavigation;

    private Question? mQuestion;
    private List<AvatarDataPart> mCachedDataParts = [];
    private AvatarPartsClickable? mAvatarPartsClickable;
    private string mCachedLevelToLoadOnClose = "";

    /// <summary>Number of touches that had an effect. A child that keeps touching in vain gets a hint.</summary>
    private int mChanges;

    protected override void OnCreate()
    {
        base.OnCreate();
        UIStoreZVQ.OnStoreExit += OnStoreClose;
        StoreLoader.OnStoreLoaded += OnStoreLoaded;
        mCachedLevelToLoadOnClose = _LevelToLoadOnClose;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        UIStoreZVQ.OnStoreExit -= OnStoreClose;
        StoreLoader.OnStoreLoaded -= OnStoreLoaded;
    }

    protected override void OnInitialize()
    {
        var isFirstLook =
            OrvaloContentManager.pSelectedGameID != null
            && UserProductMap.pLessonsDone == 0
            && ProductSettingsZVQ.pGrade < Grade.First;
        if (isFirstLook)
            _DefaultSuperCategory = FirstLook;
        base.OnInitialize();
        foreach (var tab in (UIWidget[])[_EyeColorButton, _SkinColorButton, _HairColorButton])
            tab.pVisible = !isFirstLook;
        if (_UIAvatarDisplay.pObjectCameraZoom != null)
            _UIAvatarDisplay.pObjectCameraZoom.OnZoomAnimDone += CameraZoomAnimDoneEvent;
        mAvatarPartsClickable = Get<AvatarPartsClickable>();
        if (mAvatarPartsClickable != null)
            mAvatarPartsClickable.OnAvatrPartSelected += OnAvatarPartSelected;
        _ColorPickerUI.OnColorSelected += UpdateSelectedTabIconColor;
        ShowUndo();
        if (m_UINavigation != null)
            SetUpNavigation(m_UINavigation);
        if (_ContentManager != null && OrvaloContentManager.pSelectedGameID != null)
            _ContentManager.Init(OnContentLoaded);
        else
            OnContentLoaded(null);
        StartRoutine(
            OrvaloContentManager.pSelectedGameID == null
                ? LeaveWhenForgotten()
                : Absence.Watch(() => Speech.pIsSpeaking)
        );
        if (_HintManager != null)
            SetUpHints(_HintManager);
    }

    private void SetUpNavigation(UINavigation ways)
    {
        // A lesson has only one way on.
        ways.pVisible = OrvaloContentManager.pSelectedGameID == null;
        foreach (var entry in ways._ButtonsInfo)
            if (entry._State == UINavigation.State.VISIBLE)
                entry._Action.Add(OnNavigationClose);
    }

    /// <summary>Starts the hints, unless the tutorial is running, which has a guide hand of its own.</summary>
    private void SetUpHints(HintManager hints)
    {
        if (_TutorialManager != null && !_TutorialManager.TutorialComplete())
        {
            Destroy(hints.Owner);
            return;
        }
        hints.OnHintPlay += PlayHint;
        hints.EnableHint(true);
        // Rotating the avatar also counts as an effect.
        StartRoutine(
            BusyHands.Await(
                () => _GlobalExclusiveUI == null ? (mChanges, AvAvatar.pObject.OrNull()?.Transform.Rotation) : null,
                hints.Insist,
                hints.Relent
            )
        );
    }

    /// <summary>Stores the current look, to be restored if the child leaves without saving.</summary>
    public void CacheAvatarPartData() =>
        mCachedDataParts = [.. (AvatarData.pInstanceInfo.mInstance?.Parts ?? []).Select(part => part.Clone())];

    public void OnContentLoaded(UserQuestionResponse? response)
    {
        if (response != null)
        {
            mQuestion = _ContentManager!.GetQuestion();
            mQuestion?.StartAttempt();
            if (mQuestion?.GetVOs() is { Count: > 0 } voices)
                SoundChannel.Play([.. voices], Speech.Pool, 0, false, null);
        }
        if (m_ReadyStatus != null)
            m_ReadyStatus.pIsReady = true;
    }

    public void OnAvatarPartSelected(string partName)
    {
        if (partName.Length == 0)
            return;
        mChanges++;
        ShowSelectedPartCategory(partName);
        _UIAvatarDisplay.DoZoomInOut(true, partName);
        if (_ZoomOutButton != null)
            _ZoomOutButton.pVisible = true;
    }

    public void CameraZoomAnimDoneEvent(string bodyPart, bool zoomedIn)
    {
        if (zoomedIn)
            return;
        if (mAvatarPartsClickable != null)
            mAvatarPartsClickable.ResetSelection();
        // Another category also brings back the full view.
        if (_ZoomOutButton != null)
            _ZoomOutButton.pVisible = false;
    }

    public void ShowSelectedPartCategory(string partName)
    {
        var entry = m_PartCategoriesMap.Find(one => one._Part == partName);
        foreach (var action in entry?._Interface ?? [])
            action.Apply();
        if (
            (GetPartCategory(partName) ?? (entry == null ? null : GetPartCategory(entry._DefaultCategory))) is
            { } category
        )
            Select(category);
    }

    /// <summary>Called by scenes. The avatar of the wardrobe needs no collider.</summary>
    public void OnAvatarLoaded()
    {
        if (AvAvatar.pObject != null && AvAvatar.pObject.GetBelow<Collider>(inactive: true) is { } body)
            body.Enabled = false;
    }

    public override void SetupColorPickerTabsColor()
    {
        base.SetupColorPickerTabsColor();
        foreach (var tab in (UIToggleButton[])[_EyeColorButton, _SkinColorButton, _HairColorButton])
            PaintIcon(tab, tab.pColor);
    }

    public override void OnColorPickerTabSelected(UIWidget widget)
    {
        if (
            _ColorPickerBackground != null
            && Array.Find(_ColorPickerTabsBGColorInfo, info => info._Tab == widget.Name) is { } info
        )
            _ColorPickerBackground.pColor = info._Color;
    }

    public void UpdateSelectedTabIconColor(Color color)
    {
        if (pSelectedColorTab != null)
            PaintIcon(pSelectedColorTab, color);
    }

    /// <summary>Called when the child has finished dressing.</summary>
    public void OnNextButton()
    {
        if (mModified)
            AchievementManager.SetAchievement(Achievement);
        SaveAvatarCustomization();
        SoundChannel.StopPool(Speech.Pool);
        if (OrvaloContentManager.pSelectedGameID == null || _ContentManager == null)
        {
            LoadLevelOnClose();
            return;
        }
        UICursorManager.ShowExclusiveLoadingGear(true);
        if (mQuestion != null)
        {
            _ContentManager.SetQuestionAnswer(mQuestion);
            mQuestion.SetAnswer(null, null, true);
        }
        var reward = Map.ShowFullScreenRewardDB() && _UIRewardDB != null ? _UIRewardDB : _UISimpleRewardDB;
        if (reward != null)
            reward.PromisePayout(FullScore);
        _ContentManager.SetResult(Reply<object>.Then(_ => SetResultEventHandler()), true, "");
    }

    /// <summary>Rewards the child even if the report has failed, since that is retried later.</summary>
    public void SetResultEventHandler()
    {
        UICursorManager.ShowExclusiveLoadingGear(false);
        if (Map.ShowFullScreenRewardDB() && _UIRewardDB != null)
            _UIRewardDB.Show(FullScore, ShowMiniGamesMenu, OnNext, true);
        else if (_UISimpleRewardDB != null)
            _UISimpleRewardDB.Show(FullScore, null, OnNext, true);
    }

    public void OnNext() => Map.OnGameComplete();

    public void ShowMiniGamesMenu()
    {
        if (Map.pCurrentMap?.SubGroup?.ElementAtOrDefault(Map._ActivatedDotIndex) is not { } lesson)
            return;
        if (_UIMiniGamesMenu == null)
            _UIMiniGamesMenu = Library.Load<Template>("PfUIGamesPerDot")!.Copy().Get<UIGamesPerDot>()!;
        _UIMiniGamesMenu.ShowGamesInfo(lesson);
    }

    /// <summary>Discards everything that was tried on.</summary>
    public override void OnClose()
    {
        if (AvatarData.pInstanceInfo.mInstance is { } own && mCachedDataParts.Count > 0)
        {
            own.Part = [.. mCachedDataParts.Select(part => part.Clone())];
            if (AvatarData.pIsUnsaved)
                UnsentLook.Keep(OwnLook.Child, own);
            else
                UnsentLook.Forget(OwnLook.Child);
        }
        pAvatarCustomization.SwapAvatars();
        mModified = false;
        if (OrvaloContentManager.pSelectedGameID != null)
            Map.OnGameExit();
        else
            LoadLevelOnClose();
    }

    /// <summary>Plays the hint, unless a dialog or the reward is open.</summary>
    public void PlayHint()
    {
        if (_HintManager == null || _GlobalExclusiveUI != null || _HintManager.FindStep("Idle") is not { } step)
            return;
        // Points at the item closest to the usual place, since a short list ends above it.
        var tap = step._HintSubSteps[0];
        if (
            _ItemsMenu.pChildWidgets.MinBy(card => Vector3.Distance(card.Transform.Position, tap._StartValue)) is
            { Transform.Position: var place }
        )
            tap.UpdateData(null, place, place);
        _HintManager.Play(step, _HintManager.Transform);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        mChanges++;
        if (widget == _SkinColorButton || widget == _HairColorButton || widget == _EyeColorButton)
            ShowColors(true);
        else if (widget == _NextButton)
            OnNextButton();
        else if (widget == _UndoButton)
            Undo();
        else if (widget == _ZoomOutButton)
        {
            ShowSelectedPartCategory(FullView);
            _UIAvatarDisplay.DoZoomInOut(false, "");
            _ZoomOutButton!.pVisible = false;
        }
    }

    protected override void OnPreviewReady()
    {
        CacheAvatarPartData();
        base.OnPreviewReady();
    }

    /// <summary>Coroutine that keeps the new look of a child who walks away without leaving, but not while the shop is open.</summary>
    private IEnumerator LeaveWhenForgotten()
    {
        yield return Absence.Begin(() => Speech.pIsSpeaking || _LevelToLoadOnClose.Length == 0);
        SaveAvatarCustomization();
        LoadLevelOnClose();
    }

    private static void PaintIcon(UIWidget tab, Color color)
    {
        if (tab.FindWidget("Icon") is { } icon)
            icon.pColor = color;
    }
}
