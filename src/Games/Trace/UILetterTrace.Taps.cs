namespace ZVQMiniGames.TraceMode;

/// <summary>Taps along the line do the same as drawing it.</summary>
public partial class UILetterTrace
{
    private readonly TapOrDrag mTap = new();
    private bool mIsMarkerTapped;

    private void OnFingerDown(int finger, Vector2 place)
    {
        mTap.Press(Owner, place);
        mIsMarkerTapped = _StartMarker.pIsAttachedToPointer;
    }

    private void OnFingerUp(int finger, Vector2 place)
    {
        if (
            mTap.Lift(Owner, place)
            && pState == WidgetState.INTERACTIVE
            && CanTrace
            && FindTapped(place with { Y = Screen.Height - place.Y }) is { } goal
        )
            LeadTo(goal);
    }

    /// <summary>
    /// The first point from here on that the finger covers, or a nearer one right behind it. What is left after that comes along if nobody sees it:
    /// there would be nothing to tap any more.
    /// </summary>
    private int? FindTapped(Vector2 place)
    {
        var markers = GetCurrentStepMarkerList();
        float DistanceTo(int index) => Vector2.Distance(markers[index].GetScreenPosition(), place);
        // A line that comes back, such as a circle, has later points below the marker, too.
        var end = mIsMarkerTapped ? mNextMarkerIndex + 1 : markers.Count;
        for (var i = mNextMarkerIndex; i < end; i++)
        {
            if (DistanceTo(i) > _MaxDistFormNextMarkerPoint)
                continue;
            while (i + 1 < markers.Count && DistanceTo(i + 1) < DistanceTo(i))
                i++;
            return Enumerable.Range(i + 1, markers.Count - i - 1).All(rest => IsCrowded(markers, rest))
                ? markers.Count - 1
                : i;
        }
        return null;
    }

    /// <summary>A finger takes the marker along.</summary>
    private void LeadTo(int goal)
    {
        if (mTraceLineSteps.ElementAtOrDefault(mCurrentStep - 1) is { } painter)
            painter._ForceTrack = true;
        _AnimatedFingerUI.ShowHowToTrace(
            [
                _StartMarker.Transform.LocalPosition,
                .. GetCurrentStepMarkerList().Take(goal + 1).Skip(mNextMarkerIndex).Select(PlaceOf),
            ],
            _FingerMoveTime
        );
    }
}
