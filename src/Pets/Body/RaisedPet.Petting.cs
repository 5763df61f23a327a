namespace DEZidaz.Pet;

/// <summary>Enjoys being stroked and brushed where the finger is, lies down when it goes on, and pulls at a rope.</summary>
public partial class RaisedPet
{
    private const Character_Action Pull = Character_Action.userAction1;
    private const float EnoughToLieDown = 2.5f;

    /// <summary>A hand does its coat so much of the good that a brush does.</summary>
    private const float GoodOfHand = .5f;

    /// <summary>Too small to hide what can be stroked.</summary>
    private const float HiddenRadius = .001f;
    private const string LieDown = "LieDownPetting02";
    private const string StrokingCursor = "Activate";
    private const string UsualCursor = "Arrow";

    // Where it looks at the finger that pulls: metres from its camera, and above the finger.
    private const float FingerDistance = 1.2f;
    private const float AboveFinger = .2f;

    /// <summary>Share of the screen's height below which there are only buttons.</summary>
    private const float Tray = .3f;

    /// <summary>The clip for each place where it can be stroked.</summary>
    public string[] _PettingPartAnim;

    [NotInScene]
    public Transform? mTOWObj;

    [NotInScene]
    public Transform? mBrushObj;

    [NotInScene]
    public bool mPettingDown;

    private readonly TugOfWar mTugOfWar = new();
    private bool mHasCursor;

    /// <summary>Seconds until the game with the rope ends by itself.</summary>
    public float mTOWTimer
    {
        get => mTugOfWar.Left;
        set => mTugOfWar.Left = value;
    }

    /// <summary>Seconds of pulling.</summary>
    public float mTOWPlayTime
    {
        get => mTugOfWar.Pulled;
        set => mTugOfWar.Pulled = value;
    }

    /// <summary>Nothing ends the brushing.</summary>
    public void SetBrush(Transform? inBrush) => mBrushObj = inBrush;

    /// <summary>Begins a game, or ends it without a rope; false if the pet refuses.</summary>
    public bool SetTOW(Transform? inRope)
    {
        if (inRope == null)
        {
            if (mTOWObj != null)
                EndTugOfWar(mTOWObj);
            return true;
        }
        if (!Takes(PetToyType.TOW))
            return Refuse(inRope, true);
        inRope.Owner.Layer = Layers.Number(UntouchedByFeet);
        AttachTOW(inRope);
        mTugOfWar.Begin();
        mTOWObj = inRope;
        SetSparePart(inRope.Owner);
        return true;
    }

    public void DoTOW(Transform inRope)
    {
        DoAction(inRope, Pull);
        PlayAnim("TugOWar", -1, 1, 0);
    }

    /// <summary>Empty for a place without one.</summary>
    public string GetPettingAnimName(string inPart)
    {
        if (mPettingDown)
            return LieDown;
        var index = Array.FindIndex(mPettingBones, part => part != null && part.Name == inPart);
        return index >= 0 && index < _PettingPartAnim.Length ? _PettingPartAnim[index] : "";
    }

    public bool DoBrushPetting(string inPart)
    {
        if (GetPettingAnimName(inPart) is not { Length: > 0 } clip)
            return false;
        if (IsAnimationPlaying(clip))
            return true;
        SetLookAtObject(null, true, default);
        PlayAnim(clip, -1, 1, 0);
        return true;
    }

    public override void EnablePetting(bool inOn)
    {
        if (!mCanBePetted)
            return;
        base.EnablePetting(inOn);
        // It is felt for like a part of the pet, but stays in sight.
        if (mTOWObj != null)
            mTOWObj.Owner.Active = true;
        if (pClickCollider is not { } sphere)
            return;
        if (inOn)
        {
            sphere.Radius = HiddenRadius;
        }
        else if (pIsEggling)
        {
            sphere.Radius = pTypeInfo?._EgglingClickRadius ?? sphere.Radius;
        }
        else if (pCurAgeData is { } age)
        {
            sphere.Radius = age._ClickRadius;
            sphere.Center = age._ClickCenter;
        }
    }

    public override void PettingStarted(string inPart)
    {
        base.PettingStarted(inPart);
        ShowStrokingCursor(true);
        if (mBrushObj != null)
            mBrushObj.Owner.Send("StartBrushing");
        Report("OnPettingStart");
    }

    public override bool DoPettingAction(string inPart)
    {
        if (mBrushObj != null || mTOWObj == null)
            return DoBrushPetting(inPart);
        DoTOW(mTOWObj);
        return true;
    }

    public override bool UpdatePetting()
    {
        var goesOn = base.UpdatePetting();
        if (goesOn && mPettingEnergy > EnoughToLieDown)
            mPettingDown = true;
        return goesOn;
    }

    public override bool CheckPetting()
    {
        var isPetted = base.CheckPetting();
        ShowStrokingCursor(isPetted);
        return isPetted;
    }

    public override void ProcessPettingEnded(string inPart)
    {
        base.ProcessPettingEnded(inPart);
        ShowStrokingCursor(false);
        if (mBrushObj != null)
        {
            mBrushObj.Owner.Send("StopBrushing", false);
            return;
        }
        if (mTOWObj != null)
            return;
        if (pIsEggling)
            UpdateActionMeters(PetActions.TICKLE, 1, true);
        else
            UpdateActionMeters(PetActions.BRUSH, GoodOfHand, true);
        Report("OnPettingEnd");
        mPettingDown = false;
    }

    public override void RepeatAction()
    {
        var isPulling = mAction == Pull && mTOWObj != null;
        base.RepeatAction();
        if (!isPulling || mState != Character_State.action)
            return;
        if (mTugOfWar.Pull(ZVInput.GetMouseButton(0), Clock.Delta))
        {
            LookAtPointer();
            return;
        }
        SetState(Character_State.idle);
        SetLookAtObject(null, true, default);
    }

    // Others may have changed it meanwhile: it is put back only once.
    private void ShowStrokingCursor(bool on)
    {
        if (on != mHasCursor)
            UICursorManager.SetCursor(on ? StrokingCursor : UsualCursor, true);
        mHasCursor = on;
    }

    /// <summary>The rope is felt for like a part of the pet.</summary>
    private void SetSparePart(SceneObject? rope)
    {
        if (mNumPettingBones < mPettingBones.Length)
            mPettingBones[mNumPettingBones] = rope;
    }

    private void UpdateTugOfWar()
    {
        if (mTOWObj == null || !mTugOfWar.Wait(Clock.Delta))
            return;
        SetTOW(null);
        Report("OnActionDone", PetActions.TOW);
    }

    private void EndTugOfWar(Transform rope)
    {
        rope.Owner.SetParent(null);
        Destroy(rope.Owner);
        var counts = mTugOfWar.Counts;
        mTugOfWar.End();
        mTOWObj = null;
        if (counts)
            UpdateActionMeters(PetActions.TOW, 1, true);
        SetState(Character_State.idle);
        SetSparePart(null);
    }

    private void LookAtPointer()
    {
        var pointer = ZVInput.mousePosition;
        var low = Tray * Screen.Height;
        if (
            mCamera == null
            || pointer.X <= 0
            || pointer.X >= Screen.Width
            || pointer.Y <= low
            || pointer.Y >= low + Screen.Width
        )
            return;
        SetLookAt(mCamera.ScreenToWorld(pointer with { Z = FingerDistance }) + new Vector3(0, AboveFinger, 0), true);
    }
}
