namespace DEZidaz.Pet;

using DEZidaz.Tween;

/// <summary>
/// Camera of the barn: frames the current pet, with the couch in view if there are other pets. For a child without pets
/// it shows the nest, where the first egg goes.
/// </summary>
public class StableView : Component
{
    /// <summary>Camera distances in meters: the minimum that keeps the couch in view, and that to the nest.</summary>
    private const float CouchDistance = 2.4f;
    private const float NestDistance = 2.3f;
    private static readonly Vector2 mNestPlace = new(.34f, .4f);

    /// <summary>
    /// Framing: share of the picture's height that the pet fills and the viewport position of its feet, on the
    /// pedestal, in its basket, and beside a dialog.
    /// </summary>
    private static readonly (float Share, Vector2 Feet) mStanding = (.52f, new(.5f, .07f));
    private static readonly (float Share, Vector2 Feet) mAsleep = (.46f, new(.5f, .22f));
    private static readonly (float Share, Vector2 Feet) mAside = (.44f, new(.2f, .25f));

    /// <summary>
    /// Height in meters of a pet that fills just its share, and how much taller others look: from 0 (all the same) to 1
    /// (as if the camera stood still). So a grown pet looks bigger than a baby.
    /// </summary>
    private const float UsualHeight = .6f;
    private const float Difference = .4f;

    public StableManager _Stable;
    public Transform _Nest;

    /// <summary>Touch area of the nest, active while the nest is in close-up.</summary>
    public SceneObject _NestButton;

    private Vector3 mWhole;
    private bool mHasBegun;
    private (RaisedPet? Pet, bool IsAsleep, bool HasGuests, bool MakesRoom) mSeen;

    /// <summary>True while the pet is framed at the side to make room for a dialog.</summary>
    [NotInScene]
    public bool pMakesRoom { get; set; }

    protected override void Start() => mWhole = Transform.Position;

    protected override void Update()
    {
        if (!_Stable.pIsReady)
            return;
        var seen = (
            _Stable.pPedestalPetHolder?.pPet,
            _Stable.IsActivePetSleeping(),
            _Stable._StableCouchManager.pHasGuests,
            pMakesRoom
        );
        if (seen == mSeen && mHasBegun)
            return;
        mSeen = seen;
        _NestButton.Active = mSeen.Pet == null && !mSeen.HasGuests;
        if (mHasBegun)
            Glide(.7f);
        // The first time a newborn is seen here, start with the whole barn and move in slowly.
        else if (FirstCare.IsDue(_Stable.pPedestalPetHolder?.pPetData))
            Glide(1.6f);
        else if (ResourceManager.pLevelLoadingScreen)
            Transform.Position = FindPlace();
        else
            Glide(.7f);
        mHasBegun = true;
    }

    private void Glide(float seconds)
    {
        Tween.Stop(Owner);
        Tween.MoveTo(Owner, Transform.Position, FindPlace(), new TweenParam(seconds, EaseType.EaseInOutSine));
    }

    private Vector3 FindPlace()
    {
        var view = Get<Camera>()!;
        if (_NestButton.Active)
            return PetFrame.FindPlace(view, _Nest.Position, NestDistance, mNestPlace);
        // While the child's own pet sleeps, show all pets, so that another one can be chosen.
        if (mSeen.Pet == null || mSeen is { IsAsleep: true, HasGuests: true })
            return mWhole;
        var (share, feet) =
            mSeen.MakesRoom ? mAside
            : mSeen.IsAsleep ? mAsleep
            : mStanding;
        var height = PetFrame.HeightOf(mSeen.Pet);
        if (mSeen is { MakesRoom: false, IsAsleep: false, HasGuests: false })
            share *= MathF.Pow(height / UsualHeight, Difference);
        var away = PetFrame.FindDistance(view, height, share);
        if (mSeen is { HasGuests: true, MakesRoom: false })
            away = Math.Max(away, CouchDistance);
        away = Math.Min(away, Vector3.Dot(mSeen.Pet.transform.Position - mWhole, Transform.Forward));
        return PetFrame.FindPlace(view, mSeen.Pet.transform.Position, away, feet);
    }
}
