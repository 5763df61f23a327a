/*
 * Replaces gravity, jump height and air speed in the avatar's state data for one medium, and later
 * writes the remembered values back. SetOrCreate finds or adds the component, and Set then writes
 * the new values. The countdown needs a separate OnStartTimer after Set, because Set stops any
 * running one. Timeout and scene load both end in OnRemove, which restores the values and destroys
 * the component.
 */
namespace DEZidaz.Avatar;

/// <summary>
/// Temporary override of an avatar's gravity and jumps in one medium. It is a component of the avatar, one for each medium.
/// </summary>
public class AvatarStateOverride : Component
{
    public AvatarSubState _State;
    public bool _RemoveOnLevelLoad = true;
    public bool _RunTimer;

    /// <summary>Seconds after <see cref="OnStartTimer"/> at which the override ends.</summary>
    public float _Timeout = 30;
    public float _PreviousGravity;
    /// <summary>
    /// Stays at -1 if FindOrCreate finds no state data for the medium.
    /// </summary>
    public float _PreviousJumpHeight = -1;
    public float _PreviousMaxAirSpeed;
    public double _EndTime = double.PositiveInfinity;

    public static AvatarStateOverride? FindOverride(SceneObject? inAvatar, AvatarSubState inState)
    {
        if (inAvatar != null)
            return inAvatar.GetAll<AvatarStateOverride>().Find(one => one != null && one._State == inState);
        Log.Error("ERROR: AVSTATEOVERRIDE FIND CALLED WITH NULL AVATAR OBJECT!!");
        return null;
    }

    /// <summary>Returns the override for a medium. A new one remembers the current values.</summary>
    public static AvatarStateOverride? FindOrCreate(SceneObject? inAvatar, AvatarSubState inState)
    {
        // An existing override keeps the values it remembered first. Reading them again here would
        // record the overridden ones, and OnRemove could no longer restore the earlier state.
        if (FindOverride(inAvatar, inState) is { } known)
            return known;
        if (inAvatar == null)
            return null;
        if (inAvatar.Get<AvatarController>() is not { } controller)
        {
            Log.Error("ERROR: AVSTATEOVERRIDE CREATE CALLED WITH NULL AVATAR CONTROLLER: " + inAvatar.Name);
            return null;
        }
        var created = inAvatar.Add<AvatarStateOverride>();
        created._State = inState;
        if (controller.FindStateData(inState) is { } data)
        {
            created._PreviousGravity = data._Gravity;
            created._PreviousJumpHeight = data._JumpValues._MaxJumpHeight;
            created._PreviousMaxAirSpeed = data._MaxAirSpeed;
        }
        return created;
    }

    public static AvatarStateOverride? SetOrCreate(
        SceneObject? inAvatar,
        AvatarSubState inState,
        bool inRemoveOnLevelLoad,
        float inTimeout,
        float inGravity,
        float inJumpHeight,
        float inMaxAirSpeed
    )
    {
        var found = FindOrCreate(inAvatar, inState);
        if (found != null)
            found.Set(inRemoveOnLevelLoad, inTimeout, inGravity, inJumpHeight, inMaxAirSpeed);
        return found;
    }

    public void Set(bool inRemoveOnLevelLoad, float inTimeout, float inGravity, float inJumpHeight, float inMaxAirSpeed)
    {
        // Stops a countdown left from an earlier use, which would otherwise end the new values at
        // the old time.
        OnResetTimer();
        _RemoveOnLevelLoad = inRemoveOnLevelLoad;
        _Timeout = inTimeout;
        if (!Write(inGravity, inJumpHeight, inMaxAirSpeed))
            Log.Error("ERROR: AVSTATEOVERRIDE SET CALLED WITH NULL AVATAR CONTROLLER!!");
    }

    public void OnStartTimer()
    {
        _RunTimer = true;
        // The end is fixed here from the current timeout: started at 100 with a timeout of 30, the
        // override ends at 130. Changing _Timeout afterwards doesn't move it.
        _EndTime = Clock.Game + _Timeout;
    }

    public void OnResetTimer()
    {
        _RunTimer = false;
        _EndTime = double.PositiveInfinity;
    }

    public void OnRemove()
    {
        // Has to run before the component is destroyed, as the remembered values exist only in its
        // fields.
        Write(_PreviousGravity, _PreviousJumpHeight, _PreviousMaxAirSpeed);
        Destroy(this);
    }

    protected override void Update()
    {
        if (_RunTimer && Clock.Game >= _EndTime)
            OnRemove();
    }

    protected override void OnSceneLoaded(string name, bool added)
    {
        if (Enabled && _RemoveOnLevelLoad)
            OnRemove();
    }

    /// <summary>Writes the values to the working record, and to the copy that the avatar is using.</summary>
    private bool Write(float gravity, float jumpHeight, float airSpeed)
    {
        if (Get<AvatarController>() is not { } controller)
            return false;
        foreach (var data in new[] { controller.FindStateData(_State), controller.pCurrentStateData })
        {
            // Skips a missing record, since null never equals a state, and also the current record
            // while the avatar is in another medium, whose values must stay untouched.
            if (data?._State != _State)
                continue;
            data._Gravity = gravity;
            data._MaxAirSpeed = airSpeed;
            data._JumpValues._MinJumpHeight = data._JumpValues._MaxJumpHeight = jumpHeight;
        }
        // True means only that a controller exists, even if neither record matched.
        return true;
    }
}
