namespace DEZidaz.Avatar;

/// <summary>What an avatar does, packed into one number.</summary>
public partial class AvatarAnim
{
    /// <summary>Each has the bit of its place.</summary>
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

    /// <summary>Seconds that the child's figure has done the same.</summary>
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

    /// <summary>From now on only this tells what the avatar does.</summary>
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
