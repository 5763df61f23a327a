namespace ZVQMiniGames.TraceMode.Name;

using System.Collections;
using DEZidaz.Tween;

/// <summary>
/// Screen for tracing a word letter by letter. The whole word stands beside the sheet, and each letter lights up when it has been written.
/// </summary>
public class UINameTrace : UILetterTrace
{
    /// <summary>The word, with one widget for each letter.</summary>
    public UIMenu _Word;

    /// <summary>Board with the word. It stands above the sheet, and takes its place when the word is complete.</summary>
    public SceneObject _WordBoard;
    public SceneObject _Sheet;

    /// <summary>Picture of what the word means, shown below the complete word.</summary>
    public UIWidget _Meaning;

    /// <summary>Wrong traces after which a letter isn't repeated, even if only the animated finger has traced it.</summary>
    public int m_MaxTriesForOneLetter = 6;

    /// <summary>If true, the animated finger starts by itself, without a press on the start marker.</summary>
    public bool m_IsAutoTraceEnable;
    public Color _WaitingColor = new(1, 1, 1, .45f);
    public Color _WrittenColor = Color.White;

    /// <summary>Seconds to wait for the letters to load. After that, the game goes on without those that are missing.</summary>
    private const float LoadTimeout = 10;

    private const float BoardMove = .5f;
    private const float BoardScale = 1.25f;

    /// <summary>
    /// Height of the complete word above the middle, where it doesn't hide the friend that dances below, and its greatest width, which leaves
    /// the buttons free.
    /// </summary>
    private const float BoardHeight = 140;
    private const float WidestBoard = 1000;
    private const float WidestLetter = 130;
    private const float BoardRim = 40;

    private readonly Dictionary<char, LetterSheet> mSheets = [];
    private readonly List<LetterSheet> mLetters = [];
    private int mCurrentLetterIndexToBeTraced;
    private string[] mSounds = [];
    private int mTries;
    private Vector3 mBoardPlace;
    private Vector3 mBoardSize;

    /// <summary>Widgets of the letters beside the sheet.</summary>
    public List<UIWidget> pLetters => _Word.pChildWidgets;

    protected override void OnCreate()
    {
        base.OnCreate();
        mBoardPlace = _WordBoard.Transform.LocalPosition;
        mBoardSize = _WordBoard.Transform.LocalScale;
    }

    /// <summary>Loads the letters of a text in advance.</summary>
    public void Prepare(string text)
    {
        foreach (var letter in text)
            if (!mSheets.ContainsKey(letter))
                (mSheets[letter] = new LetterSheet(letter)).Load();
    }

    /// <param name="sounds">Voice clips for the letters, if they aren't to be called by their names.</param>
    public void SetTraceText(string text, string[]? sounds = null)
    {
        mSounds = sounds ?? [];
        Prepare(text);
        PickBackground();
        ShowSheet();
        mLetters.Clear();
        _Word.ClearChildren();
        var width = Math.Min(WidestLetter, _Word.pSize.X / text.Length);
        _WordBoard.Rect!.SizeDelta = _WordBoard.Rect.SizeDelta with { X = width * text.Length + BoardRim };
        foreach (var letter in text)
        {
            mLetters.Add(mSheets[letter]);
            var widget = _Word.AddWidget($"{letter}");
            widget.pText = $"{letter}";
            widget.pTextColor = _WaitingColor;
            widget.pSize = widget.pSize with { X = width };
        }
        mCurrentLetterIndexToBeTraced = -1;
        StartRoutine(Begin([.. mLetters]));
    }

    /// <summary>Removes the sheet and moves the word to the middle.</summary>
    public Wait ShowWholeWord(Sprite? meaning = null)
    {
        _Meaning.pVisible = meaning != null;
        if (meaning != null)
        {
            _Meaning.pSprite = meaning;
            _Meaning.pLocalScale = Vector3.Zero;
            Tween.ScaleTo(
                _Meaning.Owner,
                Vector3.Zero,
                Vector3.One,
                new TweenParam(BoardMove, BoardMove, EaseType.EaseOutBack)
            );
        }
        _Sheet.Active = false;
        Tween.MoveLocalTo(
            _WordBoard,
            mBoardPlace,
            new Vector3(0, BoardHeight, 0),
            new TweenParam(BoardMove, EaseType.EaseOutBack)
        );
        var scale = Math.Min(BoardScale, WidestBoard / _WordBoard.Rect!.SizeDelta.X);
        Tween.ScaleTo(_WordBoard, mBoardSize, new Vector3(scale), new TweenParam(BoardMove, EaseType.EaseOutBack));
        return Wait.Seconds(BoardMove + .1f);
    }

    /// <summary>
    /// In a child's very first game, the animated finger then traces the stroke and, after many mistakes, all others of this letter.
    /// </summary>
    public override void OnWrongTrace()
    {
        mTries++;
        base.OnWrongTrace();
        if (!mIsAutoTraceComplete || mCurrentTracemode != TraceMode.Beginner)
            return;
        if (m_IsAutoTraceEnable)
        {
            RemoveHint(TraceHint.All);
            ShowHowToTrace(GetCurrentStepMarkerList().Count);
            mNumWrongTraces = 0;
        }
        if (mTries >= m_MaxTriesForOneLetter)
            mIsAutoTraceComplete = false;
    }

    public override void ShowNextStep()
    {
        base.ShowNextStep();
        if (
            mTries >= m_MaxTriesForOneLetter
            && mCurrentTracemode == TraceMode.Beginner
            && GetCurrentStepMarkerList() is { Count: > 0 } points
        )
            ShowHowToTrace(points.Count);
    }

    public override void StartTraceModeTransition()
    {
        pState = WidgetState.NOT_INTERACTIVE;
        _StartMarker.pVisible = false;
        if (_Friend != null)
            _Friend.Dance();
        StartRoutine(FinishLetter());
    }

    /// <summary>Lights up a letter and makes it hop.</summary>
    public void Highlight(int index)
    {
        pLetters[index].pTextColor = _WrittenColor;
        Tween.ScaleTo(
            pLetters[index].Owner,
            Vector3.One,
            new Vector3(1.35f),
            new TweenParam(.2f, 2, true, EaseType.EaseOutSine)
        );
    }

    private IEnumerator Begin(LetterSheet[] letters)
    {
        var latest = Clock.Game + LoadTimeout;
        while (!Array.TrueForAll(letters, letter => letter.IsReady) && Clock.Game < latest)
            yield return null;
        if (letters.SequenceEqual(mLetters))
            ShowNextLetter();
    }

    private IEnumerator FinishLetter()
    {
        var time = 0f;
        foreach (var painter in mTraceLineSteps)
            time = painter.AnimateAllStickers(time);
        Highlight(mCurrentLetterIndexToBeTraced);
        yield return Speech.Say(
            Library.Load<SoundClip>(
                mSounds.ElementAtOrDefault(mCurrentLetterIndexToBeTraced)
                    ?? "letter-" + char.ToLowerInvariant(mLetters[mCurrentLetterIndexToBeTraced].Letter)
            )
        );
        yield return Wait.Seconds(.3f);
        ClearParticles();
        // Only the animated finger has traced the letter so far, so repeat it.
        if (mCurrentTracemode == TraceMode.Beginner && mTries < m_MaxTriesForOneLetter)
            mCurrentLetterIndexToBeTraced--;
        else
            mTries = 0;
        ShowNextLetter();
    }

    private void ShowSheet()
    {
        _Sheet.Active = true;
        _Meaning.pVisible = false;
        Tween.Stop(_WordBoard);
        _WordBoard.Transform.LocalPosition = mBoardPlace;
        _WordBoard.Transform.LocalScale = mBoardSize;
    }

    private void ShowNextLetter()
    {
        // A letter that couldn't be loaded counts as written.
        while (++mCurrentLetterIndexToBeTraced < mLetters.Count)
        {
            var letter = mLetters[mCurrentLetterIndexToBeTraced];
            if (letter.Picture != null && LayOut(letter.Picture, letter.Strokes))
            {
                BeginTrace(TraceMode.Intermediate);
                return;
            }
            Highlight(mCurrentLetterIndexToBeTraced);
        }
        _UIShape.pVisible = false;
        TellComplete();
    }
}
