namespace DEZidaz.Avatar;

/// <summary>Makes an avatar wave or dance when it is tapped.</summary>
public class AvatarGestures : Component, IPointerClick
{
    /// <summary>Canned animations that are played in turn.</summary>
    public string[] _Gestures;

    private int mNext;

    public void OnPointerClick(PointerEvent e)
    {
        if (_Gestures.Length == 0 || !ObjectClickable.pGlobalActive || Owner.GetBelow<AvatarAnim>() is not { } driver)
            return;
        driver.PlayCannedAnim(_Gestures[mNext++ % _Gestures.Length]);
    }
}
