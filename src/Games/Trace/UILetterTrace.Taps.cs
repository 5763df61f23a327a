namespace ZVQMiniGames.TraceMode;

/// <summary>Tapping along the line, as an alternative to drawing it.</summary>
public partial class UILetterTrace
{
    /// <summary>Area that the pet covers, relative to the point where it stands.</summary>
    private static readonly Rect Friend = new(-70, -45, 140, 155);

    /// <summary>Number of next points that a tap on the marker can mean. It is so large that it reaches beyond the pet.</summary>
    private const int NearMarker = 3;

    /// <summary>Number of points to which one tap leads. Otherwise, a tap on the last one would write the whole letter.</summary>
    private const int Stretch = 4;

    private readonly TapOrDrag mTap = new();
    private bool mIsMarkerTapped;

    private void OnFingerDown(int finger, Vector2 place)
    {
        mTap.Press(Owner, place);
        mIsMarkerTapped =
            _StartMarker.pIsAttachedToPointer
            && Friend.Contains(place with { Y = Screen.Height - place.Y } - _StartMarker.GetScreenPosition());
    }

    private void OnFingerUp(int finger, Vector2 place)
    {
        var isTap = mTap.Lift(Owner, place);
        if (pState != WidgetState.INTERACTIVE || !CanTrace)
            return;
        if (isTap && FindTapped(place with { Y = Screen.Height - place.Y }) is { } goal)
            LeadTo(goal);
        else if (!isTap && LooksComplete(mNextMarkerIndex - 1))
            for (var stroke = mCurrentStep; stroke == mCurrentStep && CanTrace; )
                OnMarkerReached();
    }

    /// <summary>
    /// Returns true if the child sees no more points from here, as in "6" and "p", where the line ends on what is already drawn: the points
    /// there only appear when they are next, under the drawn line or behind the pet.
    /// </summary>
    private bool LooksComplete(int reached)
    {
        var markers = GetCurrentStepMarkerList();
        return Enumerable.Range(reached + 1, markers.Count - reached - 1).All(index => IsCrowded(markers, index));
    }

    /// <summary>
    /// Index of the tapped point: the first remaining one under the finger, or a nearer one right behind it. If all points after that are
    /// hidden, also by the pet, returns the last one, as there would be nothing left to tap. Null if no point was tapped.
    /// </summary>
    private int? FindTapped(Vector2 place)
    {
        var markers = GetCurrentStepMarkerList();
        float DistanceTo(int index) => Vector2.Distance(markers[index].GetScreenPosition(), place);
        // On a line that comes back, such as a circle, the marker also covers later points.
        var end = mIsMarkerTapped ? Math.Min(mNextMarkerIndex + NearMarker, markers.Count) : markers.Count;
        for (var i = mNextMarkerIndex; i < end; i++)
        {
            if (DistanceTo(i) > _MaxDistFormNextMarkerPoint)
                continue;
            while (i + 1 < markers.Count && DistanceTo(i + 1) < DistanceTo(i))
                i++;
            return markers.Skip(i + 1).All(rest => IsHiddenFrom(markers[i], rest)) ? markers.Count - 1 : i;
        }
        return null;

        bool IsHiddenFrom(UiTraceLetterMarker goal, UiTraceLetterMarker rest) =>
            IsCrowded(markers, markers.IndexOf(rest))
            || Friend.Contains(rest.GetScreenPosition() - goal.GetScreenPosition());
    }

    /// <summary>Lets the animated finger drag the marker to a point.</summary>
    private void LeadTo(int goal)
    {
        if (mTraceLineSteps.ElementAtOrDefault(mCurrentStep - 1) is { } painter)
            painter._ForceTrack = true;
        var points = GetCurrentStepMarkerList()[mNextMarkerIndex..(goal + 1)];
        // A single point that is left could be hidden behind the pet.
        if (points.Count > Stretch + 1)
            points = points[..Stretch];
        _AnimatedFingerUI.ShowHowToTrace(
            [_StartMarker.Transform.LocalPosition, .. points.Select(PlaceOf)],
            _FingerMoveTime
        );
    }
}
