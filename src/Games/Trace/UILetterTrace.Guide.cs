namespace ZVQMiniGames.TraceMode;

using System.Collections;

/// <summary>Tutorial on the first visit: a finger traces all strokes while a voice explains. A button skips it.</summary>
public partial class UILetterTrace
{
    /// <summary>Tutorial step in which the finger traces, and the message that ends it.</summary>
    private const string GuideStep = "Watch";
    private const string GuideMessage = "Traced";

    /// <summary>Seconds that the finger rests on a dot.</summary>
    private const float DotTime = .8f;

    private TraceMode mFirstMode;
    private bool mIsGuiding;

    /// <summary>Called when the strokes are laid out. The child can start now or, if there is a tutorial, after that.</summary>
    protected virtual void BeginTrace(TraceMode mode)
    {
        mFirstMode = mode;
        if (_TutorialManager != null)
            return;
        SetCurrentTraceMode(mode, true);
        pState = WidgetState.INTERACTIVE;
    }

    /// <summary>Demonstrates the next stroke, or ends the step after the last one.</summary>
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
        // Wait until the letter is loaded.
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

    /// <summary>Coroutine: completes a dot after the demonstration, since it has no second point that the finger could reach.</summary>
    private IEnumerator LeaveDot()
    {
        yield return Wait.While(() => _AnimatedFingerUI.pVisible);
        if (mIsGuiding)
            OnMarkerReached();
    }

    /// <summary>Called when the tutorial has ended or was skipped.</summary>
    private void OnTutorialFinish()
    {
        _TutorialManager = null;
        mIsGuiding = false;
        if (mFirstMode != TraceMode.None)
            BeginTrace(mFirstMode);
    }
}
