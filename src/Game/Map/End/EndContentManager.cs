namespace DEZidaz.EndOfContent;

using DEZidaz.Mail;

/// <summary>
/// Manager for the end of a grade: runs the e-mail, the film and the dialog that are configured for it. If one of them fails, the next one
/// follows.
/// </summary>
public class EndContentManager : Component
{
    private EndOfContentStep[] m_Steps;
    private UIWidget? m_LoadScreen;

    /// <summary>Name of the pair data, and of the value in it, that records the e-mail to the parents.</summary>
    private string m_MemberMailService = "MemberMailService";

    private int mCurrentStepIndex;
    private int mCurrentSubStepIndex;
    private PairData? mPairData;

    static EndContentManager() =>
        Stage.Resetting += () =>
        {
            pInstance = null;
            pIsComplete = false;
        };

    [Living]
    public static EndContentManager? pInstance { get; private set; }

    public static bool pIsComplete { get; private set; }

    public Action? pOnComplete { get; set; }

    public EndOfContentStep pCurrentStep => m_Steps[mCurrentStepIndex];

    public EndOfContentSubStep pCurrentSubStep => pCurrentStep._SubStep[mCurrentSubStepIndex];

    private bool IsVideo =>
        pCurrentSubStep._VideoURL.Length > 0 && pCurrentSubStep._VideoURL != ResourceManager.pCurrentLevel;

    protected override void OnCreate()
    {
        if (Utilities.GivesWay(this, pInstance))
            return;
        pInstance = this;
        pIsComplete = false;
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(pInstance, this))
            pInstance = null;
    }

    /// <summary>Called when the current step has ended. Returns false if nothing is running.</summary>
    public static bool OnStepComplete()
    {
        if (pInstance == null)
            return false;
        pInstance.Complete();
        return true;
    }

    public void ExecuteStep(Grade grade)
    {
        var index = Array.FindIndex(m_Steps, step => step._Grade == grade);
        if (index < 0)
            return;
        mCurrentSubStepIndex = 0;
        ExecuteStep(index);
    }

    public void ExecuteStep(int stepIndex)
    {
        mCurrentStepIndex = stepIndex;
        if (pCurrentStep._SubStep.Length == 0)
            return;
        ShowLoadScreen(true);
        if (IsVideo)
        {
            LoadTemplate(pCurrentSubStep._PlayerPath);
        }
        else if (pCurrentSubStep._EndOfContentDB.Length > 0)
        {
            UICursorManager.ShowExclusiveLoadingGear(true);
            LoadTemplate(pCurrentSubStep._EndOfContentDB);
        }
        // Comes last: if the record is already loaded, this may start the next step at once.
        if (pCurrentSubStep._SendEmail)
            PairDataConfig.pInstance?.Load(m_MemberMailService, OnMailRecordLoaded, null);
    }

    public void ExecuteNextSubStep()
    {
        mCurrentSubStepIndex++;
        ExecuteStep(mCurrentStepIndex);
    }

    private void Complete()
    {
        if (mCurrentSubStepIndex < pCurrentStep._SubStep.Length - 1)
        {
            ExecuteNextSubStep();
            return;
        }
        pIsComplete = true;
        pOnComplete?.Invoke();
    }

    private void LoadTemplate(string address) =>
        ResourceManager.LoadAssetFromBundle(
            address,
            Loaded<Template>.Then(template => OnTemplateLoaded(address, template)),
            typeof(Template)
        );

    private void OnTemplateLoaded(string address, Template? template)
    {
        var subStep = pCurrentSubStep;
        var isVideo = IsVideo;
        HideLoading();
        if (template == null)
        {
            ZVDebug.LogError("End of content could not be loaded: " + address);
            Complete();
            return;
        }
        var made = template.Copy();
        if (isVideo)
            made.Send("StartVideo", subStep._VideoURL);
        else
            made.Send("InitContent", subStep._DBInfo);
        if (subStep._AutoComplete)
            Complete();
    }

    private void OnMailRecordLoaded(PairData? pairData, object? userData)
    {
        mPairData = pairData;
        if (pairData?.pPairList is { Count: > 0 })
            OnMailDone();
        else
            MailService.MailEndOfContentToParent(Reply<MailResponse>.Then(OnMailSent), null);
    }

    /// <summary>
    /// Called when the e-mail has been sent or has failed. In the latter case it is retried next time; the child continues either way.
    /// </summary>
    private void OnMailSent(MailResponse? reply)
    {
        foreach (var message in reply?.ErrorMessages ?? [])
            ZVDebug.Log(message);
        if (reply is { Result: MailResult.Sent })
            mPairData?.SetValueAndSave(m_MemberMailService, "sent");
        else
            ZVDebug.LogError("End Of Content mail could not be sent!");
        OnMailDone();
    }

    private void OnMailDone()
    {
        var ends = pCurrentSubStep._AutoComplete;
        HideLoading();
        if (ends)
            Complete();
    }

    private void HideLoading()
    {
        ShowLoadScreen(false);
        UICursorManager.ShowExclusiveLoadingGear(false);
    }

    private void ShowLoadScreen(bool isShown)
    {
        if (pCurrentSubStep._ShowLoadScreen && m_LoadScreen != null)
            m_LoadScreen.pVisible = isShown;
    }
}
