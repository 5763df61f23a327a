namespace DEZidaz;

/// <summary>The one error dialog of the game.</summary>
public class UIErrorHandler : Component
{
    public enum ErrorMessageType
    {
        NONE,
        VALIDATE_TOKEN_FAILED,
        PREFETCH_ERROR,
        CONNECTION_UNAVAILABLE,
        CRITICAL_ERROR,
    }

    public bool _DestroyOnClick;

    public OnUIErrorActionEventHandler? pOnUIErrorActionEventHandler { get; set; }

    /// <summary>Null when another error of the same kind or of a higher priority is shown.</summary>
    public static UIErrorHandler? ShowErrorUI(ErrorMessageType inType, int inPriority = -1)
    {
        Log.Error($"Error dialog: {inType}");
        return null;
    }

    public void SetText(string inText) => Log.Error(inText);
}
