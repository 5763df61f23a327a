namespace ZVQMiniGames.TraceMode.Name;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Traces a word letter by letter. The whole word stands beside the sheet; each letter lights up when it is written.</summary>
public class UINameTrace : UILetterTrace
{
    /// <summary>The word, one widget a letter.</summary>
    public UIMenu _Word;
    public Color _WaitingColor = new(1, 1, 1, .45f), _WrittenColor = Color.White;

    /// <summary>Seconds for the letters to come; then the game goes on without those that are missing.</summary>
    private const float Patience = 10;

    private readonly Dictionary<char, LetterSheet> mSheets = [];
    private readonly List<LetterSheet> mLetters = [];
    private int mCurrentLetterIndexToBeTraced;

    /// <summary>The letters of the word, as they stand beside the sheet.</summary>
    public List<UIWidget> pLetters => _Word.pChildWidgets;

    /// <summary>Fetches the letters of a text that comes later.</summary>
    public void Prepare(string text)
    {
        foreach (var letter in text)
            if (!mSheets.ContainsKey(letter)) (mSheets[letter] = new LetterSheet(letter)).Load();
    }

    public void SetTraceText(string text)
    {
        Prepare(text);
        mLetters.Clear();
        _Word.ClearChildren();
        foreach (var letter in text)
        {
            mLetters.Add(mSheets[letter]);
            var widget = _Word.AddWidget($"{letter}");
            widget.pText = $"{letter}";
            widget.pTextColor = _WaitingColor;
        }
        mCurrentLetterIndexToBeTraced = -1;
        StartRoutine(Begin([.. mLetters]));
    }

    public override void StartTraceModeTransition()
    {
        pState = WidgetState.NOT_INTERACTIVE;
        _StartMarker.pVisible = false;
        StartRoutine(FinishLetter());
    }

    /// <summary>Lights a letter up and lets it hop.</summary>
    public void Highlight(int index)
    {
        pLetters[index].pTextColor = _WrittenColor;
        Tween.ScaleTo(pLetters[index].Owner, Vector3.One, new Vector3(1.35f), new TweenParam(.2f, 2, true, EaseType.EaseOutSine));
    }

    private IEnumerator Begin(LetterSheet[] letters)
    {
        var latest = Clock.Game + Patience;
        while (!Array.TrueForAll(letters, letter => letter.IsReady) && Clock.Game < latest) yield return null;
        if (letters.SequenceEqual(mLetters)) ShowNextLetter();
    }

    private IEnumerator FinishLetter()
    {
        var time = 0f;
        foreach (var painter in mTraceLineSteps) time = painter.AnimateAllStickers(time);
        Highlight(mCurrentLetterIndexToBeTraced);
        yield return Speech.Say(Library.Load<SoundClip>("letter-" + char.ToLowerInvariant(mLetters[mCurrentLetterIndexToBeTraced].Letter)));
        yield return Wait.Seconds(.3f);
        ClearParticles();
        ShowNextLetter();
    }

    private void ShowNextLetter()
    {
        // A letter that can't be had is written by itself.
        while (++mCurrentLetterIndexToBeTraced < mLetters.Count)
        {
            var letter = mLetters[mCurrentLetterIndexToBeTraced];
            if (letter.Picture != null && LayOut(letter.Picture, letter.Strokes))
            {
                SetCurrentTraceMode(TraceMode.Intermediate, true);
                pState = WidgetState.INTERACTIVE;
                return;
            }
            Highlight(mCurrentLetterIndexToBeTraced);
        }
        _UIShape.pTexture = null;
        TellComplete();
    }
}
