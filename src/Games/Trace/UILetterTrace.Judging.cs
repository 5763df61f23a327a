namespace ZVQMiniGames.TraceMode;

/// <summary>Tolerant check whether a finger is still on the line: small hands tremble, hurry, turn too early and go too far.</summary>
public partial class UILetterTrace
{
    /// <summary>Distance in units between two checks along the finger's path.</summary>
    private const float JudgedWay = 15;

    /// <summary>Greatest distance between the two points of a blunt turn, in units.</summary>
    private const float BluntTurn = 30;

    /// <summary>Greatest distance from the line at which the finger is still on it, in units.</summary>
    public float _MaxDistFormMarkerLine = 90;

    /// <summary>Distance at which the next point counts as reached, in units.</summary>
    public float _MaxDistFormNextMarkerPoint = 50;

    /// <summary>The same for points where the line turns back, as children turn early there.</summary>
    public float _MaxDistFromTurn = 70;

    /// <summary>The same for a turn shortly after the line has come back to its beginning.</summary>
    public float _MaxDistFromClosedLoop = 130;

    private Vector3 mJudgedPlace;

    private bool CanTrace =>
        GetCurrentStepMarkerList() is { Count: > 1 } markers
        && mNextMarkerIndex < markers.Count
        && _StartMarker.pVisible;

    /// <summary>
    /// Checks the path of the start marker since the last call, which may have reached points or left the line. Points that a quick hand
    /// has passed count, too.
    /// </summary>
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
        if (stroke == mCurrentStep && CanTrace && IsOffTheLine(to) && !HasTurnedBelowTheTop(to))
            OnWrongTrace();
    }

    /// <summary>
    /// Children turn back below the top of a stem: in "a", "g" and "q" where the loop is closed, and in "d" and "u" where the friend's head
    /// already covers the rest of the line. Counts this turn as reached, and returns true, if the finger is on its way back.
    /// </summary>
    private bool HasTurnedBelowTheTop(Vector3 here)
    {
        var markers = GetCurrentStepMarkerList();
        var turn = Enumerable.Range(mNextMarkerIndex, 2).FirstOrDefault(index => TurnsBack(markers, index));
        if (turn == 0 || Measure(here).Aside > _MaxDistFormMarkerLine)
            return false;
        var top = PlaceOf(markers[turn]);
        var isCovered = turn == mNextMarkerIndex && top.Y > PlaceOf(markers[turn - 1]).Y;
        if (!isCovered && Vector3.Distance(PlaceOf(markers[0]), top) > _MaxDistFromClosedLoop)
            return false;
        while (mNextMarkerIndex <= turn)
            OnMarkerReached();
        return true;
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
        // Be lenient near the last turning point, which counts as reached before the finger is quite there.
        var turn = Enumerable.Range(1, mNextMarkerIndex - 1).LastOrDefault(index => TurnsBack(markers, index));
        return turn == 0 || !IsNear(markers[turn]);

        bool IsNear(UiTraceLetterMarker marker) => Vector3.Distance(here, PlaceOf(marker)) <= _MaxDistFormMarkerLine;
    }

    /// <summary>
    /// Projects a position onto the segment that leads to the next point. Returns the distance along it, the distance from it, and its
    /// length.
    /// </summary>
    private (float Along, float Aside, float Length) Measure(Vector3 here)
    {
        var markers = GetCurrentStepMarkerList();
        var from = PlaceOf(markers[mNextMarkerIndex - 1]);
        var way = PlaceOf(markers[mNextMarkerIndex]) - from;
        var direction = way == Vector3.Zero ? Vector3.Zero : Vector3.Normalize(way);
        var along = Vector3.Dot(direction, here - from);
        return (along, Vector3.Distance(from + direction * along, here), way.Length());
    }

    /// <summary>Returns true if the line turns by more than 90 degrees at this point. The turn may be blunt, as in the middle of "w".</summary>
    private bool TurnsBack(List<UiTraceLetterMarker> markers, int index)
    {
        if (index + 1 >= markers.Count)
            return false;
        var place = PlaceOf(markers[index]);
        var next = markers.FindIndex(index + 1, marker => Vector3.Distance(PlaceOf(marker), place) > BluntTurn);
        return next > 0 && Vector3.Dot(place - PlaceOf(markers[index - 1]), PlaceOf(markers[next]) - place) < 0;
    }
}
