namespace DEZidaz.Pet;

/// <summary>A pet enjoys a hand or a brush, each place in its own way, and lies down when it goes on.</summary>
internal sealed class PetStrokes(RaisedPet pet)
{
    private const float EnoughToLieDown = 2.5f;

    /// <summary>A hand does its coat so much of the good that a brush does.</summary>
    private const float GoodOfHand = .5f;

    /// <summary>Too small to hide what can be stroked.</summary>
    private const float HiddenRadius = .001f;
    private const string LyingClip = "LieDownPetting02";
    private const string StrokingCursor = "Activate";
    private const string UsualCursor = "Arrow";

    /// <summary>Seconds: a hand between two places would have it rise and lie down by turns.</summary>
    private const float ShortestJoy = .5f;

    private string mJoy = "";
    private double mJoyEnds;
    private bool mHasCursor;

    /// <summary>Null for a hand.</summary>
    public Transform? Brush { get; set; }

    public bool LiesDown { get; private set; }

    /// <summary>What feels a tap on the pet is out of the way while it can be stroked.</summary>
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

    /// <summary>Empty for a place without one.</summary>
    public string FindClip(string part)
    {
        if (LiesDown)
            return LyingClip;
        var index = Array.FindIndex(pet.mPettingBones, place => place != null && place.Name == part);
        return pet._PettingPartAnim.ElementAtOrDefault(index) ?? "";
    }

    /// <summary>False for a place that it doesn't feel.</summary>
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

    /// <param name="isGame">It was the rope that was touched.</param>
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

    // Others may have changed it meanwhile: it is put back only once.
    public void ShowCursor(bool on)
    {
        if (on != mHasCursor)
            UICursorManager.SetCursor(on ? StrokingCursor : UsualCursor, true);
        mHasCursor = on;
    }
}
