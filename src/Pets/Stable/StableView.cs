namespace DEZidaz.Pet;

using DEZidaz.Tween;

/// <summary>
/// Leads the barn's camera: near the chosen pet, yet with all who sit on the couch. A child without pets sees the nest, where its first egg
/// belongs.
/// </summary>
public class StableView : Component
{
    /// <summary>Metres from the pedestal and from the nest; at the first the couch fits into the picture.</summary>
    private const float CouchDistance = 2.4f;
    private const float NestDistance = 2.3f;
    private static readonly Vector2 mNestPlace = new(.34f, .4f);

    /// <summary>Of the picture's height that a pet fills, and where its feet are: on the pedestal, in its basket, beside a card with words.</summary>
    private static readonly (float Share, Vector2 Feet) mStanding = (.52f, new(.5f, .07f));
    private static readonly (float Share, Vector2 Feet) mAsleep = (.46f, new(.5f, .22f));
    private static readonly (float Share, Vector2 Feet) mAside = (.44f, new(.2f, .25f));

    public StableManager _Stable;
    public Transform _Nest;

    /// <summary>The nest can be touched while it is near.</summary>
    public SceneObject _NestButton;

    private Vector3 mWhole;
    private bool mHasBegun;
    private (RaisedPet? Pet, bool IsAsleep, bool HasGuests, bool MakesRoom) mSeen;

    /// <summary>The pet leaves room for a card.</summary>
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
        // Whom the child hasn't met here yet is seen from afar first.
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
        // Who looks for another pet while the own one sleeps needs to see all of them.
        if (mSeen.Pet == null || mSeen is { IsAsleep: true, HasGuests: true })
            return mWhole;
        var (share, feet) =
            mSeen.MakesRoom ? mAside
            : mSeen.IsAsleep ? mAsleep
            : mStanding;
        var away = PetFrame.FindDistance(view, PetFrame.HeightOf(mSeen.Pet), share);
        if (mSeen is { HasGuests: true, MakesRoom: false })
            away = Math.Max(away, CouchDistance);
        away = Math.Min(away, Vector3.Dot(mSeen.Pet.transform.Position - mWhole, Transform.Forward));
        return PetFrame.FindPlace(view, mSeen.Pet.transform.Position, away, feet);
    }
}
