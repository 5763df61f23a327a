namespace DEZidaz;

using System.Collections;

/// <summary>Localizes the label on the same object, unless other code has changed its text before the translations are loaded.</summary>
public class TextLocalize : ZVBehaviour
{
    /// <summary>ID in the string table; 0 leaves the label as it is.</summary>
    public int _TextID;

    private Text? mText;

    protected override void OnCreate() => mText = Get<Text>();

    protected override void Start()
    {
        if (_TextID > 0 && mText != null)
            StartRoutine(Translate(mText));
    }

    private IEnumerator Translate(Text text)
    {
        var original = text.Content;
        yield return Wait.Until(() => LocaleData.pIsReady);
        if (text.Content == original)
            text.Content = StringTable.GetStringData(_TextID, original);
    }
}
