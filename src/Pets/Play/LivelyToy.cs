namespace DEZidaz.Pet.Activity;

using DEZidaz.AI;

/// <summary>
/// Comes to life on the grass as soon as the pet has it: its clip moves it, and the tree that it lends the pet says how one plays with
/// just this toy. The tree ends by calling <see cref="OnPlayed"/>.
/// </summary>
public class LivelyToy : PetToy
{
    /// <summary>It is larger on the grass than in the hand.</summary>
    private const float Size = 1.7f;

    /// <summary>Seconds of a whole game.</summary>
    private const float GameTime = 7.5f;

    public SoundClip? _Sound;

    private double? mBegan;

    public void Begin(UiPetPlaySelect inTray)
    {
        if (inTray.pPet is not { } pet)
            return;
        // The child looks down on a pet that is close to it, and would see nothing that flies.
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

    /// <summary>Called by its clip.</summary>
    public void PlaySound() => Effects.Play(_Sound);

    public void OnPlayed(AIActor inActor)
    {
        if (mPlayUI is not { } tray)
            return;
        mBegan = null;
        tray._PetPlayManager.OnActionDone(PetActions.CHEWTOY);
        tray.GoHome();
    }

    /// <summary>If the child takes another toy in the middle, the time played so far counts.</summary>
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
