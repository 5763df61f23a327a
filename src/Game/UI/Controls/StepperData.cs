namespace DEZidaz;

/// <summary>Slide of a <see cref="UIStepper"/>, with the dot button that leads to it.</summary>
[SceneRecord]
public class StepperData
{
    public SceneObject? _Slide;
    public UIButton? _BtnDot;
}
