namespace DEZidaz;

/// <summary>One slide, and the dot that leads to it.</summary>
[SceneRecord]
public class StepperData
{
    public SceneObject? _Slide;
    public UIButton? _BtnDot;
}
