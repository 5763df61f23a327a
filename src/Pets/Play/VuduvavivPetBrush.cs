namespace DEZidaz.Pet.Activity;

/// <summary>Brush that grooms the pet where the finger strokes it; put away when unused.</summary>
public class VuduvavivPetBrush : Component
{
    // Seconds until it is put away: if never used, and after the last stroke.
    private const float Unused = 10;
    private const float Rest = 5;

    /// <summary>Distance in meters of the bubbles from the pet's center.</summary>
    private const float BesidePet = .5f;

    [NotInScene]
    public bool IsBrushing;

    private float mBrushTimer = Unused;

    [Living]
    private UiPetPlaySelect? mPlayUI
    {
        get => field.OrNull();
        set;
    }

    public void Initialize(UiPetPlaySelect inTray) => mPlayUI = inTray;

    public void StartBrushing() => IsBrushing = true;

    public void StopBrushing(bool inEnded)
    {
        if (!IsBrushing)
            return;
        IsBrushing = false;
        if (mPlayUI?.pPet is not { } pet)
            return;
        pet.UpdateActionMeters(PetActions.BRUSH, 1, true);
        pet.PlayAnim("BathShakeFur", 0, 1, 0);
    }

    public void PlaySound() { }

    protected override void Update()
    {
        if (mPlayUI is not { } tray || tray.pPet is not { } pet)
            return;
        if (tray._SoapBubbles != null)
            tray._SoapBubbles.Transform.Position =
                pet.transform.Position + Vector3.Normalize(Transform.Position - pet.transform.Position) * BesidePet;
        if (Inputs.IsMouseHeld(0) || UI._GlobalExclusiveUI != null)
            mBrushTimer = Rest;
        if (IsBrushing)
            pet.mPettingEnergy = 0;
        if (mBrushTimer <= 0 || (mBrushTimer -= Clock.Delta) > 0)
            return;
        pet.SetBrush(null);
        tray.DropObject(true);
        pet.SetState(Character_State.idle);
    }
}
