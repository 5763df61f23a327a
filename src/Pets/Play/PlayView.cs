namespace DEZidaz.Pet.Activity;

/// <summary>The camera goes along with the pet, and steps back while a toy runs round it.</summary>
public class PlayView : Component
{
    /// <summary>
    /// What the pet fills of the picture's height, and where its feet are: beside the tray and above what the child holds. A toy that runs round
    /// it needs more room.
    /// </summary>
    private static readonly (float Share, Vector2 Feet) mAlone = (.51f, new(.56f, .19f));
    private static readonly (float Share, Vector2 Feet) mInGame = (.35f, new(.54f, .27f));

    /// <summary>The camera goes along with a pet that runs away from its place, but not all the way: flowers would hide it.</summary>
    private const float Company = .5f;

    /// <summary>Share of the way to the pet that the camera makes in a second, at the beginning of its way.</summary>
    private const float Haste = 3;

    /// <summary>Metres, and degrees.</summary>
    private const float Tolerance = .004f;
    private const float Straight = .1f;

    public UiPetPlaySelect _Tray;

    private Vector3? mPosition;

    /// <summary>Where the camera was in the last picture, and in which tick that was.</summary>
    private Vector3 mSeen;
    private int mSeenIn;

    /// <summary>How the tray has turned the camera, and how far it had come in the last picture.</summary>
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
        // Between two trays the picture stays as it is.
        if (mSeenIn == Clock.Tick - 1 && !_Tray.pIsReady)
            Keep(mSeen);
        if (!_Tray.pIsReady || _Tray.pPet is not { } pet)
            return;
        var goal = FindPlace(pet);
        var place = Vector3.Lerp(mPosition ?? goal, goal, Math.Min(Haste * Clock.Delta, 1));
        // A camera that stands still spares the machine half of its work.
        mPosition = Vector3.Distance(place, goal) < Tolerance ? goal : place;
        Keep(mPosition.Value);
    }

    // The view turns to another place of the pet little by little.
    private void Turn()
    {
        mWanted = Transform.LocalRotation;
        var turned = Quaternion.Slerp(mTurned ?? mWanted, mWanted, Math.Min(Haste * Clock.Delta, 1));
        mTurned = Transform.LocalRotation = Maths.Angle(turned, mWanted) < Straight ? mWanted : turned;
    }

    // The tray finds the camera as it has left it.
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
