namespace DEZidaz.Pet.Activity;

/// <summary>Torch that casts a spot of light on the grass, which the pet chases.</summary>
public class PetLaser : PetToy
{
    private const float Range = 50;
    private const float Above = .02f;
    private const float Near = .25f;

    /// <summary>Maximum distance in meters of the spot from the pet's waiting place, to keep the pet in view.</summary>
    private const float Farthest = 2.2f;

    public SceneObject _LaserPointer;

    /// <summary>Seconds of chasing that count as one game.</summary>
    public float _MinPlayTimer = 5;

    private float mPlayTimer;

    public override void DropObject()
    {
        base.DropObject();
        OnExit();
    }

    public override void OnDropObject()
    {
        base.OnDropObject();
        OnExit();
    }

    public void OnExit()
    {
        if (mPlayUI?.pPet is not { } pet)
            return;
        pet.SetState(Character_State.idle);
        mPlayUI.GoHome();
    }

    protected override void Start()
    {
        base.Start();
        // Detached, so that the spot doesn't rotate with the torch.
        _LaserPointer.SetParent(null);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Destroy(_LaserPointer);
    }

    protected override void Update()
    {
        if (mPlayUI is not { } tray || tray.pPet is not { } pet)
            return;
        _LaserPointer.Active = Inputs.IsMouseHeld(0) && Shine(tray);
        if (_LaserPointer.Active)
        {
            pet.StopLookAtObject();
            if (mPlayTimer <= 0)
                mPlayTimer = _MinPlayTimer;
            Chase(pet);
        }
        // The pet has reached the spot.
        if (pet.GetState() == Character_State.move && pet.GetMoveToTransform() == null)
            pet.SetState(Character_State.idle);
        if (mPlayTimer <= 0 || (mPlayTimer -= Clock.Delta) > 0)
            return;
        pet.UpdateActionMeters(PetActions.FOLLOWLASER, 1, true);
        tray._PetPlayManager.Owner.Send("SetAchievement", PetPlayManager.Played);
        tray.ReAttachToy(PetActions.FOLLOWLASER);
    }

    /// <summary>Raycasts from the pointer to place the spot; returns false if it doesn't hit the ground.</summary>
    private bool Shine(UiPetPlaySelect tray)
    {
        if (
            !PhysicsWorld.Ray(
                tray._Camera.ScreenRay(Inputs.PointerPosition),
                out var ground,
                Range,
                Utilities.GetGroundRayCheckLayers()
            )
        )
            return false;
        var point = ground.Point;
        if (
            tray.GetHomeObject() is { } home
            && Vector3.Distance(point, home.Transform.Position) is > Farthest and var far
        )
            point = Vector3.Lerp(home.Transform.Position, point, Farthest / far);
        Transform.LookAt(point);
        _LaserPointer.Transform.Position = point + ground.Normal * Above;
        return true;
    }

    private void Chase(RaisedPet pet)
    {
        var spot = _LaserPointer.Transform;
        if (
            pet.GetState() == Character_State.move
            || Vector3.Distance(spot.Position, pet.transform.Position) < Near + pet._MoveEndRange
        )
            return;
        pet.SetMoveSpeed(pet._RunSpeed);
        pet.DoMoveTo(spot, false, false);
    }
}
