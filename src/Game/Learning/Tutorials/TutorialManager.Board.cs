namespace DEZidaz;

using System.Globalization;

/// <summary>The board with the step's text. The child can page back through what was said; that changes nothing else.</summary>
public partial class TutorialManager
{
    private static readonly Color Clear = new(0, 0, 0, 0);

    /// <summary>Where the board is for steps without a place of their own.</summary>
    public Vector2 _TutorialBoardPos;
    public LocaleString _TutorialDBHeader = new("Tutorial");

    /// <summary>Takes the place of <see cref="_TutorialDBRes"/>.</summary>
    public string _TutorialDBResMobile;

    /// <summary>The board's template; only the last part of the address counts. Empty for a tutorial without a board.</summary>
    public string _TutorialDBRes = "RS_DATA/PfUiTutMsgDB/PfUiTutMsgDB";
    public LocaleString _CloseMessage = new("Do you want to skip tutorial?");

    /// <summary>The step whose text the board shows.</summary>
    protected int mCurrentTutDBIndex;
    protected string mTutorialMsg = "";
    protected UITutorialMessageDB? mTutorialDB;
    private Template? mTutorialDBObj;
    private UIGenericDB? mUiGenericDBObj;

    /// <summary>For tutorials whose texts hold names or numbers.</summary>
    public virtual string GetFormattedStepText(LocaleString text) => text.GetLocalizedString();

    public virtual void SetTutDBButtonStates(bool next, bool back, bool yes, bool no, bool done, bool close)
    {
        if (mTutorialDB != null)
            mTutorialDB.SetButtonsActive(next, back, yes, no, done, close, _TutSteps[mCurrentTutDBIndex]._IconName);
    }

    /// <summary>Something was said before this step.</summary>
    public bool CanHaveBackButton(int index) =>
        _TutSteps.Take(index).Any(step => step._StepText.GetLocalizedString().Length > 0);

    public void SetTutorialBoardVisible(bool isVisible)
    {
        if (mTutorialDB != null)
            mTutorialDB.pVisible = isVisible;
    }

    public void SetTutorialBoardInteractive(bool isLocked)
    {
        if (mTutorialDB != null)
            mTutorialDB.pState = isLocked ? WidgetState.NOT_INTERACTIVE : WidgetState.INTERACTIVE;
    }

    /// <summary>Asks whether the tutorial may be left.</summary>
    public void ShowDialog()
    {
        SetTutorialBoardVisible(false);
        if (ResourceManager.LoadAssetFromResources<Template>("PfUIGenericDBSm") is not { } template)
            return;
        mUiGenericDBObj = template.Copy().Get<UIGenericDB>()!;
        mUiGenericDBObj.SetMessage(Owner, "OnShowDialogYes", "OnShowDialogNo", "", "");
        mUiGenericDBObj.SetButtonVisibility(true, true, false, false);
        mUiGenericDBObj.SetTextByID(_CloseMessage._ID, _CloseMessage._Text, false);
        mUiGenericDBObj.SetExclusive(Clear);
    }

    /// <summary>The board has closed itself.</summary>
    public virtual void OnGenericInfoBoxExit()
    {
        if (pCurrentStep is { } step)
            _StepEndedEvent?.Invoke(mCurrentTutIndex, step._Name, false);
        mCurrentTutDBIndex = ++mCurrentTutIndex;
        Exit();
    }

    /// <summary>The board's close button.</summary>
    public virtual void OnGenericInfoBoxExitInit()
    {
        if (mPhase != Phase.Completed)
            ShowDialog();
        else if (mTutorialDB != null)
            mTutorialDB.Exit();
    }

    public virtual void OnNextButtonClicked()
    {
        if (mCurrentTutDBIndex == mCurrentTutIndex)
        {
            StartNextTutorial();
            return;
        }
        while (mCurrentTutDBIndex < mCurrentTutIndex)
            if (ShowPage(mCurrentTutDBIndex + 1))
                return;
    }

    public virtual void OnBackButtonClicked()
    {
        while (mCurrentTutDBIndex > 0)
            if (ShowPage(mCurrentTutDBIndex - 1))
                return;
    }

    private void OnShowDialogYes()
    {
        mPhase = Phase.Completed;
        CloseSkipDialog();
        _StepEndedEvent?.Invoke(mCurrentTutIndex, GetStepName() ?? "", false);
        Exit();
    }

    private void OnShowDialogNo()
    {
        SetTutorialBoardVisible(true);
        CloseSkipDialog();
        if (mTutorialDBObj != null)
            ShowTutorialDB();
        else
            RemoveBoardExclusive();
    }

    private void LoadBoardTemplate()
    {
        if (_TutorialDBResMobile.Length > 0)
            _TutorialDBRes = _TutorialDBResMobile;
        if (_TutorialDBRes.Length > 0)
            mTutorialDBObj = ResourceManager.LoadAssetFromResources<Template>(_TutorialDBRes.Split('/')[^1]);
    }

    /// <summary>False for a step without a text.</summary>
    private bool ShowPage(int index)
    {
        mCurrentTutDBIndex = index;
        if (mTutorialDBObj == null || index >= _TutSteps.Length)
            return false;
        mTutorialMsg = FormatText(_TutSteps[index]);
        if (mTutorialMsg.Length == 0)
            return false;
        ShowTutorialDB();
        return true;
    }

    private string FormatText(TutorialStep step)
    {
        var coins = step._StepRewards.Length == 0 ? 0 : step._StepRewards[0]._Count;
        return GetFormattedStepText(step._StepText)
            .Replace("{{CoinReward}}", coins.ToString(CultureInfo.InvariantCulture));
    }

    private void ShowTutorialDB()
    {
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        OnTutorialDialogShowEvent?.Invoke(true);
        // A board that never says anything would never tell of its end.
        if (mTutorialDB == null && mTutorialMsg.Length == 0)
            return;
        var isNew = mTutorialDB == null;
        if (isNew)
            mTutorialDB = mTutorialDBObj!.Copy().Get<UITutorialMessageDB>();
        if (mTutorialDB == null)
            return;
        if (mTutorialMsg.Length == 0)
        {
            mTutorialDB.Show(false);
            RemoveBoardExclusive();
            return;
        }
        var shown = _TutSteps[mCurrentTutDBIndex];
        mTutorialDB.SetText(Owner, _TutorialDBHeader.GetLocalizedString(), mTutorialMsg);
        if (shown._BoardPosition is { X: not 0 } or { Y: not 0 })
            mTutorialDB.SetPosition(shown._BoardPosition.X, shown._BoardPosition.Y, isNew);
        else if (_TutorialBoardPos != default)
            mTutorialDB.SetPosition(_TutorialBoardPos.X, _TutorialBoardPos.Y, false);
        mTutorialDB.pInitMessageBeforeExit = true;

        var hasButtons = !pCurrentStep!._DisableBoardButtons;
        var hasNext = mCurrentTutDBIndex < _TutSteps.Length - 1;
        mTutorialDB.SetInteractiveNextBackBtns(hasButtons);
        SetTutDBButtonStates(
            hasButtons && hasNext,
            hasButtons && CanHaveBackButton(mCurrentTutDBIndex),
            false,
            false,
            hasButtons && !hasNext,
            shown._CanSkipStep
        );
        mTutorialDB.Show(true);
        if (mCurrentTutDBIndex == mCurrentTutIndex && IsInteractivePage(mCurrentTutIndex))
            mTutorialDB.SetInteractiveNextBackBtns(false);
        else
            mTutorialDB.SetExclusive(Clear);
    }

    private void RemoveBoardExclusive()
    {
        if (UI._GlobalExclusiveUI != null && mTutorialDB != null)
            mTutorialDB.RemoveExclusive();
    }

    private void RemoveBoard()
    {
        if (mTutorialDB != null)
        {
            mTutorialDB.RemoveExclusive();
            Destroy(mTutorialDB.Owner);
        }
        mTutorialDB = null;
        mTutorialMsg = "";
    }

    private void CloseSkipDialog()
    {
        if (mUiGenericDBObj != null)
            mUiGenericDBObj.Destroy();
        mUiGenericDBObj = null;
    }
}
