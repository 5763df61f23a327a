namespace DEZidaz.Pet;

/// <summary>
/// Smooths steps in height: the pet's actual height changes at once, and the displayed height follows gradually.
/// </summary>
internal sealed class SoftStep(PetBase pet)
{
    /// <summary>In meters per second.</summary>
    private const float Speed = 3;

    /// <summary>In meters: a pet that moves further than this in one tick was teleported, and isn't smoothed.</summary>
    private const float Stride = .3f;
    private const float Highest = 1;

    private const float Tolerance = .001f;

    /// <summary>Displayed position, and that of the previous tick.</summary>
    private Vector3 mSeen;
    private Vector3 mBefore;

    /// <summary>Actual height.</summary>
    private float mHeight;
    private int mTick;

    private bool pIsAsSeen => Math.Abs(pet.transform.Position.Y - mSeen.Y) < Tolerance;

    /// <summary>Restores the actual height, before the pet is moved.</summary>
    public void Stand()
    {
        if (mHeight != mSeen.Y && pIsAsSeen)
            SetHeight(mHeight);
    }

    /// <summary>
    /// Applies the displayed height for everything that runs later in the tick. Called again in case others have moved
    /// the pet.
    /// </summary>
    public void Show()
    {
        var place = pet.transform.Position;
        if (mTick != Clock.Tick || !pIsAsSeen)
            mHeight = place.Y;
        if (mTick != Clock.Tick)
            (mTick, mBefore) = (Clock.Tick, mSeen);
        var isStep =
            !pet.pIsFlying
            && !pet.pIsMounted
            && Math.Abs(mHeight - mBefore.Y) < Highest
            && Vector3.Distance(place with { Y = 0 }, mBefore with { Y = 0 }) < Stride;
        mSeen = place with { Y = isStep ? Maths.MoveTowards(mBefore.Y, mHeight, Speed * Clock.Delta) : mHeight };
        if (mSeen.Y != place.Y)
            SetHeight(mSeen.Y);
    }

    private void SetHeight(float height) => pet.transform.Position = pet.transform.Position with { Y = height };
}
