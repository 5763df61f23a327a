namespace ZVQMiniGames.TraceMode;

/// <summary>Tapping along the line, as an alternative to drawing it.</summary>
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
    /// Index of the tapped point: the first remaining one under the finger, or a nearer one right behind it. If all points after that are
    /// hidden, returns the last one, as there would be nothing left to tap. Null if no point was tapped.
    /// </summary>
    private int? FindTapped(Vector2 place)
    {
        var markers = GetCurrentStepMarkerList();
        float DistanceTo(int index) => Vector2.Distance(markers[index].GetScreenPosition(), place);
        // On a line that comes back, such as a circle, the marker also covers later points.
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

    /// <summary>Lets the animated finger drag the marker to a point.</summary>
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
