/*
 * Takes a ball from the child's hand to the pet and back through three states: Throw makes it
 * fetched, DoPickup pickuped, and DoReturn onHand again. Update runs one countdown for all of
 * them, which puts an idle ball away or ends a throw that takes too long through
 * PetPlayManager.BringBack. Without the AI, Update also sends the pet after the ball; with it, the
 * behavior tree polls WaitForThrowBall.
 */
namespace DEZidaz.Pet.Activity;

using DEZidaz.AI;

/// <summary>Ball for playing fetch: the child throws it, and the pet brings it back.</summary>
public class PetBall : PetToy
{
    /// <summary>Seconds without a touch after which the ball is put away.</summary>
    private const float IdleTimeout = 10;

    /// <summary>Seconds after which a thrown ball returns by itself, wherever it is.</summary>
    private const float Longest = 12;

    /// <summary>Distance in meters beyond which the pet runs after the ball.</summary>
    private const float Far = 1.8f;

    /// <summary>Minimum torque applied when it is thrown.</summary>
    private const float Spin = 10;

    public SoundClip? SFXTossBall;
    public SoundClip? SFXPickupBall;
    public SoundClip? SFXReturnBall;
    public AIBehavior? _MoveToBallBehaviour;

    private Body? mRigidBody;
    private float mBallTimer = IdleTimeout;

    [NotInScene]
    public Ball_State mBallState { get; private set; }

    /// <summary>
    /// Set by PetPlayManager after Throw and cleared by DoReturn, so it stays true while the pet
    /// carries the ball.
    /// </summary>
    [NotInScene]
    public bool pBallWasThrown { get; set; }

    [Living]
    private RaisedPet? mPet => mPlayUI?.pPet;

    public void Throw(Vector3 inSpeed, Vector3 inAxis)
    {
        mBallState = Ball_State.fetched;
        mBallTimer = Longest;
        Effects.Play(SFXTossBall);
        // Must come before the null check, since it looks up the body, and before the velocity,
        // since a kinematic body isn't moved by it. Without a body the ball stays put, but the
        // countdown still returns it.
        EnablePhysics(true);
        if (mRigidBody == null)
            return;
        mRigidBody.Velocity = inSpeed;
        // The random share scales the torque between 10 and 20 times the axis; a draw of 0.5 gives
        // 15.
        mRigidBody.AddTorque(inAxis * (Spin + Spin * Chance.Range(0f, 1f)));
    }

    public void DoReturn()
    {
        if (mPet is { } pet)
            pet._NoWalk = false;
        Owner.SetParent(null);
        mBallState = Ball_State.onHand;
        mBallTimer = IdleTimeout;
        pBallWasThrown = false;
        Effects.Play(SFXReturnBall);
        EnablePhysics(false);
        mPlayUI?.HoldObject(Owner, PetToyType.BALL, true);
        mPet?.SetState(Character_State.idle);
        mPlayUI?.StepToHome();
        mPlayUI?.LookAtHand();
    }

    public void DoPickup()
    {
        mBallState = Ball_State.pickuped;
        mPet?.SetMoveSpeed(0);
        EnablePhysics(false);
        mPet?.DoPickUp(Transform);
        if (_MoveToBallBehaviour != null)
            _MoveToBallBehaviour.SetState(AIBehaviorState.INACTIVE);
        Effects.Play(SFXPickupBall);
    }

    public void EnablePhysics(bool inOn)
    {
        if (mRigidBody == null)
            mRigidBody = Get<Body>();
        if (mRigidBody != null)
            mRigidBody.IsKinematic = !inOn;
    }

    /// <summary>Called by a function node in the ball's own behavior tree.</summary>
    public void WaitForThrowBall(AIActor inActor) =>
        inActor.BehaviorFunctionCallResult = pBallWasThrown ? AIBehaviorState.COMPLETED : AIBehaviorState.ACTIVE;

    protected override void Start()
    {
        base.Start();
        mBallState = Ball_State.onHand;
        EnablePhysics(false);
    }

    protected override void Update()
    {
        if (mPlayUI is not { } tray || mPet is not { } pet)
            return;
        // Requiring an idle pet keeps the walk from being restarted each frame. _NoWalk then stays
        // set until DoReturn clears it.
        if (
            mBallState == Ball_State.fetched
            && !tray._UseAI
            && pet.GetState() == Character_State.idle
            && AIEvaluator.Dist2D(Transform, pet.transform) > Far
        )
        {
            pet._NoWalk = true;
            pet.SetMoveSpeed(pet._RunSpeed);
            pet.DoMoveTo(Transform, false, false);
            tray.SetHome(UiPetPlaySelect.Near, false);
        }
        var isAway = mBallState is Ball_State.fetched or Ball_State.pickuped;
        // In the hand, a touch or an exclusive screen pauses the countdown without restarting it:
        // after 4 idle seconds, 6 remain. A ball that is away ignores both.
        if (mBallState == Ball_State.fetched)
            pet.SetMoveSpeed(pet._RunSpeed);
        else if (!isAway && (Inputs.IsMouseHeld(0) || UI._GlobalExclusiveUI != null))
            return;
        // Lets the code below run once, in the frame that crosses zero: 0.01 left minus 0.02
        // passes, and the next frame stops at the first test.
        if (mBallTimer <= 0 || (mBallTimer -= Clock.Delta) > 0)
            return;
        if (isAway)
        {
            tray._PetPlayManager.BringBack(this);
            return;
        }
        tray.DropObject(true);
        tray.ResetNextHomeTimer();
    }
}
