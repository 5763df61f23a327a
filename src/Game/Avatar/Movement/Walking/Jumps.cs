namespace DEZidaz.Avatar;

/// <summary>Jumps of an avatar, from the request to the landing, and the animations of falls.</summary>
internal sealed class Jumps(AvatarController figure)
{
    /// <summary>Fraction of its height that a jump has if the avatar carries something.</summary>
    private const float LoadedHeight = .25f;

    private bool mIsWanted;
    private ISound? mSound;

    /// <summary>True once the avatar stands on its feet again.</summary>
    public bool IsReady { get; private set; }

    private AvatarJump? Values => figure.pCurrentStateData?._JumpValues;

    /// <summary>Requests a jump in the next tick.</summary>
    public void Ask(ISound? sound)
    {
        if (mIsWanted)
            return;
        mIsWanted = true;
        mSound = sound;
    }

    public void Forget() => mIsWanted = false;

    /// <summary>Returns the take-off speed for a jump of a certain height.</summary>
    public float GetSpeed(float height) =>
        MathF.Sqrt(2 * height * MathF.Abs(figure.pGravityMultiplier * figure.pGravity));

    /// <summary>Jumps if that is requested and possible: from the ground, or out of the water.</summary>
    /// <param name="isHeld">True if something keeps the avatar down.</param>
    /// <param name="isLoaded">True if the avatar carries something.</param>
    public void TakeOff(bool isHeld, bool isLoaded)
    {
        if (!mIsWanted)
            return;
        var sound = mSound;
        mIsWanted = false;
        mSound = null;
        var isSwimming = figure.pSubState == AvatarSubState.SWIMMING;
        if (!isSwimming && !(figure.OnGround() && IsReady && !isHeld))
            return;
        IsReady = false;
        TellPet(true);
        if (isSwimming)
            figure.pSubState = AvatarSubState.NORMAL;
        if (Values is not { } jump)
            return;
        var speed = GetSpeed(jump._MinJumpHeight * (isLoaded ? LoadedHeight : 1));
        figure.pVelocity = figure.pVelocity with { Y = speed };
        figure.pState = AvatarState.FALLING;
        if (AvatarJump.Draw(jump._JumpAnimData) is { } look)
            jump.LookLike(look);
        figure.Straighten();
        sound?.Play(true);
    }

    public void Land()
    {
        if (IsReady || Values is not { _JumpAnim.Length: > 0 })
            return;
        IsReady = true;
        TellPet(false);
    }

    /// <summary>Called when the avatar has left the ground, by a jump or over an edge.</summary>
    public void Fall()
    {
        if (figure.pState is AvatarState.JUMPBACK or AvatarState.TAKEHIT or AvatarState.SPIN or AvatarState.FALLING)
            return;
        figure.pState = AvatarState.FALLING;
        if (
            Values is not { } jump
            || figure.pCurrentAnim == jump._JumpAnim
            || AvatarJump.Draw(jump._NoJumpAnimData) is not { } look
        )
            return;
        jump._FallAnim = look._FallAnim;
        jump._LandAnim = look._LandAnim;
    }

    /// <summary>Recoils from an attack.</summary>
    public void Recoil()
    {
        figure.pState = AvatarState.JUMPBACK;
        var jump = figure.pCurrentStateData?._JumpBack ?? default;
        figure.pVelocity = Vector3.UnitY * GetSpeed(jump.Y) + figure.transform.Forward * jump.Z;
    }

    private void TellPet(bool isJumping)
    {
        if (figure.pPlayerMounted && Companion.pCurrent is { } pet)
            pet.TriggerJumpEvent(isJumping);
    }
}
