namespace ZVQMiniGames.TraceMode.Savandra;

using System.Collections;
using DEZidaz.Tween;
using LetterSheet = ZVQMiniGames.TraceMode.Name.LetterSheet;

/// <summary>Traces what a question shows. Its strokes are attributes: "Line 1", "Line 2" … with points in pixels of its picture.</summary>
public class UiTraceMode : UILetterTrace
{
    private const string IntermediateAnalyticsKey = "LEVEL2";
    private const string AdvanceAnalyticsKey = "LEVEL3";

    public GameManager _GameManager;

    /// <summary>The levels of every question.</summary>
    public TraceMode m_startTraceMode = TraceMode.Intermediate, m_endTraceMode = TraceMode.Intermediate;

    /// <summary>Seconds before the rhyme of a letter is heard.</summary>
    public float m_DelayFadeLetter = .5f;

    private SoundClip? mPoem;
    private bool mShowUpperCaseLetters;

    /// <summary>Wrong traces of this question by level.</summary>
    public Dictionary<string, int> pTracingAnalyticsData { get; } = [];

    public void Init(Question question)
    {
        var picture = question.Parts?.Find(part => part.AssetType == nameof(AssetType.Image))?.pTexture;
        if (picture == null) ZVDebug.Log("Image Asset not found");
        if (picture == null || !LayOut(picture, Enumerable.Range(1, question.Attributes?.Count ?? 0).Select(number => question.GetAttribute($"Line {number}")).TakeWhile(line => line != null)!))
        {
            // Nothing to trace: the next one comes.
            TellComplete();
            return;
        }
        mPoem = question.Parts!.Find(part => part.AssetSubType is "Poem" or "Song")?.pVO;
        mTraceHistory._TraceData.Add(mTraceData = new TraceData());
        SetCurrentTraceMode(m_startTraceMode, true);
        pState = WidgetState.INTERACTIVE;
    }

    /// <summary>Of the letters that <see cref="ShowLetter"/> brings.</summary>
    public void SetCase(bool isUpper) => mShowUpperCaseLetters = isUpper;

    /// <summary>Brings a letter in place of what the question shows.</summary>
    public void ShowLetter(char letter) => StartRoutine(Bring(new LetterSheet(mShowUpperCaseLetters ? char.ToUpperInvariant(letter) : char.ToLowerInvariant(letter))));

    /// <summary>Leaves the question as it is, for the next one.</summary>
    public void ShowNextLetter()
    {
        if (pState != WidgetState.INTERACTIVE) return;
        ClearParticles();
        TellComplete();
    }

    public override bool UnlockNextTraceMode() => mCurrentTracemode != m_endTraceMode && base.UnlockNextTraceMode();

    public override void OnWrongTrace()
    {
        base.OnWrongTrace();
        var key = mCurrentTracemode == TraceMode.Advanced ? AdvanceAnalyticsKey : IntermediateAnalyticsKey;
        pTracingAnalyticsData[key] = pTracingAnalyticsData.GetValueOrDefault(key) + 1;
    }

    /// <summary>The stickers leave, a letter's rhyme is heard, and the next one comes.</summary>
    public override void StartTraceModeTransition()
    {
        mTraceData._Count++;
        mTraceData._Last3ModesPlayed.Add(mCurrentTracemode);
        mTraceData._NumTraceModesCompleted = Math.Max(mTraceData._NumTraceModesCompleted, (int)mCurrentTracemode);
        pState = WidgetState.NOT_INTERACTIVE;
        _StartMarker.pVisible = false;
        StartRoutine(Celebrate());
    }

    private IEnumerator Bring(LetterSheet letter)
    {
        letter.Load();
        while (!letter.IsReady) yield return null;
        if (pState == WidgetState.INTERACTIVE && letter.Picture != null && LayOut(letter.Picture, letter.Strokes)) SetCurrentTraceMode(m_startTraceMode, true);
    }

    private IEnumerator Celebrate()
    {
        var time = 0f;
        foreach (var painter in mTraceLineSteps) time = painter.AnimateAllStickers(time);
        yield return Wait.Seconds(m_DelayFadeLetter);
        if (mPoem != null) yield return Speech.Say(mPoem);
        else yield return Wait.Seconds(Math.Max(time - m_DelayFadeLetter, 0) + _TraceModeTransition._RewardAnimDuration);
        Tween.AlphaTo(_UIShape.Owner, 1, 0, new TweenParam(_TraceModeTransition._LetterFadeDuration / 2));
        yield return Wait.Seconds(_TraceModeTransition._LetterFadeDuration / 2);
        _GameManager.SetAnswer();
        if (UnlockNextTraceMode())
        {
            _UIShape.pAlpha = 1;
            pState = WidgetState.INTERACTIVE;
            yield break;
        }
        ClearParticles();
        TellComplete();
    }
}
