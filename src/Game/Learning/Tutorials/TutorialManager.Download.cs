namespace DEZidaz;

/// <summary>Loading of the board from an asset bundle, and deprecated members that are kept for old callers.</summary>
public partial class TutorialManager
{
    [Obsolete("Reads the step's index.")]
    public int pCurPage
    {
        get
        {
            WarnOfOldName();
            return mCurrentTutIndex;
        }
    }

    /// <summary>Callback for the asset bundle with the board. Starts the tutorial if it has been waiting for that.</summary>
    public void OnTutorialDBReady(string inURL, ResourceLoadEvent inEvent, float inProgress, object? inObject)
    {
        if (inEvent == ResourceLoadEvent.ERROR)
            mTutorialDBObj = null;
        if (
            inEvent != ResourceLoadEvent.COMPLETE
            || ResourceManager.LoadAssetFromBundle(_TutorialDBRes, typeof(Template)) is not Template board
        )
            return;
        mTutorialDBObj = board;
        CanPlayTutorial();
    }

    [Obsolete("Exit does the same.")]
    public virtual void Close()
    {
        WarnOfOldName();
        Exit();
    }

    [Obsolete("The board comes with each step.")]
    public void BackToTutorialBoard() => ZVDebug.LogWarning("This Function is Deprecated!");

    /// <summary>Does nothing: step handlers do the blinking themselves.</summary>
    public void OnBlinkEvent(bool isVisible) { }

    private static void WarnOfOldName() => ZVDebug.LogWarning("This function is deprecated");
}
