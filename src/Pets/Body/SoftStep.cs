namespace DEZidaz.Pet;

/// <summary>A pet stands on a step at once, or on the floor below it; what is seen of it goes there little by little.</summary>
internal sealed class SoftStep(PetBase pet)
{
    /// <summary>Metres a second, up or down.</summary>
    private const float Speed = 3;

    /// <summary>Metres; whoever goes further in a tick was put there.</summary>
    private const float Stride = .3f;
    private const float Highest = 1;

    private const float Tolerance = .001f;

    /// <summary>Where it is seen, and where it was in the last picture.</summary>
    private Vector3 mSeen;
    private Vector3 mBefore;

    /// <summary>Where it stands in truth.</summary>
    private float mHeight;
    private int mTick;

    private bool pIsAsSeen => Math.Abs(pet.transform.Position.Y - mSeen.Y) < Tolerance;

    /// <summary>Before it is moved.</summary>
    public void Stand()
    {
        if (mHeight != mSeen.Y && pIsAsSeen)
            SetHeight(mHeight);
    }

    /// <summary>For all who look at it from now on; once more after others may have moved it.</summary>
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
