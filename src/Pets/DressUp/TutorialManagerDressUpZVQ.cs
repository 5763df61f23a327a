namespace DEZidaz.Pet;

using System.Collections;

/// <summary>The first hat is a present, and a hand shows how it is put on.</summary>
public class TutorialManagerDressUpZVQ : TutorialManager
{
    private const string RewardedKey = "AccessoryRewarded";
    private const int MapDots = 2;
    private const int ChoosingStep = 2;

    public string m_LastSceneKey = "MainMenuScene";
    public TutorialManager? m_TutorialManagerStablesZVQ;
    public UIMenu m_UIAccessoryItemsMenu;
    public int m_RewardItemId = 16297;
    public int m_IgnoreItemId = 16546;
    public UI? m_UINavigation;
    public UI? m_UIGameHUD;
    public string m_RewardItemKey = "RewardAccessory";

    /// <summary>The curtain's button; there is none while the pet sleeps.</summary>
    public UIWidget? _Button;

    /// <summary>Points at it.</summary>
    public SceneObject? _Hand;

    private UIWidget? mAccessoryItemToFlash;
    private PairData? mRewardPairData;
    private bool mIsGiven;

    public bool pIsPlayingTutorial { get; private set; }

    public int pTutorialIndex => mCurrentTutIndex;

    private bool mCanDress => _Button == null || _Button.pVisible;

    public override void OnLevelReady()
    {
        if (m_TutorialManagerStablesZVQ != null && !m_TutorialManagerStablesZVQ.TutorialComplete())
            return;
        if (FirstCare.IsDue(RaisedPetManager.pCurPetData))
            return;
        if (ResourceManager.pLastLevel != GameConfig.GetKeyData(m_LastSceneKey) || TutorialComplete())
            return;
        _TutorialCompleteEvent += OnTutorialComplete;
        _StepEndedEvent += OnStepEnd;
        PairDataConfig.pInstance?.Load(m_RewardItemKey, OnAccPairDataLoaded, null);
    }

    protected override void Update()
    {
        var waitsAtCurtain = pIsPlayingTutorial && mCurrentTutIndex == 0;
        // It has nothing to say in the shop.
        _CanRepeatOnIdle = UI._GlobalExclusiveUI == null && (!waitsAtCurtain || mCanDress);
        if (_Hand != null)
            _Hand.Active = waitsAtCurtain && mCanDress;
        base.Update();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        SetBars(WidgetState.INTERACTIVE);
        pIsPlayingTutorial = false;
        _TutorialCompleteEvent -= OnTutorialComplete;
        _StepEndedEvent -= OnStepEnd;
    }

    public void OnAccPairDataLoaded(PairData? inData, object? inUserData)
    {
        if (inData == null || this == null)
            return;
        GiveHat(inData);
        SetBars(WidgetState.NOT_INTERACTIVE);
        if (MapProgressionTutorialManager.IsDotTutorialInprogress(MapDots))
            return;
        StartRoutine(Begin());
    }

    /// <summary>For who looks behind the curtain before the guide has come.</summary>
    public void GiveHat() =>
        PairDataConfig.pInstance?.Load(
            m_RewardItemKey,
            (record, _) =>
            {
                if (record != null && this != null)
                    GiveHat(record);
            },
            null
        );

    /// <summary>Points at the thing to choose.</summary>
    public void FlashInventoryItem()
    {
        if (
            !pIsPlayingTutorial
            || mAccessoryItemToFlash != null
            || m_UIAccessoryItemsMenu.pChildWidgets is not [var first, .. var others]
        )
            return;
        if (
            others.Count > 0
            && first.pData is CommonInventory.InventorySelectItemData entry
            && entry.pItemID == m_IgnoreItemId
        )
        {
            first.pState = WidgetState.NOT_INTERACTIVE;
            first = others[0];
        }
        mAccessoryItemToFlash = first;
        Flash(true);
    }

    public void OnStepEnd(int inIndex, string inName, bool inQuit)
    {
        if (inIndex != ChoosingStep)
            return;
        Flash(false);
        // What was put on can be taken off again.
        if (m_UIAccessoryItemsMenu.pChildWidgets is [var first, ..])
            first.pState = WidgetState.INTERACTIVE;
    }

    public void OnTutorialComplete() => pIsPlayingTutorial = false;

    private IEnumerator Begin()
    {
        yield return Wait.Until(() => mCanDress);
        pIsPlayingTutorial = true;
        PlayTutorial();
    }

    private void GiveHat(PairData record)
    {
        mRewardPairData = record;
        if (mIsGiven || record.GetBoolValue(RewardedKey, false) || CommonInventoryData.pInstance is not { } things)
            return;
        mIsGiven = true;
        things.AddItem(m_RewardItemId, 1);
        things.Save(
            (isSaved, _, _) =>
            {
                if (isSaved)
                    record.SetValueAndSave(RewardedKey, "true");
            },
            null
        );
    }

    private void Flash(bool isOn)
    {
        if (
            mAccessoryItemToFlash == null
            || mAccessoryItemToFlash.FindWidget("Flash") is not { } flash
            || flash == null
        )
            return;
        flash.pVisible = isOn;
        if (flash.Get<UIAnim2D>() is not { } animation)
            return;
        if (isOn)
            animation.Play("Flash");
        else
            animation.Stop();
    }

    private void SetBars(WidgetState state)
    {
        if (m_UINavigation != null)
            m_UINavigation.pState = state;
        if (m_UIGameHUD != null)
            m_UIGameHUD.pState = state;
    }
}
