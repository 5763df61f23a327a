namespace DEZidaz;

/// <summary>Says what a widget is for.</summary>
public class Tooltip : Component
{
    public static void Show(UIWidget widget) { }

    public static void Hide(UIWidget widget) { }
}
