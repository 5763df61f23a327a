namespace DEZidaz;

using System.Globalization;

/// <summary>Utilities shared by many screens: dialogs by the name of their template, and formatting of times and ranks.</summary>
public static partial class GameUtilities
{
    private const string Dialog = "PfUIGenericDB";

    /// <summary>Shows a message with an OK button. Returns null if the template is missing.</summary>
    public static UIGenericDB? Tell(
        string text,
        string title = "",
        string template = Dialog,
        SoundClip? voice = null
    ) => Speak(DisplayGenericDB(template, text, title, null, "OK", "", "", "", true), voice);

    /// <summary>Shows a message and calls back on OK, unless the owner has been destroyed by then.</summary>
    public static UIGenericDB? Tell(
        Component owner,
        string text,
        Action then,
        string title = "",
        string template = Dialog,
        SoundClip? voice = null
    )
    {
        var dialog = Tell(text, title, template, voice);
        if (dialog != null)
            dialog.OnMessageReceived += _ =>
            {
                if (owner != null)
                    then();
            };
        return dialog;
    }

    /// <summary>Asks a yes/no question. No callback if the owner has been destroyed by then. Null if the template is missing.</summary>
    public static UIGenericDB? Ask(
        Component owner,
        string text,
        Action onYes,
        Action? onNo = null,
        string title = "",
        string template = Dialog,
        SoundClip? voice = null
    )
    {
        var dialog = Speak(DisplayGenericDB(template, text, title, null, "", "Yes", "No", "", true), voice);
        if (dialog != null)
            dialog.OnMessageReceived += answer =>
            {
                if (owner != null)
                    (answer == "Yes" ? onYes : onNo)?.Invoke();
            };
        return dialog;
    }

    /// <summary>Opens a dialog with those buttons whose message names aren't empty. Returns null if the template is missing.</summary>
    public static UIGenericDB? DisplayGenericDB(
        string templateName,
        string text,
        string? title,
        SceneObject? messageObject,
        string okMessage,
        string yesMessage,
        string noMessage,
        string closeMessage,
        bool destroyOnClick
    )
    {
        var dialog = CreateUIGenericDB(templateName, templateName);
        if (dialog == null)
            return null;
        dialog.SetButtonVisibility(
            yesMessage.Length > 0,
            noMessage.Length > 0,
            okMessage.Length > 0,
            closeMessage.Length > 0
        );
        dialog.SetText(text, false);
        if (title != null)
            dialog.SetTitle(title);
        dialog.SetMessage(messageObject, yesMessage, noMessage, okMessage, closeMessage);
        dialog.SetDestroyOnClick(destroyOnClick);
        return dialog;
    }

    public static UIGenericDB? CreateUIGenericDB(string assetName, string dbName)
    {
        if (assetName.Length == 0 || dbName.Length == 0)
            return null;
        var template = ResourceManager.LoadAssetFromResources<Template>(assetName);
        if (template == null)
            return null;
        var copy = template.Copy();
        copy.Name = dbName;
        return copy.Get<UIGenericDB>();
    }

    /// <summary>Formats a time in seconds as minutes, seconds and hundredths: "01:15:50".</summary>
    public static string FormatTime(float time) =>
        $"{(int)(time / 60):00}:{(int)(time % 60):00}:{(int)((time - (int)time) * 100):00}";

    public static string FormatTimeHHMM(int seconds, string delimiter) =>
        $"{seconds / 3600:00}{delimiter}{seconds / 60 % 60:00}";

    public static string FormatTimeMMSS(int seconds, string delimiter) =>
        $"{seconds / 60:00}{delimiter}{seconds % 60:00}";

    public static string FormatPosition(int position) =>
        position
        + (
            position is >= 11 and <= 20
                ? "th"
                : (position % 10) switch
                {
                    1 => "st",
                    2 => "nd",
                    3 => "rd",
                    _ => "th",
                }
        );

    public static void SortByName(Component[] array) =>
        Array.Sort(array, (a, b) => string.Compare(a.Name, b.Name, CultureInfo.CurrentCulture, CompareOptions.None));

    /// <summary>Hook for a message about registration. Does nothing, since this edition has none.</summary>
    public static void ShowRegisterMsg(string message, SceneObject? messageObject) { }

    /// <summary>Counts the calls for a key: true on every <paramref name="requiredCount"/>th call, or always if that is 0.</summary>
    public static bool HasPromptFrequencyReached(string key, int requiredCount)
    {
        if (requiredCount == 0)
            return true;
        var isKnown = StoredSettings.Has(key);
        var count = isKnown ? StoredSettings.GetInt(key) + 1 : 1;
        var isDue = isKnown && count >= requiredCount;
        StoredSettings.Set(key, isDue ? 0 : count);
        ZVDebug.Log($"Frequency count for {key} is : {count}, required count : {requiredCount}");
        return isDue;
    }

    /// <summary>Returns to the village, which is the main menu.</summary>
    public static void LoadMainMenu() =>
        ResourceManager.LoadLevel(GameConfig.GetKeyData("MainMenuScene") ?? "MainMenuZVQ");

    // Sets the voice-over, if there is one; otherwise the template's own is kept.
    private static UIGenericDB? Speak(UIGenericDB? dialog, SoundClip? voice)
    {
        if (dialog != null && voice != null)
            dialog.SetClip(voice);
        return dialog;
    }
}
