namespace ZVQMiniGames.TraceMode;

using System.Collections;
using ZVQMiniGames.TraceMode.Name;

/// <summary>Letters that no question brings: their pictures and strokes lie at the content location.</summary>
public partial class UILetterTrace
{
    /// <summary>Lays a letter out. Meanwhile the child waits; the handler hears whether it has come.</summary>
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
