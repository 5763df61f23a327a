namespace DEZidaz.Pet.Activity;

using System.Collections;
using ZVQMiniGames.TraceMode;

/// <summary>Screen where the child traces a trick's shape before the pet performs it.</summary>
public class UITrickTrace : UILetterTrace
{
    /// <summary>
    /// Name prefix of the stroke objects: "Step1" is the first stroke, and its child "1" the first point.
    /// </summary>
    public string _StepName = "Step";
    public UiTraceLetters m_TraceLettersUI;
    public TraceMode m_startTraceMode = TraceMode.Advanced;

    /// <summary>Seconds that the completed shape stays on screen.</summary>
    public float m_DelayAfterTraceCompletion = 1;

    /// <summary>Starts tracing with an instance of a trick's shape.</summary>
    public void InitializeShape(SceneObject inShape)
    {
        Reset();
        ShapeToTrace(inShape);
    }

    public void Reset()
    {
        ResetCurrentTraceModeSettings();
        _StartMarker.DetachFromPointer();
        _StartMarker.pVisible = false;
        ClearStepData();
        ClearParticles();
        mNextMarkerIndex = 1;
        mIsAutoTraceComplete = false;
        mLetterData.Clear();
        m_TraceLettersUI.ClearChildren();
    }

    /// <summary>Removes the numbered stroke objects, up to the first gap in the numbers.</summary>
    protected override void ClearStepData()
    {
        for (var step = 1; FindBelow(_StepsParent.Owner, _StepName + step) is { } stroke; step++)
        {
            stroke.SetParent(null);
            Destroy(stroke);
        }
    }

    public void ShapeToTrace(SceneObject inShape)
    {
        if (inShape.GetBelow<UiTraceLetter>() is not { } shape)
        {
            ZVDebug.LogError($"UiTraceLetter component not found under : {inShape.Name}");
            return;
        }
        _UIShape = shape;
        if (shape._RawImageBackground != null)
            shape._RawImageBackground.Color = _TraceStartColor;
        m_TraceLettersUI.AddWidget(shape);
        shape.Transform.LocalScale = new Vector3(_TraceLetterScale);
        ExtractData(shape.Owner);
        mCurrentStep = 1;
        PickMarkerSticker();
        mTraceHistory._TraceData.Add(mTraceData = new TraceData());
        mCurrentTracemode = m_startTraceMode;
        if (mLetterData.Count > 0)
            ShowStep(1);
        pState = WidgetState.INTERACTIVE;
    }

    /// <summary>
    /// Reads the numbered strokes and their points from the shape, up to the first gap in the numbers.
    /// </summary>
    public void ExtractData(SceneObject inShape)
    {
        for (var number = 1; FindBelow(inShape, _StepName + number) is { } stroke; number++)
        {
            SetStepsMarkerPosition(stroke);
            var step = mLetterData[number] = new TraceLetterStep();
            for (var point = 1; FindBelow(stroke, $"{point}")?.Get<UiTraceLetterMarker>() is { } marker; point++)
            {
                marker.Hide();
                step._Items.Add(marker);
            }
        }
    }

    /// <summary>
    /// Reparents a stroke to the common parent and zeroes its position, while its points keep their world positions.
    /// </summary>
    public void SetStepsMarkerPosition(SceneObject inStroke)
    {
        var points = inStroke.Children.ToArray();
        UpdateParent(inStroke, _StepsParent.Owner);
        inStroke.SetParent(_StepsParent.Owner);
        inStroke.Transform.LocalPosition = Vector3.Zero;
        foreach (var point in points)
            point.SetParent(inStroke);
    }

    public static void UpdateParent(SceneObject inFrom, SceneObject inTo)
    {
        for (var i = inFrom.ChildCount - 1; i >= 0; i--)
            inFrom.GetChild(i).SetParent(inTo);
    }

    public override void StartTraceModeTransition()
    {
        base.StartTraceModeTransition();
        pState = WidgetState.NOT_INTERACTIVE;
        StartRoutine(Finish());
    }

    private static SceneObject? FindBelow(SceneObject above, string name) =>
        Utilities.FindChildTransform(above, name)?.Owner;

    private IEnumerator Finish()
    {
        _StartMarker.pVisible = false;
        SetExclusive(new Color(0, 0, 0, 0));
        yield return Wait.Seconds(m_DelayAfterTraceCompletion);
        RemoveExclusive();
        Reset();
        TellComplete();
    }
}
