namespace DEZidaz.Pet.Activity;

using System.Collections;
using DEZidaz.AI;

/// <summary>The places ("homes") where the pet waits.</summary>
public partial class UiPetPlaySelect
{
    // Indices into the homes: close to the camera, and the first one on the grass.
    internal const int Near = 0;
    internal const int OnGrass = 1;

    /// <summary>Duration in seconds of the last step into place.</summary>
    private const float LastStep = .25f;

    /// <summary>Offset from the near home to the point that the camera looks at.</summary>
    private static readonly Vector3 mFace = new(0, .34f, 0);

    /// <summary>True while the pet sits right in front of the camera, face to face with the child.</summary>
    internal bool pIsFaceToFace => mCurrentHomeIdx == Near && mOnGlass;

    [Living]
    private AIEntity? pHomeMind => AIEntity.GetObjectAIEntity(GetHomeObject());

    /// <summary>
    /// Changes the pet's home; returns false if it was there already. At the near one, the pet may come face to face
    /// with the child.
    /// </summary>
    public bool SetHome(int inIndex, bool inOnGlass)
    {
        if (inIndex < 0 || inIndex >= _HomeObjects.Length)
            return false;
        ResetNextHomeTimer();
        var isOther = inIndex != mCurrentHomeIdx;
        if (isOther && _UseAI)
            EnableHomeAI(false);
        mCurrentHomeIdx = inIndex;
        if (_UseAI)
            EnableHomeAI(true);
        if (pPet is { } pet)
        {
            if (inIndex == Near)
                mOnGlass = inOnGlass;
            pet._IdleAnimName =
                inIndex != Near ? pet._AnimNameIdle
                : mOnGlass ? _OnGlassIdle
                : _GlassIdle;
            if (pet.GetState() == Character_State.idle)
                pet.PlayIdleAnimation();
        }
        if (inIndex == Near && !mOnGlass)
        {
            _Camera.Transform.Position = mGlassDownCameraPos;
            _Camera.Transform.LookAt(_HomeObjects[Near].Position + mFace);
        }
        else if (mGlassUpCamera.Rotation != default)
        {
            (_Camera.Transform.Position, _Camera.Transform.Rotation) = mGlassUpCamera;
        }
        if (_UseAI)
            ResetHomeAI();
        return isOther;
    }

    /// <summary>Sends the pet home. The home's AI makes it idle when it arrives, but only notices that once per reset.</summary>
    public void GoHome()
    {
        if (GetHomeObject() is not { } home)
            return;
        if (_UseAI)
            ResetHomeAI();
        pPet?.DoMoveTo(home.Transform, true, false);
    }

    public void SnapToHome()
    {
        _PetPlayManager.EnableUI(true);
        if (GetHomeObject() is { } home && pPet is { } pet)
            pet.transform.TakePlaceOf(home.Transform);
    }

    /// <summary>Like SnapToHome, but eases the pet over the last step.</summary>
    internal void StepToHome()
    {
        var (place, facing) = pPet is { } pet ? (pet.transform.Position, pet.transform.Rotation) : default;
        SnapToHome();
        if (pPet is { } there)
            there.StartRoutine(Step(there, place, facing));
    }

    public void ResetNextHomeTimer()
    {
        mNextHomeTimer = _NextHomeTime;
        mNextHomeTimerPaused = false;
    }

    public void ResetHomeAI() => pHomeMind?.ResetStimuli();

    public void EnableHomeAI(bool inOn)
    {
        if (pHomeMind is { } mind)
            mind.Enabled = inOn;
    }

    private void UpdateHomeTimer()
    {
        if (
            pPet?.GetState() != Character_State.idle
            || mNextHomeTimerPaused
            || _HomeObjects.Length == 0
            || mNextHomeTimer <= 0
            || (mNextHomeTimer -= Clock.Delta) > 0
        )
            return;
        ResetNextHomeTimer();
        if (pIsFaceToFace)
        {
            SetHome(Near, false);
            return;
        }
        SetHome((mCurrentHomeIdx + 1) % _HomeObjects.Length, false);
        GoHome();
    }

    private static IEnumerator Step(RaisedPet pet, Vector3 from, Quaternion facing)
    {
        var (home, turned) = (pet.transform.Position, pet.transform.Rotation);
        for (var part = 0f; part < 1; part += Clock.Delta / LastStep)
        {
            pet.transform.Position = Vector3.Lerp(from, home, part);
            pet.transform.Rotation = Quaternion.Slerp(facing, turned, part);
            yield return null;
            if (pet.GetState() == Character_State.move)
                yield break;
        }
        (pet.transform.Position, pet.transform.Rotation) = (home, turned);
    }
}
