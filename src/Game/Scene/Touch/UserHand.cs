/*
 * Turns touch reports into down, move, up and double-tap calls and measures the gap, angle and
 * pace of two fingers. UpdateTouch passes each accepted touch to Take, which lets
 * AddNewFingerPosition update the running average and the history, stores the smoothed state and
 * calls the handler through Tell. GetGap and GetAngle use the smoothed state, while the averages
 * over several samples read the unsmoothed history. A finger's number is its index into the
 * arrays, so touches numbered 2 or more are left out.
 */
namespace DEZidaz;

/// <summary>
/// Multi-touch tracker: keeps a short history of the first two fingers, for pinches and turns. Its owner calls <see cref="UpdateTouch"/> in
/// every tick.
/// </summary>
public class UserHand
{
    public const int MAX_FINGERS = 2;
    public const int MAX_FRAMES_SAVED = 20;
    public const int MAX_AVERAGING_COUNT = 5;
    public const float MIN_GAP_BTW_2_CONT_FRAMES = 1 / 45f;

    public OnFingerDown? pFingerDownPntr;
    public OnFingerUp? pFingerUpPntr;
    public OnFingerMoved? pFingerMovedPntr;
    public OnFingerStationary? pFingerStationary;
    public OnDoubleTap? pDoubleTapPntr;

    private readonly Vector2[] mAvgPositions = new Vector2[MAX_FINGERS];
    private readonly int[] mAvgCounter = new int[MAX_FINGERS];

    // History of the fingers, newest first; each finger's column advances by itself.
    private readonly FakeTouchExt[,] mPrevFingers = new FakeTouchExt[MAX_FRAMES_SAVED, MAX_FINGERS];
    /// <summary>
    /// True while a handler runs, so a handler that calls UpdateTouch starts no nested update.
    /// </summary>
    private bool bLocked;

    public UserHand() => Reset();

    public delegate void OnFingerDown(int inIndex);
    public delegate void OnFingerUp(int inIndex);
    public delegate void OnFingerMoved(int inIndex);
    public delegate void OnFingerStationary(int inIndex);
    public delegate void OnDoubleTap(int inIndex);

    /// <summary>Current state of the fingers, with smoothed positions.</summary>
    public FakeTouchExt[] pAvgCurrFinger { get; } = new FakeTouchExt[MAX_FINGERS];

    /// <summary>State of the fingers before their last change.</summary>
    public FakeTouchExt[] pAvgPrevFinger { get; } = new FakeTouchExt[MAX_FINGERS];

    /// <summary>
    /// Forgets both fingers without calling the up handler. The phase Ended keeps the next Began
    /// from being taken for a repeated one.
    /// </summary>
    public void Reset()
    {
        for (var i = 0; i < MAX_FINGERS; i++)
        {
            pAvgCurrFinger[i] = new FakeTouchExt { dirty = true, phase = TouchPhase.Ended };
            for (var row = 0; row < MAX_FRAMES_SAVED; row++)
                mPrevFingers[row, i].dirty = true;
        }
    }

    public void UpdateTouch()
    {
        if (bLocked)
            return;
        var touches = Inputs.Touches;
        // Presses and lifts go first, so that move handlers, called from the second loop, already
        // see which fingers are down.
        for (var i = 0; i < touches.Count; i++)
        {
            var finger = ToFakeTouch(touches[i]);
            if (finger.fingerId >= MAX_FINGERS || finger.phase == TouchPhase.Moved)
                continue;
            // The end of the previous touch was lost, so it is raised now.
            if (finger.phase == TouchPhase.Began && pAvgCurrFinger[finger.fingerId].phase == TouchPhase.Began)
                RaiseForcedTouch(TouchPhase.Ended, finger.fingerId);
            Take(finger);
        }
        for (var i = 0; i < touches.Count; i++)
        {
            var finger = ToFakeTouch(touches[i]);
            if (finger.fingerId < MAX_FINGERS && finger.phase == TouchPhase.Moved)
                Take(finger);
        }
        for (var i = 0; i < touches.Count; i++)
            if (touches[i].Number < MAX_FINGERS && touches[i].TapCount > 1)
                Tell(touches[i].Number, TouchPhase.Began, isDoubleTap: true);
    }

    public int GetTouchCount() => pAvgCurrFinger.Count(finger => finger.IsDown);

    /// <summary>Distance between the two fingers; 0 if fewer are down.</summary>
    public float GetGap() =>
        GetTouchCount() == MAX_FINGERS ? Vector2.Distance(pAvgCurrFinger[0].position, pAvgCurrFinger[1].position) : 0;

    /// <summary>Angle between the two fingers and the vertical, in degrees; 0 if fewer are down.</summary>
    public float GetAngle() =>
        GetTouchCount() == MAX_FINGERS ? GetAngle(pAvgCurrFinger[0].position, pAvgCurrFinger[1].position) : 0;

    /// <summary>
    /// Signed, from -180 to 180: (600, 300) and (500, 300) give Atan2(100, 0), which is 90;
    /// swapped, they give -90.
    /// </summary>
    public float GetAngle(Vector2 point1, Vector2 point2) =>
        MathF.Atan2(point1.X - point2.X, point1.Y - point2.Y) * Maths.RadiansToDegrees;

    /// <summary>
    /// Mean of the newest unsmoothed positions up to the first sample that is not down: with three
    /// such samples, a FrameCount of 5 divides by 3. Right after a lift the result is zero.
    /// </summary>
    public Vector2 GetAvgFingerPos(int index, int FrameCount)
    {
        var sum = Vector2.Zero;
        var count = 0;
        for (; count < Math.Min(FrameCount, MAX_FRAMES_SAVED) && mPrevFingers[count, index].IsDown; count++)
            sum += mPrevFingers[count, index].position;
        return count == 0 ? default : sum / count;
    }

    /// <summary>
    /// Mean step between neighbouring samples, newer minus older: X values of 620, 610 and 600 give
    /// (10 + 10) / 2 = 10. A FrameCount of 1 leaves no step and gives zero.
    /// </summary>
    public Vector2 GetAvgDisplacements(int index, int FrameCount)
    {
        var sum = Vector2.Zero;
        var count = 0;
        // The newest sample may be Ended, so a stroke can still be measured after the lift; the
        // loop stops at an older Ended one.
        if (mPrevFingers[0, index].dirty)
            return default;
        for (
            var row = 1;
            row < Math.Min(FrameCount, MAX_FRAMES_SAVED) && mPrevFingers[row, index].IsDown;
            row++, count++
        )
            sum += mPrevFingers[row - 1, index].position - mPrevFingers[row, index].position;
        return count == 0 ? default : sum / count;
    }

    /// <summary>Average growth of the gap between the fingers from sample to sample.</summary>
    public float GetAvgGap(int FrameCount) =>
        GetAvgChange(FrameCount, row => Vector2.Distance(mPrevFingers[row, 0].position, mPrevFingers[row, 1].position));

    public float GetAvgDAngle(int FrameCount) =>
        GetAvgChange(FrameCount, row => GetAngle(mPrevFingers[row, 0].position, mPrevFingers[row, 1].position));

    public FakeTouchExt GetCurrFinger(int index) => mPrevFingers[0, index];

    public FakeTouchExt GetPrevFinger(int index) => mPrevFingers[1, index];

    /// <summary>
    /// Canceled counts as a lift and Stationary as a move, so a resting finger keeps feeding the
    /// average and calls the move handler.
    /// </summary>
    public FakeTouchExt ToFakeTouch(Touch tch) =>
        new()
        {
            time = (float)Clock.Game,
            fingerId = tch.Number,
            position = tch.Position,
            deltaPosition = tch.Delta,
            tapCount = tch.TapCount,
            phase =
                tch.Phase == TouchPhase.Canceled ? TouchPhase.Ended
                : tch.Phase == TouchPhase.Stationary ? TouchPhase.Moved
                : tch.Phase,
        };

    /// <summary>
    /// Averages the change of a measure from row to row: gaps of 120, 110 and 100, newest first,
    /// give 10. Without a second row in which both fingers are down it returns 0.
    /// </summary>
    private float GetAvgChange(int frames, Func<int, float> measure)
    {
        var sum = 0f;
        var count = 0;
        if (mPrevFingers[0, 0].dirty || mPrevFingers[0, 1].dirty)
            return 0;
        for (
            var row = 1;
            row < Math.Min(frames, MAX_FRAMES_SAVED) && mPrevFingers[row, 0].IsDown && mPrevFingers[row, 1].IsDown;
            row++, count++
        )
            sum += measure(row - 1) - measure(row);
        return count == 0 ? 0 : sum / count;
    }

    /// <summary>
    /// The history needs the reported position, so it is fed before the smoothed one replaces it.
    /// The handler comes last and finds the new state in pAvgCurrFinger, the old one in
    /// pAvgPrevFinger.
    /// </summary>
    private void Take(FakeTouchExt finger)
    {
        var i = finger.fingerId;
        AddNewFingerPosition(finger, i);
        pAvgPrevFinger[i] = pAvgCurrFinger[i];
        finger.position = mAvgPositions[i];
        finger.dirty = finger.phase == TouchPhase.Ended;
        pAvgCurrFinger[i] = finger;
        Tell(i, finger.phase, isDoubleTap: false);
    }

    /// <summary>
    /// Repeats the newest stored sample with another phase, so the finger ends at its last stored
    /// position, not at that of the new touch.
    /// </summary>
    private void RaiseForcedTouch(TouchPhase phase, int i)
    {
        var finger = mPrevFingers[0, i];
        finger.fingerId = i;
        finger.phase = phase;
        Take(finger);
    }

    private void Tell(int finger, TouchPhase phase, bool isDoubleTap)
    {
        bLocked = true;
        try
        {
            if (isDoubleTap)
                pDoubleTapPntr?.Invoke(finger);
            else if (phase == TouchPhase.Began)
                pFingerDownPntr?.Invoke(finger);
            else if (phase == TouchPhase.Ended)
                pFingerUpPntr?.Invoke(finger);
            else
                pFingerMovedPntr?.Invoke(finger);
        }
        finally
        {
            bLocked = false;
        }
    }

    private void AddNewFingerPosition(FakeTouchExt finger, int i)
    {
        if (finger.phase == TouchPhase.Began)
        {
            mAvgPositions[i] = default;
            mAvgCounter[i] = 0;
        }
        // Weight of the old average: 0 for the first sample, then 1, 2, 3 and from there on 4. X
        // values of 600, 610 and 620 give 600, then 605, then (620 + 605 * 2) / 3 = 610.
        var weight = Math.Min(mAvgCounter[i], MAX_AVERAGING_COUNT - 1);
        mAvgPositions[i] = (finger.position + mAvgPositions[i] * weight) / (weight + 1);
        mAvgCounter[i] = weight + 1;

        var newest = mPrevFingers[0, i];
        // A sample of the same phase within about 22 ms counts in the average but gets no row; a
        // change of phase is stored at once.
        if (!newest.dirty && newest.phase == finger.phase && finger.time < newest.time + MIN_GAP_BTW_2_CONT_FRAMES)
            return;
        // Runs from the oldest row to the newest; the other way round, one sample would fill the
        // whole column.
        for (var row = MAX_FRAMES_SAVED - 1; row > 0; row--)
            mPrevFingers[row, i] = mPrevFingers[row - 1, i];
        mPrevFingers[0, i] = finger;
    }
}
