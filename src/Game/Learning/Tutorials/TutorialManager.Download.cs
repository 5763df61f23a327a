namespace DEZidaz;

/// <summary>A board that is fetched, and names by which others still know what has moved.</summary>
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

    /// <summary>Hears of the archive that holds the board; a tutorial that waits for it begins then.</summary>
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

    /// <summary>Handlers blink by themselves.</summary>
    public void OnBlinkEvent(bool isVisible) { }

    private static void WarnOfOldName() => ZVDebug.LogWarning("This function is deprecated");
}
