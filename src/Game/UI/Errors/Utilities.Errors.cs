namespace DEZidaz;

using System.Text.RegularExpressions;

/// <summary>Retries and error messages for failed transfers, as configured in the game data.</summary>
public static partial class Utilities
{
    public const string ValidationFailed = "Data Validation Failed";

    /// <summary>False after a host name couldn't be resolved, until the next transfer succeeds.</summary>
    public static bool _ConnectedToInternet = true;

    /// <summary>Returns true if the transfer should be retried, in which case the retry count has already been increased.</summary>
    public static bool OnServerError(string inErrorText, string? inURL, ref int inRetryCount, bool showErrorDB)
    {
        if (inErrorText.StartsWith("Could not resolve host", StringComparison.Ordinal))
            _ConnectedToInternet = false;
        var table = GameDataConfig.pInstance?.ServerErrorMessages;
        if (table?.Errors == null || Covers(table.ExcludeUrl, pattern => Finds(pattern, inURL ?? "")))
            return false;
        var group = table.Errors.Find(candidate =>
            Covers(candidate.ErrorTexts, text => inErrorText.Contains(text, StringComparison.OrdinalIgnoreCase))
        );
        if (group == null)
            return false;
        if (inRetryCount < group.MaxRetries)
        {
            Log.Error($"RETRY Count {group.MaxRetries}");
            inRetryCount++;
            return true;
        }
        if (showErrorDB)
            ShowServerError(group, null, false);
        return false;
    }

    public static void ShowServerError(
        ServerErrorMessageGroupInfo? group,
        OnUIErrorActionEventHandler? errorActionHandler,
        bool destroyOnClick
    )
    {
        if (group != null)
            ShowServerError(group.ErrorMessageText, errorActionHandler, destroyOnClick);
    }

    /// <summary>Shows a critical error, unless an error of the same or a higher priority is already shown.</summary>
    public static void ShowServerError(
        LocaleString? errorText,
        OnUIErrorActionEventHandler? errorActionHandler,
        bool destroyOnClick
    )
    {
        var dialog = UIErrorHandler.ShowErrorUI(ErrorMessageType.CRITICAL_ERROR, -1);
        if (dialog == null)
            return;
        dialog._DestroyOnClick = destroyOnClick;
        if (errorText == null)
            Log.Error("Error text is null");
        else
            dialog.SetText(errorText.GetLocalizedString());
        if (errorActionHandler != null)
            dialog.pOnUIErrorActionEventHandler = errorActionHandler;
    }

    public static void ShowServerError(string errorText, OnUIErrorActionEventHandler? errorActionHandler)
    {
        var groups = GameDataConfig.pInstance?.ServerErrorMessages?.Errors;
        ShowServerError(
            groups?.Find(group =>
                Covers(group.ErrorTexts, text => errorText.Contains(text, StringComparison.OrdinalIgnoreCase))
            ),
            errorActionHandler,
            false
        );
    }

    public static void ShowGenericValidationError() => ShowServerError(ValidationFailed, null);

    public static bool IsConnectedToWWW() => Device.Facts.HasNetwork && _ConnectedToInternet;

    // Only the first matching entry counts. An empty entry matches everything, but the result is then false.
    private static bool Covers(List<string>? entries, Predicate<string> test) =>
        !string.IsNullOrEmpty(entries?.Find(test));

    private static bool Finds(string pattern, string url)
    {
        try
        {
            return Regex.IsMatch(url, pattern, RegexOptions.IgnoreCase, TimeSpan.FromMilliseconds(50));
        }
        catch (Exception e) when (e is ArgumentException or RegexMatchTimeoutException)
        {
            Log.Error($"The pattern {pattern} for ignored addresses can't be used.");
            return false;
        }
    }
}
