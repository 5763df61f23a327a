namespace ZVQMiniGames.TraceMode;

using System.Collections;
using ZVQMiniGames.TraceMode.Name;

/// <summary>Loads letters that no question brings; their pictures and strokes are files of the content.</summary>
public partial class UILetterTrace
{
    /// <summary>Loads and lays out a letter, and blocks input until then. The callback receives false if there is none.</summary>
    public void LoadLetter(char letter, Action<bool> onLetterLoaded) =>
        StartRoutine(FetchLetter(new LetterSheet(letter), onLetterLoaded));

    private IEnumerator FetchLetter(LetterSheet letter, Action<bool> onLetterLoaded)
    {
        UICursorManager.ShowExclusiveLoadingGear(true);
        pState = WidgetState.NOT_INTERACTIVE;
        letter.Load();
        while (!letter.IsReady)
            yield return null;
        UICursorManager.ShowExclusiveLoadingGear(false);
        pState = WidgetState.INTERACTIVE;
        onLetterLoaded(letter.Picture != null && LayOut(letter.Picture, letter.Strokes));
    }
}
