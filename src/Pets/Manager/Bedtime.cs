/*
 * Chooses and opens the yes/no question that sends the pet to bed or wakes it, then carries out a
 * yes. One Ask derives text, voice and icon from the pet's sleep state, and the other passes them
 * to the shared PetQuestion. The answer arrives as a message to the manager's object; Change then
 * reads the sleep state again and reverses it.
 */
namespace DEZidaz.Pet;

/// <summary>Bedtime: asks whether the pet should go to bed or wake up, and does it.</summary>
internal sealed class Bedtime(RaisedPetManager manager, PetQuestion question)
{
    private static readonly Vector3 OutOfSight = new(0, -500, 0);

    /// <summary>Opens the dialog; returns false if that isn't possible now.</summary>
    public bool Ask(RaisedPet pet, bool onlyForSleep)
    {
        var isSleeping = pet.pData is { pIsSleeping: true };
        // An open question blocks both directions, while onlyForSleep blocks just the waking of a
        // sleeping pet.
        if (question.IsOpen || onlyForSleep && isSleeping)
            return false;
        var text = isSleeping ? pet.GetWakeMsg(out var voice) : pet.GetSleepMsg(out voice);
        if (!Ask("PetSleepConfirm", pet, isSleeping ? "icon-sun" : "icon-moon", text))
            return false;
        var intro = manager._NursesryLongIntroLine1;
        // Checked after the dialog has opened, so that a refused question doesn't use up the
        // one-time introduction.
        if (!isSleeping && intro != null && !UserState.TutorialComplete(intro.Name + "_NURSERY"))
        {
            UserState.AddTutorial(intro.Name + "_NURSERY");
            question.Say(voice, intro);
        }
        else
        {
            question.Say(voice);
        }
        return true;
    }

    public bool Ask(string name, RaisedPet pet, string sign, LocaleString? text) =>
        question.Ask(
            manager.Owner,
            name,
            pet,
            sign,
            text,
            nameof(RaisedPetManager.OnSleepDBYes),
            nameof(RaisedPetManager.OnSleepDBNo)
        );

    /// <summary>Called when the child has answered yes: puts the pet to bed or wakes it.</summary>
    public void Change(RaisedPet pet)
    {
        if (pet.pData is not { } data)
            return;
        if (!data.pIsSleeping)
        {
            pet.pMeterPaused = true;
            pet.DoSleep();
            PutToBed(pet);
            return;
        }
        // Takes over the manager's setting instead of false, so meters that are paused for the
        // whole level stay paused.
        pet.pMeterPaused = manager._MeterPaused;
        pet.DoWakeUp();
        pet.SetState(Character_State.idle);
        pet.MoveToAvatar();
        if (pet.Get<ObjectClickable>() is { } clickable)
            clickable._Active = true;
        RaisedPetManager.pCheckPetAge = true;
    }

    public void PutToBed(RaisedPet pet)
    {
        if (pet.Get<ObjectClickable>() is { } clickable)
            clickable._Active = false;
        pet.SetState(Character_State.sleep);
        // Needs pData. Without a bed or its marker, the pet is hidden 500 units below the scene's
        // origin.
        if (SleepData.Find(manager._SleepDataList, pet.pData!) is { } bed && bed._Marker != null)
        {
            pet.transform.Position = bed._Marker.Position + bed._Offset;
            pet.transform.Rotation = bed._Marker.Rotation;
        }
        else
        {
            pet.transform.Position = OutOfSight;
        }
        pet.PlayAnim("Sleep");
        if (pet.pUiPetMeter is { } meter)
            meter.pVisible = false;
    }
}
