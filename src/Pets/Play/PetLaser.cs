namespace DEZidaz.Pet.Activity;

/// <summary>Throws a spot of light on the grass, which the pet wants to catch.</summary>
public class PetLaser : PetToy
{
    private const float Range = 50;
    private const float Above = .02f;
    private const float Near = .25f;

    /// <summary>Metres from where the pet waits: it shall stay in sight.</summary>
    private const float Farthest = 2.2f;

    public SceneObject _LaserPointer;

    /// <summary>Seconds of a chase that count as one game.</summary>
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
        // It stays on the grass when the torch turns.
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
        // It has caught the light.
        if (pet.GetState() == Character_State.move && pet.GetMoveToTransform() == null)
            pet.SetState(Character_State.idle);
        if (mPlayTimer <= 0 || (mPlayTimer -= Clock.Delta) > 0)
            return;
        pet.UpdateActionMeters(PetActions.FOLLOWLASER, 1, true);
        tray._PetPlayManager.Owner.Send("SetAchievement", PetPlayManager.Played);
        tray.ReAttachToy(PetActions.FOLLOWLASER);
    }

    /// <summary>False where there is no ground.</summary>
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
