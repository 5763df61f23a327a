namespace DEZidaz.Pet;

/// <summary>Tug of war: the pet holds one end of a rope, and the child pulls at the other.</summary>
internal sealed class RopeGame(RaisedPet pet)
{
    private const Character_Action Pulling = Character_Action.userAction1;

    // Look-at point for the pulling finger, in meters: distance from the camera, and height above the finger.
    private const float FingerDistance = 1.2f;
    private const float AboveFinger = .2f;

    /// <summary>Share of the screen's height at the bottom that only has buttons.</summary>
    private const float Tray = .3f;

    /// <summary>Null if there is no game.</summary>
    public Transform? Rope { get; private set; }

    public RopeTimes Times { get; } = new();

    public bool IsPulling => pet.mAction == Pulling && Rope != null;

    /// <summary>Starts a game. The rope becomes a petting part, so that touches on it are detected.</summary>
    public void Begin(Transform rope)
    {
        rope.Owner.Layer = Layers.Number(PetBase.UntouchedByFeet);
        pet.AttachTOW(rope);
        Times.Begin();
        Rope = rope;
        pet.SetSparePart(rope.Owner);
    }

    public void End()
    {
        if (Rope == null)
            return;
        Rope.Owner.SetParent(null);
        StageObject.Destroy(Rope.Owner);
        var counts = Times.Counts;
        Times.End();
        Rope = null;
        if (counts)
            pet.UpdateActionMeters(PetActions.TOW, 1, true);
        pet.SetState(Character_State.idle);
        pet.SetSparePart(null);
    }

    public void Pull(Transform rope)
    {
        pet.DoAction(rope, Pulling);
        pet.PlayAnim("TugOWar", -1, 1, 0);
    }

    /// <summary>Called every tick while the pet pulls.</summary>
    public void GoOn()
    {
        if (Times.Pull(ZVInput.GetMouseButton(0), Clock.Delta))
        {
            LookAtFinger();
            return;
        }
        pet.SetState(Character_State.idle);
        pet.SetLookAtObject(null, true, default);
    }

    /// <summary>Called every tick; ends the game if nobody pulls.</summary>
    public void Wait()
    {
        if (Rope == null || !Times.Wait(Clock.Delta))
            return;
        End();
        pet.Report("OnActionDone", PetActions.TOW);
    }

    private void LookAtFinger()
    {
        var pointer = ZVInput.mousePosition;
        var low = Tray * Screen.Height;
        if (
            pet.mCamera == null
            || pointer.X <= 0
            || pointer.X >= Screen.Width
            || pointer.Y <= low
            || pointer.Y >= low + Screen.Width
        )
            return;
        var finger = pet.mCamera.ScreenToWorld(pointer with { Z = FingerDistance });
        pet.SetLookAt(finger + new Vector3(0, AboveFinger, 0), true);
    }
}
