namespace DEZidaz.Avatar;

/// <summary>Part of the class that packs the animation state of an avatar into the bits of a number.</summary>
public partial class AvatarAnim
{
    /// <summary>Animator parameters; the index of each is its bit.</summary>
    private static readonly string[] mParamList =
    [
        "bJump",
        "bFall",
        "bLand",
        "bMounted",
        "bCarry",
        "bIsFishing",
        "bFishingCast",
        "bFishingCastIdle",
        "bFishingIdle",
        "bFishingReelIn",
        "bFishingStrike",
        "ChopTree",
        "FeedAnimal",
        "Harvest",
        "Water",
        "Milking",
        "bGliding",
        "bSwim",
        "bUWSwim",
        "bUWSwimBrake",
    ];

    /// <summary>Seconds for which the animation state of the child's avatar hasn't changed.</summary>
    public static float mLocalIdleTime;

    private int mPackState;

    static AvatarAnim() => Stage.Resetting += () => mLocalIdleTime = 0;

    public int PackState()
    {
        var packed = 0;
        if (!pHasRig)
            return packed;
        for (var i = 0; i < mParamList.Length; i++)
            if (mAnim!.GetBool(mParamList[i]))
                packed |= 1 << i;
        return packed;
    }

    /// <summary>Applies a packed state. From then on, such states determine the animation instead of the avatar's own movement.</summary>
    public void UnpackState(int inPacked)
    {
        mTimedOut = false;
        mUseMMO = true;
        if (!pHasRig)
            return;
        for (var i = 0; i < mParamList.Length; i++)
            mAnim!.Set(mParamList[i], (inPacked >> i & 1) != 0);
        if (mAC != null && !mAC.pPlayerMounted)
            mAnim!.Set("bMounted", false);
    }

    public void ClearState()
    {
        mTimedOut = true;
        ForgetState();
    }

    private void ForgetState()
    {
        if (!pHasRig)
            return;
        foreach (var parameter in mParamList)
            mAnim!.Set(parameter, false);
    }

    private void CountIdleTime()
    {
        var packed = PackState();
        mLocalIdleTime = packed == mPackState ? mLocalIdleTime + Clock.Delta : 0;
        mPackState = packed;
    }
}
