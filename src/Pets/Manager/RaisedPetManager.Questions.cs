/*
 * Asks the child about bed, waking and growing, and carries out the answers. The questions share
 * mQuestion, whose buttons call the OnSleepDB and OnGrowDB methods by name; these close the
 * question first and then act on pCurPetInstance, not on the pet that was passed to the prompt.
 * ShowGrowthPrompt limits DoGrowPrompt to once a day by a date kept in the pet's record. After a
 * yes to growing, SetAge adapts the record and CreatePet loads the new body.
 */
namespace DEZidaz.Pet;

/// <summary>
/// The pet is put to bed and woken, if the child says so. Later it asks whether it may grow: who says no keeps it small and is asked again
/// another day.
/// </summary>
public partial class RaisedPetManager
{
    private const string AskedKey = "GrowthAsked";

    /// <summary>
    /// Where a sleeping pet is put if there is no bed with a marker for it.
    /// </summary>
    private static readonly Vector3 OutOfSight = new(0, -500, 0);

    private readonly PetQuestion mQuestion = new();

    /// <summary>False if it isn't the moment for it.</summary>
    public bool DoSleepPrompt(RaisedPet inPet, bool inOnlyForSleep)
    {
        var isSleeping = inPet.pData is { pIsSleeping: true };
        // With inOnlyForSleep a sleeping pet isn't asked about, so the caller never offers to wake
        // it.
        if (mQuestion.IsOpen || inOnlyForSleep && isSleeping)
            return false;
        var text = isSleeping ? inPet.GetWakeMsg(out var voice) : inPet.GetSleepMsg(out voice);
        if (!AskAboutBed("PetSleepConfirm", inPet, isSleeping ? "icon-sun" : "icon-moon", text))
            return false;
        var intro = _NursesryLongIntroLine1;
        // The long introduction is spoken once per clip and only on the way to bed. It is marked
        // as heard before it plays, so breaking it off doesn't bring it back.
        if (!isSleeping && intro != null && !UserState.TutorialComplete(intro.Name + "_NURSERY"))
        {
            UserState.AddTutorial(intro.Name + "_NURSERY");
            Speech.Say(intro, voice);
        }
        else
        {
            Speech.Say(voice);
        }
        return true;
    }

    public void SendPetToBed(RaisedPet inPet)
    {
        // A sleeping pet doesn't react to clicks; OnSleepDBYes turns them on again when it wakes.
        if (inPet.Get<ObjectClickable>() is { } clickable)
            clickable._Active = false;
        inPet.SetState(Character_State.sleep);
        if (SleepData.Find(_SleepDataList, inPet.pData!) is { } bed && bed._Marker != null)
        {
            inPet.transform.Position = bed._Marker.Position + bed._Offset;
            inPet.transform.Rotation = bed._Marker.Rotation;
        }
        else
        {
            inPet.transform.Position = OutOfSight;
        }
        inPet.PlayAnim("Sleep");
        if (inPet.pUiPetMeter is { } meter)
            meter.pVisible = false;
    }

    public void OnSleepDBYes()
    {
        mQuestion.Close();
        if (pCurPetInstance is not { pData: { } data } pet)
            return;
        if (!data.pIsSleeping)
        {
            pet.pMeterPaused = true;
            pet.DoSleep();
            SendPetToBed(pet);
            return;
        }
        // Goes back to the manager's setting instead of plain false, so a meter that is paused for
        // the whole scene stays paused.
        pet.pMeterPaused = _MeterPaused;
        pet.DoWakeUp();
        pet.SetState(Character_State.idle);
        pet.MoveToAvatar();
        if (pet.Get<ObjectClickable>() is { } clickable)
            clickable._Active = true;
        // Lets WatchPet check in a later tick whether the pet is old enough to grow.
        pCheckPetAge = true;
    }

    public void OnSleepDBNo() => mQuestion.Close();

    /// <summary>At most once a day.</summary>
    public void ShowGrowthPrompt(RaisedPet inPet)
    {
        // The local date, so a new day starts at the child's own midnight. The invariant culture
        // keeps the text comparable if the device's language changes.
        var today = ServerTime
            .pCurrentTime.ToLocalTime()
            .ToString("d", System.Globalization.CultureInfo.InvariantCulture);
        // DoGrowPrompt comes last because it opens the dialog. If it can't, the day isn't marked
        // and the question can come again today; once it has opened, the day is used up whatever
        // the answer is.
        if (inPet.pData is not { } data || data.FindAttrData(AskedKey)?.Value == today || !DoGrowPrompt(inPet))
            return;
        data.SetAttrData(AskedKey, today, DataType.STRING);
        data.SaveData();
    }

    public bool DoGrowPrompt(RaisedPet inPet)
    {
        var text = inPet.GetGrowthMsg(out var voice);
        if (
            !mQuestion.Ask(
                Owner,
                "PetGrowConfirm",
                inPet,
                "icon-arrow-up",
                text,
                nameof(OnGrowDBYes),
                nameof(OnGrowDBNo)
            )
        )
            return false;
        Speech.Say(voice);
        return true;
    }

    /// <summary>It gets its new body at the place where it stands.</summary>
    public void OnGrowDBYes()
    {
        mQuestion.Close();
        // If GrowToNextAge refuses, the record isn't saved and no new model is loaded.
        if (pCurPetInstance is not { pData: { } data } pet || !pet.GrowToNextAge())
            return;
        data.pLastGrowthTime = ServerTime.pCurrentTime;
        // Not saved by SetAge, because SaveDataReal follows and stores the growth time along with
        // the model and stage.
        SetAge(data, RaisedPetData.GetAgeIndex(data.pStage), false);
        data.SaveDataReal();
        // The new pet carries the same record, by which OnPetReady recognizes the growth and
        // removes the old model.
        CreatePet(data, pet.transform.Position, pet.transform.Rotation, Owner);
    }

    public void OnGrowDBNo() => mQuestion.Close();

    /// <summary>Makes a record one of an age: its model and its stage.</summary>
    public static void SetAge(RaisedPetData inPet, int inAge, bool inSave)
    {
        if (FindType(inPet.PetTypeID) is not { } type)
            return;
        // The last model of the pet's gender wins. With four ages, an index of -1 or 4 keeps the
        // old model, as does an age without a model for this gender; the stage is set in either
        // case.
        if (
            inAge >= 0
            && inAge < type._AgeData.Length
            && Array.FindLast(type._AgeData[inAge]._PetResList, model => model._Gender == inPet.Gender) is { } own
        )
            inPet.Geometry = own._Prefab;
        inPet.SetState(RaisedPetData.GetGrowthStage(inAge), inSave);
    }

    private bool AskAboutBed(string name, RaisedPet pet, string sign, LocaleString? text) =>
        mQuestion.Ask(Owner, name, pet, sign, text, nameof(OnSleepDBYes), nameof(OnSleepDBNo));
}
