/*
 * Keeps the user informed during the download and handles the answers to its dialogs. FindWidgets
 * must run first, as the display methods skip widgets that weren't found. While bundles arrive,
 * UpdateProgressUI draws the bar from mInFlight and pCompletedCount, and WatchArrivals samples the
 * amount loaded, which gives the remaining time and also keeps the idle timeout from expiring. A
 * failure goes through Fail, which sets mError, plans a retry and opens the dialog; OnDBClose
 * undoes this and resumes the queue.
 */
namespace DEZidaz;

using System.Collections;

/// <summary>Screen of the first download: progress, remaining time, hints and dialogs.</summary>
public partial class PrefetchManager
{
    private UIProgressBar? mProgressBar;
    private UIWidget? mDownloadPercentage;
    private UIWidget? mMessageGroup;
    private UIWidget? mTimeRemaining;
    private UIWidget? mDownloadMessage;
    private string mProgressPrefix = "";
    private UIGenericDB? mDialog;
    private UIGenericDB? mPermissionDialog;
    private SceneObject? mPermissionReceiver;
    private bool mShowsOffline;
    private List<LocaleString> mHints = [];
    private float mHintDelay;
    private float mSamplingTimer;

    /// <summary>
    /// Largest amount that has been downloaded so far, in kilobytes. Data that is fetched again after a failure isn't progress.
    /// </summary>
    private float mMostLoaded;

    /// <summary>Asks for permission before the first large download. Returns false if there is nothing to ask.</summary>
    public virtual bool CanShowPermissionDB(SceneObject messageObject)
    {
        // The total size is worked out on entering WAIT_FOR_START, so there is nothing to ask
        // before. A refusal isn't stored, so the question can come again.
        if (
            StoredSettings.Has(PermissionKey)
            || mPrefetchState != PrefetchState.WAIT_FOR_START
            || pTotalBundlesSize <= 0
        )
            return false;
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        mPermissionReceiver = messageObject;
        OnCallback += OnResponseReceived;
        // Kilobytes become whole megabytes, rounded up: 2500 KB are 2.44 MB and are shown as 3.
        var text = _PrefetchPermissionText
            .GetLocalizedString()
            .Replace("[Size]", $"{MathF.Ceiling(pTotalBundlesSize / 1024)}");
        mPermissionDialog = GameUtilities.DisplayGenericDB(
            "PfUIFUEGenericDB",
            text,
            null,
            Owner,
            "",
            nameof(OnPermissionAccepted),
            nameof(OnPermissionRejected),
            "",
            false
        );
        return true;
    }

    public void OnPermissionAccepted()
    {
        Report("confirm_download");
        StoredSettings.Set(PermissionKey, 1);
        StoredSettings.Save();
        ConnectivityMonitor.ForceCheck();
        if (mPermissionReceiver != null)
            mPermissionReceiver.Send("OnPrefetchPermissionAccepted");
    }

    public void OnPermissionRejected()
    {
        Report("deny_download");
        if (mPermissionReceiver != null)
            mPermissionReceiver.Send("OnPrefetchPermissionRejected");
        OnResponseReceived();
    }

    public void OnResponseReceived()
    {
        OnCallback -= OnResponseReceived;
        if (mPermissionDialog != null)
            mPermissionDialog.Destroy();
    }

    public void OnRetry() => OnDBClose();

    public void OnDBClose()
    {
        if (!Utilities.IsConnectedToWWW())
            return;
        // The kind of error has to be read before ForgetError resets it.
        var failed = mError;
        ForgetError();
        if (failed == ErrorType.BUNDLE_CACHED_FAILED)
            DownloadBundles();
    }

    public void ShowProgress()
    {
        pVisible = mPrefetchState != PrefetchState.DONE;
        ShowSplash(true);
        if (mMessageGroup != null)
            mMessageGroup.pVisible = true;
        if (pIsReady)
            ShowFraction(1);
    }

    private void FindWidgets()
    {
        mProgressBar = FindWidget("ProgressBar") as UIProgressBar;
        mDownloadPercentage = FindWidget("DownloadPercentage");
        mMessageGroup = FindWidget("MessageGroup");
        mTimeRemaining = FindWidget("TimeRemainingMessage");
        mDownloadMessage = FindWidget("DownloadMessage");
        // The text that the bar carries at the start becomes the prefix: "Files" gives "Files 3 /
        // 12". ShowFraction overwrites that text later, so it has to be read here.
        mProgressPrefix = mProgressBar.OrNull() is { pText: { Length: > 0 } prefix } ? prefix + " " : "";
    }

    private void ShowSplash(bool shown)
    {
        if (_Splash != null && _Splash.GetBelow<SpriteRenderer>(inactive: true) is { } picture)
            picture.Enabled = shown;
    }

    private void ShowCount()
    {
        if (mDue.Length == 0)
            ShowFraction(1);
        else
            UpdateProgressUI();
    }

    /// <summary>
    /// Counts each bundle alike, whatever its size. With 10 due, 3 complete and two running at 0.5
    /// and 0.25, the fraction is 3.75 / 10, shown as "3 / 10" and 37%. A pCompletedCount of -1 is
    /// taken as 0.
    /// </summary>
    private void UpdateProgressUI() =>
        ShowFraction(
            mDue.Length == 0
                ? 1
                : (mInFlight.Sum(download => download._Progress) + Math.Max(pCompletedCount, 0)) / mDue.Length
        );

    private void ShowFraction(float fraction)
    {
        if (mProgressBar == null)
            return;
        fraction = Math.Min(fraction, 1);
        mProgressBar.pText =
            fraction < 1
                ? $"{mProgressPrefix}{pCompletedCount} / {mDue.Length}"
                : _DownLoadComplete.GetLocalizedString();
        mProgressBar.pProgress = fraction;
        if (mDownloadPercentage != null)
            mDownloadPercentage.pText = $"{(int)(fraction * 100)}%";
    }

    /// <summary>Returns the amount that has been downloaded, in kilobytes.</summary>
    private float CountLoaded() =>
        mInFlight.Sum(download => download._Progress * download._Size)
        + mDue.Where(entry => mFinished.Contains(entry.AssetName)).Sum(Kilobytes);

    /// <summary>Checks periodically whether new data has arrived, and estimates the remaining time.</summary>
    private void WatchArrivals()
    {
        mSamplingTimer += Clock.RealDelta;
        if (mSamplingTimer < _SamplingTimeInSecs)
            return;
        mSamplingTimer = 0;
        var loaded = CountLoaded();
        var gained = loaded - mMostLoaded;
        // Without new data the watchdog isn't moved, so a standstill of IDLE_TIME_OUT ends the
        // download.
        if (gained <= 0)
            return;
        mMostLoaded = loaded;
        // Comes before the check for the label, because the timeout has to be extended even where
        // no remaining time is displayed.
        mWatchdog = Clock.Real + IDLE_TIME_OUT;
        var rest = TimeSpan.FromSeconds((int)(_SamplingTimeInSecs / gained * (pTotalBundlesSize - loaded)));
        if (mTimeRemaining == null)
            return;
        // Minutes are rounded up. At 500 KB in a sample of one second with 65000 KB left, 130
        // seconds remain, which reads "3 minutes"; 3700 seconds read "01:01".
        mTimeRemaining.pText =
            rest.TotalHours >= 1 ? $"{(int)rest.TotalHours:00}:{rest.Minutes:00}"
            : rest.Minutes >= 1 ? $"{rest.Minutes + (rest.Seconds > 0 ? 1 : 0)} {_MinutesText.GetLocalizedString()}"
            : "< 1 " + _MinuteText.GetLocalizedString();
    }

    private void BeginHints()
    {
        // Makes the first sample fall due after _FirstSamplingTimeInSecs: with a sampling time of
        // 5 and a first one of 1, the timer starts at 4.
        mSamplingTimer = _SamplingTimeInSecs - _FirstSamplingTimeInSecs;
        mHints = [];
        LoadingTextData.GetLoadTextData(LoadingTextType.PREFETCH, "", ref mHints!, ref mHintDelay);
        if (mHints.Count == 0)
            return;
        // Shuffles a copy, since the list belongs to the shared LoadingTextData instance.
        mHints = [.. mHints];
        Utilities.Shuffle(mHints);
        StartRoutine(UpdateLoadText());
    }

    private IEnumerator UpdateLoadText()
    {
        foreach (var hint in mHints)
        {
            if (mDownloadMessage != null)
                mDownloadMessage.pText = hint.GetLocalizedString();
            yield return Wait.Seconds(mHintDelay);
        }
    }

    private void ForgetError()
    {
        // The field isn't cleared: ShowErrorDB and WatchDialog rely on a destroyed dialog
        // comparing equal to null.
        if (mDialog != null)
            mDialog.Destroy();
        mShowsOffline = false;
        mError = ErrorType.NONE;
    }

    private void Fail()
    {
        mError = ErrorType.BUNDLE_CACHED_FAILED;
        PlanRetry();
        ShowErrorDB();
    }

    private void ShowErrorDB()
    {
        // While the screen is hidden no dialog opens, but mError stays set, and Show calls this
        // method again when the screen reappears.
        if (!pVisible || mDialog != null)
            return;
        mDialog = GameUtilities.CreateUIGenericDB("PfUIGenericDB", "PfUIGenericDB");
        if (mDialog == null)
            return;
        mDialog.Owner.Keep();
        mDialog.SetExclusive(_MaskColor);
        mDialog.SetMessage(Owner, "", "", nameof(OnRetry), "");
        mDialog.SetButtonVisibility(false, false, true, false);
        mShowsOffline = !Utilities.IsConnectedToWWW();
        mDialog.SetText((mShowsOffline ? _OfflineFailedText : _OnlineFailedText).GetLocalizedString(), false);
    }

    /// <summary>Returns true while the dialog is open and there is no connection, so that the download has to wait.</summary>
    private bool WatchDialog(bool isOnline)
    {
        if (mDialog == null)
            return false;
        // The text changes once, from the online to the offline message; mShowsOffline keeps it
        // from being set again at each frame.
        if (!isOnline && !mShowsOffline)
        {
            mShowsOffline = true;
            mDialog.SetText(_OfflineFailedText.GetLocalizedString(), false);
        }
        return !isOnline;
    }
}
