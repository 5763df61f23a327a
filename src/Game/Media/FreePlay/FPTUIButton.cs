namespace DEZidaz.FreePlay;

/// <summary>Button in free play, with a placeholder until its picture has loaded.</summary>
public class FPTUIButton : UIButton
{
    public UIWidget? _LoadingWidget;
}
