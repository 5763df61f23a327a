/*
 * Waits half a second, shows the message with the child's first name for a set time, and hides it
 * again.
 */
namespace DEZidaz;

using System.Collections;

/// <summary>Popup that announces a new progress report about the child.</summary>
public class UISomethingNew : UI
{
    private const float Delay = .5f;

    public string _ProgressMessage = "New Progress Report for {0} available.";
    public UIWidget _Popup;
    public float _PopupAppearanceTime = 3;

    /// <summary>
    /// RoutineRunner runs the routine, which can therefore outlive the popup. That is why Show
    /// checks IsDestroyed after each wait.
    /// </summary>
    public void DisplayPopupMessage() => RoutineRunner.RunRoutine(Show());

    private IEnumerator Show()
    {
        yield return Wait.Seconds(Delay);
        if (IsDestroyed)
            yield break;
        pVisible = true;
        _Popup.pText = string.Format(
            System.Globalization.CultureInfo.InvariantCulture,
            _ProgressMessage,
            UserInfo.pInstance?.FirstName
        );
        yield return Wait.Seconds(_PopupAppearanceTime);
        if (!IsDestroyed)
            pVisible = false;
    }
}
