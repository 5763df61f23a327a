/*
 * Reacts to what happens while the pet plays: an item has loaded, an action or walk has ended,
 * stroking begins or stops. A loaded item enters at OnItemReady, which refuses it or creates it
 * and hands it to OnSelectedItemInstantiated; that puts it in the child's hand, prepares it by
 * type and calls the pet to a suitable place. Walks end in AIDirectiveDone with the AI and in
 * MoveToDone without it, and both finish a game of fetch through BringBack. The methods share the
 * tray's state, such as pObjectInHand and the timer for the next walk home, with the rest of the
 * manager.
 */
namespace DEZidaz.Pet.Activity;

using System.Collections;
using DEZidaz.AI;
using DEZidaz.CommonInventory;

/// <summary>Messages from the pet and its AI during play.</summary>
public partial class PetPlayManager
{
    /// <summary>Seconds that the pet looks around after a meal before it turns back to the child.</summary>
    private const float AfterMeal = .25f;
    private static readonly Vector3 BrushTurn = new(-20, -70, 20);
    private static readonly Vector3 ToChild = new(0, 180, 0);

    /// <summary>Called when the pet has finished an action with an item.</summary>
    public virtual void OnActionDone(PetActions inAction)
    {
        // Runs for every action, including those without a case below. FETCHBALL is one of them,
        // because BringBack does its counting.
        mPetUI.ResetNextHomeTimer();
        ZVDebug.Log($"Action is done {inAction}");
        switch (inAction)
        {
            case PetActions.EATBOTTLE or PetActions.EATCUP or PetActions.EATBOWL or PetActions.BREATHACTION:
                Celebrate(Fed);
                if (FirstCare.IsDue(mPet.pData))
                    Speech.Say(_FirstMealVO);
                Count(inAction);
                mPetUI.DropObject(inAction != PetActions.EATBOWL);
                // Removing a handler that was never added does nothing, so this is fine for cups
                // and bowls too. It keeps a bottle's handler from staying attached for the next
                // meal.
                mPet.OnDrinkIdleAnimationDone -= OnDrinkIdleDone;
                // Turns the pet from wherever it faces back to its home rotation. At speed 1 this
                // takes about a second after the 0.25 second pause, and the tray is enabled when
                // the turn ends.
                if (inAction != PetActions.EATCUP && mPetUI.GetHomeObject() is { } home)
                    StartRoutine(
                        Turn(true, () => EnableUI(true), mPet.transform.Rotation, home.Transform.Rotation, 1, AfterMeal)
                    );
                mPetUI.ConsumeItem(true);
                break;
            case PetActions.CHEWTOY:
                Celebrate(Played);
                Count(inAction);
                mPetUI.DropObject(false);
                mPetUI.ConsumeItem(true);
                break;
            case PetActions.TOW:
                Celebrate(Played);
                mPetUI.DropObject(true);
                mPetUI.SnapToHome();
                break;
            case PetActions.REFUSE:
                mPetUI.pSelectedItem = null;
                mPetUI.DropObject(true);
                mPetUI.ConsumeItem(false);
                break;
        }
    }

    public void OnPettingStart()
    {
        Effects.Play(_HappySFX);
        Pet(true);
    }

    public void OnPettingEnd() => Pet(false);

    /// <summary>Called when the pet's AI has completed a goal.</summary>
    public void AIDirectiveDone(AIGoal inGoal)
    {
        if (inGoal.mAction is WyrmlingPickUp)
        {
            mPetBall?.DoPickup();
            mPetUI.ResetHomeAI();
            return;
        }
        // Only a walk that ends at the current home counts. The null test matters because a
        // missing goal object would otherwise equal a missing home. A thrown ball without a parent
        // isn't being carried yet, so the pet's arrival doesn't end the game.
        if (
            inGoal.mAction is not PetMoveTo
            || inGoal.mGoalObject == null
            || inGoal.mGoalObject != mPetUI.GetHomeObject()
            || mPetBall is { pBallWasThrown: true } thrown && thrown.Owner.Parent == null
        )
            return;
        if (mPetBall is { } ball && ball.Owner.Parent != null)
            BringBack(ball);
        // The pet was already at home and is being stroked.
        if (mPet.GetState() == Character_State.petting)
            return;
        mPet.SetState(Character_State.idle);
        mPetUI.StepToHome();
        if (mPetLaser != null)
            Celebrate(Played);
        else
            mPetUI.LookAtHand();
    }

    /// <summary>
    /// Called at the end of each walk. Only relevant without the AI, when the toys themselves move the pet.
    /// </summary>
    public void MoveToDone(SceneObject? inTarget)
    {
        if (mPetUI._UseAI)
            return;
        // With a ball this is reached twice per throw. The walk to the ball ends while it has no
        // parent, so it is picked up and the pet goes home; the second walk ends with the ball
        // attached, so it is brought back. Everything else just leaves the pet idle.
        if (mPetUI.pObjectinHandType != PetToyType.BALL || mPetUI.mObjectAttachToMouse || mPetBall is not { } ball)
        {
            mPet.SetState(Character_State.idle);
            mPetUI.LookAtHand();
        }
        else if (ball.Owner.Parent == null)
        {
            ball.DoPickup();
            mPetUI.GoHome();
            mPet.StopLookAtObject();
        }
        else
        {
            BringBack(ball);
            mPet.SetState(Character_State.idle);
        }
    }

    /// <summary>Called when the selected item has been loaded and instantiated.</summary>
    public virtual void OnSelectedItemInstantiated(SceneObject inThing, PetToyType inType)
    {
        EnableUI(true);
        mPet.SetCanBePetted(inType is PetToyType.TOW or PetToyType.BRUSH);
        if (inType != PetToyType.TOW)
        {
            // LetGo waits a frame before it uses the item, by which time HoldObject and Prepare
            // below have run.
            if (mLetGoAt is { } place)
                StartRoutine(LetGo(inThing, inType, place));
            mPetUI.HoldObject(inThing, inType, true);
            Prepare(inThing, inType);
        }
        else if (!OfferRope(inThing))
        {
            _CrossVO.Play(Owner);
            return;
        }
        CallPet(inType);
        mPetUI.ResetNextHomeTimer();
        // OnItemSelected paused the timer while loading. This keeps it paused for the rope, ball
        // and laser, and lets it run again for other items.
        mPetUI.mNextHomeTimerPaused = inType is PetToyType.TOW or PetToyType.BALL or PetToyType.LASER;
        TutorialManagerPetPlay.pInstance?.TutorialManagerAsyncMessage("ThingTaken");
        if (FindHint(inType) is { } hint)
            SayNext(hint, () =>
                mPetUI.pObjectinHandType == inType
                && (mPetUI.mObjectAttachToMouse || inType == PetToyType.TOW)
                && mPetUI.pGivenObject == null
            );
    }

    public void BringBack(PetBall ball)
    {
        // Must be read before DoReturn, which clears the flag. The ball's own countdown also ends
        // here, so a throw counts even if the pet never reached the ball.
        if (ball.pBallWasThrown)
            Celebrate(Played);
        AIEntity.GetObjectAIEntity(ball.Owner).OrNull()?.DisableAI();
        ball.DoReturn();
        mPetUI.mObjectAttachToMouse = true;
        ball.Transform.LocalScale = new Vector3(_BallInHandScale);
        Count(PetActions.FETCHBALL);
        EnableUI(true);
    }

    /// <summary>
    /// Handles an item that was dragged out of the tray: it is given to the pet if released over it, and a ball is
    /// thrown.
    /// </summary>
    private IEnumerator LetGo(SceneObject thing, PetToyType type, Vector2 place)
    {
        thing.Transform.Position = mPetUI._Camera.ScreenToWorld(new Vector3(place, UiPetPlaySelect.Reach));
        // A toy isn't initialized until its first tick.
        yield return null;
        // During the wait the item may have been destroyed or replaced by another choice.
        if (thing == null || thing != mPetUI.pObjectInHand)
            yield break;
        // A ball is thrown at the release point, even over the pet. For other items the pet's
        // present position is passed instead: OnItemSelected judged the release and then snapped
        // the pet home, so the old point may now miss it and ActivateToy would put the item back.
        // Brush and laser stay in the hand.
        if (type == PetToyType.BALL)
            ActivateToy(place);
        else if (mIsGiven && type is not (PetToyType.BRUSH or PetToyType.LASER))
            ActivateToy(FindPet());
    }

    /// <summary>Starts a tug of war; returns false if the pet refuses.</summary>
    private bool OfferRope(SceneObject rope)
    {
        // The rope skips HoldObject, so it is registered as the object in hand here, even if the
        // pet then refuses.
        mPetUI.pObjectInHand = rope;
        var isPulling = mPet.SetTOW(rope.Transform);
        if (isPulling)
            rope.Get<PetRope>()?.Initialize(mPetUI);
        mPetUI.OnTOWStarted();
        return isPulling;
    }

    private void Prepare(SceneObject thing, PetToyType type)
    {
        var view = mPetUI._Camera.Transform;
        if (type == PetToyType.BRUSH)
        {
            thing.Transform.Rotation = view.Rotation * Maths.Turn(BrushTurn);
            mPet.SetBrush(thing.Transform);
            thing.Get<VuduvavivPetBrush>()?.Initialize(mPetUI);
        }
        else if (type == PetToyType.CHEWTOY)
        {
            thing.Transform.Rotation = view.Rotation * Maths.Turn(ToChild);
        }
        else if (type == PetToyType.BALL && thing.Get<PetBall>() is { } ball)
        {
            if (mPetUI._UseAI && AIEntity.AttachAI(thing, "PfAIBall") is { } mind)
            {
                // The AI stays off while the ball is held; Attract enables it shortly after a
                // throw.
                mind.DisableAI();
                mind.pMessageObject = Owner;
            }
            mPetBall = ball;
            ball.Initialize(mPetUI);
            thing.Transform.LocalScale = new Vector3(_BallInHandScale);
        }
        else if (type == PetToyType.LASER && thing.Get<PetToy>() is { } laser)
        {
            mPetLaser = laser;
            laser.Initialize(mPetUI);
        }
    }

    /// <summary>
    /// Sends the pet to the place for this type of toy: near the camera for items that the child holds, on the grass
    /// for the others.
    /// </summary>
    private void CallPet(PetToyType type)
    {
        // Brush and ball bring the pet near, and the laser sends it onto the grass. For the rest
        // the pet isn't sent anywhere; the home is just moved to the near place if the two are
        // face to face.
        var comesNear = type is PetToyType.BRUSH or PetToyType.BALL;
        if (comesNear && mPetUI.SetHome(UiPetPlaySelect.Near, true))
            mPetUI.GoHome();
        else if (type == PetToyType.LASER && mPetUI.SetHome(UiPetPlaySelect.OnGrass, true))
            mPetUI.GoHome();
        else if (!comesNear && mPetUI.pIsFaceToFace)
            mPetUI.SetHome(UiPetPlaySelect.Near, false);
    }

    private void OnItemReady()
    {
        if (mLoadingItem == null || mLoadingItem.pData is not InventorySelectItemData entry)
            return;
        var type = GetType(entry.pItemData);
        mPet.SetBrush(null);
        // Checked before the object is made, so a refused toy never appears. Food isn't tested
        // here, because the pet accepts or refuses it in ApplyObject.
        if (
            type is PetToyType.TOW or PetToyType.BALL or PetToyType.CHEWTOY or PetToyType.LASER
            && !mPet.IsActionAllowed(GetAction(type))
        )
        {
            Refuse(GetAction(type));
            return;
        }
        if (m3DData.Make(type, entry.pItemData.GetAttribute("Play", "")) is not { } thing)
        {
            EnableUI(true);
            mPetUI.ConsumeItem(false);
            return;
        }
        // Keeps the item from colliding with the pet's own click collider when it is held against
        // or thrown past the pet.
        if (thing.GetBelow<Collider>() is { } own && mPet.pClickCollider is { } body)
            PhysicsWorld.Ignore(own, body);
        // Releases any earlier rope. This has to precede the next call, which may attach a new
        // one.
        mPet.SetTOW(null);
        OnSelectedItemInstantiated(thing, type);
    }

    private void Refuse(PetActions action)
    {
        mPet.SetCanBePetted(false);
        // Picks the voice-over by whether the hunger meter can pay for the action. With a cost of
        // -0.2, a meter at 0.1 plays the hunger line and one at 0.5 the tired line; an action
        // without a hunger entry also plays the tired line.
        var hunger = Array.Find(mPet._ActionMeterData, effect =>
            effect._Action == action && effect._MeterType == RaisedPetMeterType.HUNGER
        );
        if (hunger != null && mPet.GetMeterValue(RaisedPetMeterType.HUNGER) < MathF.Abs(hunger._Delta))
            m_HungerVo.Play(Owner);
        else
            _TiredVO.Play(Owner);
        mPet.ShowRefusal();
    }

    private void Count(PetActions action)
    {
        mPetUI.pSelectedItem = null;
        mPet.UpdateActionMeters(action, 1, true);
    }

    private void Pet(bool begins)
    {
        if (mPetUI.pIsFaceToFace)
            mPetUI.SetHome(UiPetPlaySelect.Near, false);
        // Stops the pet from being sent home while it is stroked, and restarts the timer when
        // stroking ends.
        mPetUI.mNextHomeTimerPaused = begins;
    }
}
