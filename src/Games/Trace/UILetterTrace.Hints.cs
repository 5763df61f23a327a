namespace ZVQMiniGames.TraceMode;

using DEZidaz.Tween;

/// <summary>Hints that appear by themselves, after inactivity or wrong traces.</summary>
public partial class UILetterTrace
{
    public HintTriggers _HintTriggers = new();

    /// <summary>Template of an arrow that flies along the stroke.</summary>
    public Template _HintArrow;

    private readonly List<SceneObject> mHintArrows = [];
    private TraceHint mShownHints;
    private float mIdleTime;
    private float mNextArrow;

    public void ShowHint(TraceHint hints)
    {
        // Only the advanced mode hides the letter.
        if (mCurrentTracemode != TraceMode.Advanced)
            hints &= ~TraceHint.ShowLetter;
        hints &= ~mShownHints;
        if (hints == TraceHint.None)
            return;
        mShownHints |= hints;
        if (hints.HasFlag(TraceHint.ShowLetter))
            FadeShape(_TraceStartColor.A, .5f);
        var points = GetCurrentStepMarkerList();
        if (hints.HasFlag(TraceHint.ShowMarker))
            for (var i = mNextMarkerIndex; i < points.Count; i++)
                if (!IsCrowded(points, i))
                    points[i].Show(0, null);
        if (hints.HasFlag(TraceHint.ShowArrows))
            mNextArrow = 0;
        if (hints.HasFlag(TraceHint.PulseStartMarker))
            // Shrinks instead of growing: at the top of a letter, there is no room above the pet.
            Tween.ScaleTo(
                _StartMarker.Owner,
                Vector3.One,
                new Vector3(.85f),
                new TweenParam(.4f, -1, true, EaseType.EaseInOutSine)
            );
    }

    public void RemoveHint(TraceHint hints)
    {
        hints &= mShownHints;
        mShownHints &= ~hints;
        if (hints.HasFlag(TraceHint.PulseStartMarker))
        {
            Tween.Stop(_StartMarker.Owner);
            _StartMarker.pLocalScale = Vector3.One;
        }
        if (hints.HasFlag(TraceHint.ShowLetter))
            FadeShape(0, .5f);
        if (hints.HasFlag(TraceHint.ShowMarker) && mCurrentTracemode == TraceMode.Advanced)
            foreach (var marker in GetCurrentStepMarkerList())
                marker.Hide();
        if (!hints.HasFlag(TraceHint.ShowArrows))
            return;
        foreach (var arrow in mHintArrows)
            if (arrow != null)
                Destroy(arrow);
        mHintArrows.Clear();
    }

    /// <summary>
    /// The rest of the stroke, up to where it runs back over itself, as in m: arrows in both directions would be confusing.
    /// </summary>
    private List<UiTraceLetterMarker> GetWayToTurn()
    {
        var points = GetCurrentStepMarkerList()[(mNextMarkerIndex - 1)..];
        var turn = Enumerable
            .Range(0, points.Count - 1)
            .FirstOrDefault(index => IsCrowded(points, index) && IsCrowded(points, index + 1), points.Count);
        return points[..turn];
    }

    private void UpdateHints()
    {
        if (!mLetterData.ContainsKey(mCurrentStep) || !_StartMarker.pVisible)
            return;
        var due = TraceHint.None;
        var over = TraceHint.None;
        foreach (var hint in _HintTriggers._InactiveTimeHints)
            Sort(hint._HintType, mIdleTime >= hint._TriggerDuration, hint._CancelOnInput);
        foreach (var hint in _HintTriggers._WrongTraceHints)
            Sort(hint._HintType, mNumWrongTraces >= hint._NumWrongTraces, hint._CancelOnCorrectTrace);
        ShowHint(due);
        // A hint that one rule cancels may still be due by another.
        RemoveHint(over & ~due);
        if (!mShownHints.HasFlag(TraceHint.ShowArrows))
            return;
        mNextArrow -= Clock.Delta;
        if (mNextArrow > 0)
            return;
        var arrow = _HintArrow.Copy(_DrawParticlesParent);
        var script = arrow.Get<HintArrowScript>()!;
        script.GenerateAnimPath(GetWayToTurn());
        mHintArrows.Add(arrow);
        mNextArrow = script._SpawnDelay;

        void Sort(TraceHint hint, bool isDue, bool ends)
        {
            if (isDue)
                due |= hint;
            else if (ends)
                over |= hint;
        }
    }
}
