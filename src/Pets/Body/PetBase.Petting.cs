namespace DEZidaz.Pet;

/// <summary>
/// Petting: trigger spheres on the bones detect the finger, and its movement builds up the energy of the gesture.
/// </summary>
public partial class PetBase
{
    /// <summary>Layer that ground checks ignore.</summary>
    internal const string UntouchedByFeet = "IgnoreGroundRay";

    private const float MostEnergy = 3;
    private const float PixelsPerEnergy = 300;

    /// <summary>Range in meters of the touch raycast.</summary>
    private const float Reach = 100;

    /// <summary>
    /// Distance in pixels that the finger may miss the pet by, for instance between head and back, without ending the
    /// gesture.
    /// </summary>
    private const float Near = 200;

    [NotInScene]
    public float mPettingEnergy;

    /// <summary>True if the current activity allows petting.</summary>
    [NotInScene]
    public bool mCanBePetted;

    [NotInScene]
    public bool mPettingAllowed;

    [NotInScene]
    public SceneObject?[] mPettingBones = [];

    [NotInScene]
    public int mNumPettingBones;

    [NotInScene]
    public Vector3 mOldPettingMousePos;

    [NotInScene]
    public bool mMouseOverPettingParts;

    /// <summary>Name of the part being petted; empty for none.</summary>
    [NotInScene]
    public string mPettingPartName = "";

    private int mStrokingFinger;

    public bool pIsPetting { get; set; }

    public void SetPettingBone(string inBoneName, string inColliderName, Vector3 inOffset, float inRadius)
    {
        if (FindBoneTransform(inBoneName) is not { } bone)
        {
            Log.Error($"Wyrmling petting bone {inBoneName} not found.");
            return;
        }
        var part = new SceneObject(inColliderName) { Layer = Layers.Number(UntouchedByFeet) };
        part.Add<PettingPart>();
        var sphere = part.Add<SphereCollider>();
        sphere.Radius = inRadius;
        sphere.IsTrigger = true;
        if (mNumPettingBones >= mPettingBones.Length)
            Array.Resize(ref mPettingBones, mNumPettingBones + 1);
        mPettingBones[mNumPettingBones++] = part;
        AttachObject(bone, part, inOffset, 1);
        part.Active = mPettingAllowed;
    }

    public void SetCanBePetted(bool inOn)
    {
        if (!inOn)
            EnablePetting(false);
        mCanBePetted = inOn;
        if (inOn && mState == Character_State.idle)
            EnablePetting(true);
    }

    public virtual void EnablePetting(bool inOn)
    {
        if (!mCanBePetted)
            return;
        if (!inOn)
        {
            if (pIsPetting)
                ProcessPettingEnded(mPettingPartName);
            if (mState == Character_State.petting)
                SetState(Character_State.idle);
        }
        mPettingAllowed = inOn;
        foreach (var part in mPettingBones.AsSpan(0, Math.Min(mNumPettingBones, mPettingBones.Length)))
            if (part != null)
                part.Active = inOn;
    }

    /// <summary>Reacts to the touch of a part; returns false if it has no reaction.</summary>
    public virtual bool DoPettingAction(string inPart) => true;

    public virtual void ProcessPettingEnded(string inPart)
    {
        pIsPetting = false;
        mPettingPartName = "";
        SetState(Character_State.idle);
    }

    public virtual void PettingStarted(string inPart)
    {
        mOldPettingMousePos = ZVInput.mousePosition;
        pIsPetting = true;
        SetState(Character_State.petting);
        mPettingEnergy = Math.Max(mPettingEnergy, 0);
        EnablePetting(true);
    }

    public virtual bool ProcessPetted(string inPart)
    {
        var isFirst = mPettingPartName.Length == 0 && mState != Character_State.petting;
        mPettingPartName = inPart;
        if (isFirst)
            PettingStarted(inPart);
        return DoPettingAction(inPart);
    }

    /// <summary>Updates the gesture; returns false once it has ended.</summary>
    public virtual bool UpdatePetting()
    {
        if (!mCanBePetted)
            return false;
        var isTouching = FindFinger(out var finger);
        if (CheckPetting())
        {
            mPettingEnergy = Math.Min(
                mPettingEnergy + Vector3.Distance(finger, mOldPettingMousePos) / PixelsPerEnergy,
                MostEnergy
            );
            mOldPettingMousePos = finger;
            return true;
        }
        mPettingEnergy = Math.Max(mPettingEnergy - Clock.Delta, 0);
        if (mPettingEnergy > 0 || isTouching && Vector3.Distance(finger, mOldPettingMousePos) < Near)
            return true;
        ProcessPettingEnded(mPettingPartName);
        return false;
    }

    /// <summary>Raycasts the finger against the petting spheres; returns true if it hits one.</summary>
    public virtual bool CheckPetting()
    {
        if (mPettingAllowed && UI._GlobalExclusiveUI == null && mCamera != null)
        {
            mMouseOverPettingParts = false;
            if (
                FindFinger(out var finger)
                && FindTouchedPart(mCamera.ScreenRay(new Vector2(finger.X, finger.Y))) is { } part
            )
                return ProcessPetted(part);
        }
        mPettingPartName = "";
        return false;
    }

    /// <summary>
    /// Returns true if a finger is down that may stroke the pet. That is the pointer, but a gesture stays with its finger
    /// when the other hand takes the pointer over.
    /// </summary>
    private bool FindFinger(out Vector3 place)
    {
        if (pIsPetting && ZVInput.GetTouchByFingerID(mStrokingFinger) is { phase: < TouchPhase.Ended } touch)
        {
            place = new Vector3(touch.position, 0);
            return true;
        }
        mStrokingFinger = Inputs.PointerNumber;
        place = ZVInput.mousePosition;
        return ZVInput.GetMouseButton(0);
    }

    private string? FindTouchedPart(Ray ray)
    {
        foreach (var part in mPettingBones)
            if (part != null && part.Get<Collider>() is { } collider && collider.Ray(ray, out _, Reach))
                return part.Name;
        return null;
    }
}
