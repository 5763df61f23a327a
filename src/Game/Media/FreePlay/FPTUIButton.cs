namespace DEZidaz.FreePlay;

/// <summary>An item of free play, with a placeholder until its picture is there.</summary>
public class FPTUIButton : UIButton
{
    public UIWidget? _LoadingWidget;
}
