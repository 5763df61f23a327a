namespace ZVQMiniGames.TraceMode;

/// <summary>Whether a finger is still on the line. Small hands tremble, hurry, turn too early and go too far.</summary>
public partial class UILetterTrace
{
    /// <summary>Units from one place to the next that is judged.</summary>
    private const float JudgedWay = 15;

    /// <summary>How far the finger may leave the line.</summary>
    public float _MaxDistFormMarkerLine = 90;

    /// <summary>How near to a point it has been reached.</summary>
    public float _MaxDistFormNextMarkerPoint = 50;

    /// <summary>The same where the line goes back on itself: children turn early there.</summary>
    public float _MaxDistFromTurn = 70;

    private Vector3 mJudgedPlace;

    private bool CanTrace =>
        GetCurrentStepMarkerList() is { Count: > 1 } markers
        && mNextMarkerIndex < markers.Count
        && _StartMarker.pVisible;

    /// <summary>Judges where the start marker is now: on the way, at the next point, or off the line. A quick hand reaches what lies on its way, too.</summary>
    public void UpdateMarkerPosition()
    {
        var stroke = mCurrentStep;
        var from = mJudgedPlace;
        var to = _StartMarker.Transform.LocalPosition;
        mJudgedPlace = to;
        var steps = Math.Max((int)(Vector3.Distance(from, to) / JudgedWay), 1);
        for (var i = 1; i <= steps && stroke == mCurrentStep && CanTrace; i++)
        {
            var here = Vector3.Lerp(from, to, i / (float)steps);
            while (stroke == mCurrentStep && CanTrace && IsAtNextMarker(here))
                OnMarkerReached();
        }
        if (stroke == mCurrentStep && CanTrace && IsOffTheLine(to))
            OnWrongTrace();
    }

    private bool IsAtNextMarker(Vector3 here)
    {
        var markers = GetCurrentStepMarkerList();
        var (along, _, length) = Measure(here);
        if (along >= length && !IsOffTheLine(here))
            return true;
        return Vector3.Distance(here, PlaceOf(markers[mNextMarkerIndex]))
            < (TurnsBack(markers, mNextMarkerIndex) ? _MaxDistFromTurn : _MaxDistFormNextMarkerPoint);
    }

    private bool IsOffTheLine(Vector3 here)
    {
        var markers = GetCurrentStepMarkerList();
        var (along, aside, _) = Measure(here);
        if (aside <= _MaxDistFormMarkerLine && (along >= 0 || IsNear(markers[mNextMarkerIndex - 1])))
            return false;
        // The last turn counts as made before the finger has come quite there.
        var turn = Enumerable.Range(1, mNextMarkerIndex - 1).LastOrDefault(index => TurnsBack(markers, index));
        return turn == 0 || !IsNear(markers[turn]);

        bool IsNear(UiTraceLetterMarker marker) => Vector3.Distance(here, PlaceOf(marker)) <= _MaxDistFormMarkerLine;
    }

    /// <summary>How far a place is along the way to the next point, how far beside it, and how long that way is.</summary>
    private (float Along, float Aside, float Length) Measure(Vector3 here)
    {
        var markers = GetCurrentStepMarkerList();
        var from = PlaceOf(markers[mNextMarkerIndex - 1]);
        var way = PlaceOf(markers[mNextMarkerIndex]) - from;
        var direction = way == Vector3.Zero ? Vector3.Zero : Vector3.Normalize(way);
        var along = Vector3.Dot(direction, here - from);
        return (along, Vector3.Distance(from + direction * along, here), way.Length());
    }

    private bool TurnsBack(List<UiTraceLetterMarker> markers, int index) =>
        index + 1 < markers.Count
        && Vector3.Dot(
            PlaceOf(markers[index]) - PlaceOf(markers[index - 1]),
            PlaceOf(markers[index + 1]) - PlaceOf(markers[index])
        ) < 0;
}
