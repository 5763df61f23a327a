namespace DEZidaz.Pet;

using DEZidaz.Tween;

/// <summary>
/// Leads the barn's camera: near the chosen pet, yet with all who sit on the couch. Without a pet the whole barn is seen, and the nest in it.
/// </summary>
public class StableView : Component
{
    /// <summary>Of the picture's height: what a pet fills, and what lies below its feet.</summary>
    private const float Share = .52f;
    private const float Below = .07f;

    /// <summary>The same of a pet in its basket.</summary>
    private const float ShareOfSleeper = .46f;
    private const float BelowSleeper = .22f;

    /// <summary>Where it stands from the left of the picture while words need the rest.</summary>
    private const float Aside = .2f;

    /// <summary>Metres from the pedestal at which the couch fits into the picture.</summary>
    private const float CouchDistance = 2.4f;

    public StableManager _Stable;

    /// <summary>Can be touched while the whole barn is seen.</summary>
    public SceneObject _SeenFromAfar;

    private Vector3 mWhole;
    private (RaisedPet? Pet, bool IsAsleep, bool HasGuests, bool MakesRoom) mSeen;

    /// <summary>The pet leaves room for a card.</summary>
    [NotInScene]
    public bool pMakesRoom { get; set; }

    /// <summary>Comes slowly from afar.</summary>
    public void Approach()
    {
        Transform.Position = mWhole;
        Glide(1.6f);
    }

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
        if (seen == mSeen)
            return;
        var isFirst = mSeen == default;
        mSeen = seen;
        if (isFirst)
            Transform.Position = FindPlace();
        else
            Glide(.7f);
    }

    private void Glide(float seconds) =>
        Tween.MoveTo(Owner, Transform.Position, FindPlace(), new TweenParam(seconds, EaseType.EaseInOutSine));

    private Vector3 FindPlace()
    {
        // Who looks for another pet while the own one sleeps needs to see all of them.
        _SeenFromAfar.Active = mSeen.Pet == null || mSeen is { IsAsleep: true, HasGuests: true };
        if (_SeenFromAfar.Active)
            return mWhole;
        var view = Get<Camera>()!;
        var feet = mSeen.Pet!.transform.Position;
        var (share, below) = mSeen.IsAsleep ? (ShareOfSleeper, BelowSleeper) : (Share, Below);
        var away = PetFrame.FindDistance(view, PetFrame.HeightOf(mSeen.Pet), share);
        if (mSeen is { HasGuests: true, MakesRoom: false })
            away = Math.Max(away, CouchDistance);
        away = Math.Min(away, Vector3.Dot(feet - mWhole, Transform.Forward));
        return PetFrame.FindPlace(view, feet, away, new Vector2(mSeen.MakesRoom ? Aside : .5f, below));
    }
}
