namespace DEZidaz.Pet;

/// <summary>
/// Reactions to petting and brushing: an animation for each body part; after a while the pet lies down.
/// </summary>
internal sealed class PetStrokes(RaisedPet pet)
{
    private const float EnoughToLieDown = 2.5f;

    /// <summary>Effect of petting by hand, relative to a brush.</summary>
    private const float GoodOfHand = .5f;

    /// <summary>Click radius of the pet during petting, too small to cover the petting spheres.</summary>
    private const float HiddenRadius = .001f;
    private const string LyingClip = "LieDownPetting02";
    private const string StrokingCursor = "Activate";
    private const string UsualCursor = "Arrow";

    /// <summary>
    /// Minimum seconds that a reaction plays, so that a finger between two parts doesn't switch animations all the
    /// time.
    /// </summary>
    private const float ShortestJoy = .5f;

    private string mJoy = "";
    private double mJoyEnds;
    private bool mHasCursor;

    /// <summary>The brush in use; null for petting by hand.</summary>
    public Transform? Brush { get; set; }

    public bool LiesDown { get; private set; }

    /// <summary>Shrinks the pet's click collider during petting, and restores it afterward.</summary>
    public void MakeRoom(bool on)
    {
        if (pet.pClickCollider is not { } sphere)
            return;
        if (on)
        {
            sphere.Radius = HiddenRadius;
        }
        else if (pet.pIsEggling)
        {
            sphere.Radius = pet.pTypeInfo?._EgglingClickRadius ?? sphere.Radius;
        }
        else if (pet.pCurAgeData is { } age)
        {
            sphere.Radius = age._ClickRadius;
            sphere.Center = age._ClickCenter;
        }
    }

    /// <summary>Animation for a body part; empty for none.</summary>
    public string FindClip(string part)
    {
        if (LiesDown)
            return LyingClip;
        var index = Array.FindIndex(pet.mPettingBones, place => place != null && place.Name == part);
        return pet._PettingPartAnim.ElementAtOrDefault(index) ?? "";
    }

    /// <summary>Plays the reaction of a body part; returns false if it has none.</summary>
    public bool Enjoy(string part)
    {
        if (pet.GetPettingAnimName(part) is not { Length: > 0 } clip)
            return false;
        if (pet.IsAnimationPlaying(clip) || Clock.Game < mJoyEnds && pet.IsAnimationPlaying(mJoy))
            return true;
        (mJoy, mJoyEnds) = (clip, Clock.Game + ShortestJoy);
        pet.SetLookAtObject(null, true, default);
        pet.PlayAnim(clip, -1, 1, 0);
        return true;
    }

    public void Begin()
    {
        ShowCursor(true);
        if (Brush != null)
            Brush.Owner.Send("StartBrushing");
        pet.Report("OnPettingStart");
    }

    public void GoOn(float energy)
    {
        if (energy > EnoughToLieDown)
            LiesDown = true;
    }

    /// <param name="isGame">True if the rope of a tug of war was touched.</param>
    public void End(bool isGame)
    {
        ShowCursor(false);
        if (Brush != null)
        {
            Brush.Owner.Send("StopBrushing", false);
            return;
        }
        if (isGame)
            return;
        if (pet.pIsEggling)
            pet.UpdateActionMeters(PetActions.TICKLE, 1, true);
        else
            pet.UpdateActionMeters(PetActions.BRUSH, GoodOfHand, true);
        pet.Report("OnPettingEnd");
        LiesDown = false;
    }

    // Only resets the cursor if it was changed here, since others may have set it in the meantime.
    public void ShowCursor(bool on)
    {
        if (on != mHasCursor)
            UICursorManager.SetCursor(on ? StrokingCursor : UsualCursor, true);
        mHasCursor = on;
    }
}
