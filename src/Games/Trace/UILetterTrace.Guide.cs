namespace ZVQMiniGames.TraceMode;

using System.Collections;

/// <summary>The first visit: while somebody explains, a finger traces all strokes, and a button leads past it.</summary>
public partial class UILetterTrace
{
    /// <summary>The step in which the finger traces. It waits for the message.</summary>
    private const string GuideStep = "Watch";
    private const string GuideMessage = "Traced";

    /// <summary>Seconds that the finger rests on a dot.</summary>
    private const float DotTime = .8f;

    private TraceMode mFirstMode;
    private bool mIsGuiding;

    /// <summary>What is traced lies ready: the child begins, after the guide if there is one.</summary>
    protected virtual void BeginTrace(TraceMode mode)
    {
        mFirstMode = mode;
        if (_TutorialManager != null)
            return;
        SetCurrentTraceMode(mode, true);
        pState = WidgetState.INTERACTIVE;
    }

    /// <summary>The next stroke, or what the guide says last.</summary>
    private void GuideOn()
    {
        if (mLetterData.ContainsKey(mCurrentStep))
        {
            ShowStep(mCurrentStep);
            ShowStroke();
            return;
        }
        pState = WidgetState.NOT_INTERACTIVE;
        _StartMarker.pVisible = false;
        _TutorialManager!.TutorialManagerAsyncMessage(GuideMessage);
    }

    private void ListenToGuide()
    {
        if (_TutorialManager == null)
            return;
        _TutorialManager._StepStartedEvent += OnTutorialStepStart;
        _TutorialManager._WaitEnd += OnTutorialFinish;
    }

    private void OnTutorialStepStart(int stepIndex, string stepName)
    {
        if (stepName == GuideStep)
            StartRoutine(Demonstrate());
    }

    private IEnumerator Demonstrate()
    {
        // The letter may still be on its way.
        while (mFirstMode == TraceMode.None)
            yield return null;
        if (_TutorialManager == null)
            yield break;
        mIsGuiding = true;
        SetCurrentTraceMode(TraceMode.Beginner, true);
        ShowStroke();
    }

    private void ShowStroke()
    {
        var points = GetCurrentStepMarkerList();
        if (points is not [var dot])
        {
            ShowHowToTrace(points.Count);
            return;
        }
        _AnimatedFingerUI.ShowHowToTrace([PlaceOf(dot)], DotTime);
        StartRoutine(LeaveDot());
    }

    /// <summary>On a dot there is no way, at whose end the next stroke would begin.</summary>
    private IEnumerator LeaveDot()
    {
        yield return Wait.While(() => _AnimatedFingerUI.pVisible);
        if (mIsGuiding)
            OnMarkerReached();
    }

    /// <summary>Seen to its end, or skipped.</summary>
    private void OnTutorialFinish()
    {
        _TutorialManager = null;
        mIsGuiding = false;
        if (mFirstMode != TraceMode.None)
            BeginTrace(mFirstMode);
    }
}
