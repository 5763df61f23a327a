namespace DEZidaz;

using System.Collections;

/// <summary>Gives the label beside it the translated text of an id, unless somebody has written something else by then.</summary>
public class TextLocalize : ZVBehaviour
{
    /// <summary>0 leaves the label alone.</summary>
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
