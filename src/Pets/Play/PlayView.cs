namespace DEZidaz.Pet.Activity;

/// <summary>Camera of the meadow: follows the pet smoothly, and zooms out while a toy runs around it.</summary>
public class PlayView : Component
{
    /// <summary>
    /// Framing: share of the picture's height that the pet fills and the viewport position of its feet, clear of the
    /// tray and the held item; then the wider framing for mechanical toys.
    /// </summary>
    private static readonly (float Share, Vector2 Feet) mAlone = (.51f, new(.56f, .19f));
    private static readonly (float Share, Vector2 Feet) mInGame = (.35f, new(.54f, .27f));

    /// <summary>
    /// Share of the pet's movement that the camera follows when it runs off. All the way would put flowers in front of
    /// it.
    /// </summary>
    private const float Company = .5f;

    /// <summary>Camera smoothing: share of the remaining distance covered per second.</summary>
    private const float Haste = 3;

    /// <summary>Distance in meters and angle in degrees at which the camera snaps to its goal.</summary>
    private const float Tolerance = .004f;
    private const float Straight = .1f;

    public UiPetPlaySelect _Tray;

    private Vector3? mPosition;

    /// <summary>Camera position in the last frame, and the tick of that frame.</summary>
    private Vector3 mSeen;
    private int mSeenIn;

    /// <summary>Rotation set by the play screen, and the smoothed rotation of the last frame.</summary>
    private Quaternion mWanted;
    private Quaternion? mTurned;

    protected override void OnDisable()
    {
        GiveBack();
        mPosition = null;
        mTurned = null;
    }

    protected override void Update() => GiveBack();

    protected override void LateUpdate()
    {
        Turn();
        // Hold the camera still while the activities change. After that, the pet is back in its place, which may be out
        // of sight from here.
        if (mSeenIn == Clock.Tick - 1 && !_Tray.pIsReady)
        {
            Keep(mSeen);
            mPosition = null;
        }
        if (!_Tray.pIsReady || _Tray.pPet is not { } pet)
            return;
        var goal = FindPlace(pet);
        var place = Vector3.Lerp(mPosition ?? goal, goal, Math.Min(Haste * Clock.Delta, 1));
        // A camera at rest lets the renderer reuse its cached layer of static objects, which halves the cost of a
        // frame.
        mPosition = Vector3.Distance(place, goal) < Tolerance ? goal : place;
        Keep(mPosition.Value);
    }

    // Smooths the rotation when the pet changes places.
    private void Turn()
    {
        mWanted = Transform.LocalRotation;
        var turned = Quaternion.Slerp(mTurned ?? mWanted, mWanted, Math.Min(Haste * Clock.Delta, 1));
        mTurned = Transform.LocalRotation = Maths.Angle(turned, mWanted) < Straight ? mWanted : turned;
    }

    // Restores the rotation that the play screen has set, before that screen updates.
    private void GiveBack()
    {
        if (Transform.LocalRotation == mTurned)
            Transform.LocalRotation = mWanted;
    }

    private void Keep(Vector3 place)
    {
        Transform.Position = mSeen = place;
        mSeenIn = Clock.Tick;
    }

    private Vector3 FindPlace(RaisedPet pet)
    {
        var isInGame = _Tray.pGivenObject is { } toy && toy.Get<LivelyToy>() != null;
        var (share, feet) = isInGame ? mInGame : mAlone;
        var place = PetFrame.FindPlace(_Tray._Camera, pet, share, feet);
        return _Tray.GetHomeObject() is { } home
            ? place + (home.Transform.Position - pet.transform.Position) * (1 - Company)
            : place;
    }
}
