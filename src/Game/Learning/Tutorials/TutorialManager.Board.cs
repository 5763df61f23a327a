namespace DEZidaz;

using System.Globalization;

/// <summary>
/// Board with the text of the current step. The child can page back through earlier texts, which doesn't affect the progress of the
/// tutorial.
/// </summary>
public partial class TutorialManager
{
    private static readonly Color Clear = new(0, 0, 0, 0);

    /// <summary>Position of the board for steps that don't set their own.</summary>
    public Vector2 _TutorialBoardPos;
    public LocaleString _TutorialDBHeader = new("Tutorial");

    /// <summary>Replaces <see cref="_TutorialDBRes"/> unless it is empty.</summary>
    public string _TutorialDBResMobile;

    /// <summary>Path of the board's template, of which only the last part counts. Empty for a tutorial without a board.</summary>
    public string _TutorialDBRes = "RS_DATA/PfUiTutMsgDB/PfUiTutMsgDB";
    public LocaleString _CloseMessage = new("Do you want to skip tutorial?");

    /// <summary>Index of the step whose text is on the board.</summary>
    protected int mCurrentTutDBIndex;
    protected string mTutorialMsg = "";
    protected UITutorialMessageDB? mTutorialDB;
    private Template? mTutorialDBObj;
    private UIGenericDB? mUiGenericDBObj;

    /// <summary>Returns the text of a step. Override it for texts with names or numbers.</summary>
    public virtual string GetFormattedStepText(LocaleString text) => text.GetLocalizedString();

    public virtual void SetTutDBButtonStates(bool next, bool back, bool yes, bool no, bool done, bool close)
    {
        if (mTutorialDB != null)
            mTutorialDB.SetButtonsActive(next, back, yes, no, done, close, _TutSteps[mCurrentTutDBIndex]._IconName);
    }

    /// <summary>True if any earlier step has a text.</summary>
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

    /// <summary>Asks whether to skip the tutorial.</summary>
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

    /// <summary>Called when the board has closed itself.</summary>
    public virtual void OnGenericInfoBoxExit()
    {
        if (pCurrentStep is { } step)
            _StepEndedEvent?.Invoke(mCurrentTutIndex, step._Name, false);
        mCurrentTutDBIndex = ++mCurrentTutIndex;
        Exit();
    }

    /// <summary>Called when the close button of the board has been pressed.</summary>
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

    /// <summary>Shows the text of a step on the board. Returns false if it has none.</summary>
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
        // A board that never shows a text would never report its end.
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
