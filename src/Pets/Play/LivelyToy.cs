namespace DEZidaz.Pet.Activity;

using DEZidaz.AI;

/// <summary>
/// Mechanical toy that runs on the grass beside the pet. Its clip animates it, and the behavior tree that it lends the
/// pet defines how to play with it; that tree ends by calling <see cref="OnPlayed"/>.
/// </summary>
public class LivelyToy : PetToy
{
    /// <summary>Scale on the grass, relative to its size in the hand.</summary>
    private const float Size = 1.7f;

    /// <summary>Seconds of play that count as a full game.</summary>
    private const float GameTime = 7.5f;

    public SoundClip? _Sound;

    private double? mBegan;

    public void Begin(UiPetPlaySelect inTray)
    {
        if (inTray.pPet is not { } pet)
            return;
        // The close-up view looks down on the pet: a flying toy would be out of the picture.
        if (inTray.mCurrentHomeIdx == UiPetPlaySelect.Near && inTray.SetHome(UiPetPlaySelect.OnGrass, false))
            inTray.SnapToHome();
        Transform.TakePlaceOf(pet.transform);
        Transform.LocalScale = new Vector3(Size);
        inTray.mNextHomeTimerPaused = true;
        mBegan = Clock.Game;
        Get<ClipPlayer>()?.Play();
        Initialize(inTray);
        if (Owner.FindChild("Look") is { } look)
            pet.SetLookAtObject(look.Transform, true, Vector3.Zero);
    }

    /// <summary>Called by an event in the toy's animation clip.</summary>
    public void PlaySound() => Effects.Play(_Sound);

    public void OnPlayed(AIActor inActor)
    {
        if (mPlayUI is not { } tray)
            return;
        mBegan = null;
        tray._PetPlayManager.OnActionDone(PetActions.CHEWTOY);
        tray.GoHome();
    }

    /// <summary>
    /// Called when the child takes another toy before the game is over: the time played so far counts pro rata.
    /// </summary>
    public override void OnDropObject()
    {
        base.OnDropObject();
        if (mBegan is { } began)
            mPlayUI?.pPet?.UpdateActionMeters(
                PetActions.CHEWTOY,
                Math.Min((float)(Clock.Game - began) / GameTime, 1),
                false
            );
        mBegan = null;
    }
}
