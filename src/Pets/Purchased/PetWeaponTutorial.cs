namespace DEZidaz.Pet;

/// <summary>Tutorial that blocks avatar input until the health display has been explained.</summary>
public class PetWeaponTutorial : TutorialManager
{
    private const string LastStep = "ShowHealth";

    /// <summary>Arrow that points at the subject of the current step.</summary>
    public UIWidget? _PointerArrow;

    public override void ShowTutorial()
    {
        _StepStartedEvent += OnStepStarted;
        _StepEndedEvent += OnStepEnded;
        AvAvatar.pInputEnabled = false;
        base.ShowTutorial();
    }

    private void OnStepStarted(int index, string name) => ShowArrow(true);

    private void OnStepEnded(int index, string name, bool quits)
    {
        ShowArrow(false);
        if (name == LastStep)
            AvAvatar.pInputEnabled = true;
    }

    private void ShowArrow(bool on)
    {
        if (_PointerArrow != null)
            _PointerArrow.pVisible = on;
    }
}
