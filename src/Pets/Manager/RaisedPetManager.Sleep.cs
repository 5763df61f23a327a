/*
 * Asks whether the pet should go to bed or wake up and carries out the answer. DoSleepPrompt and
 * DoExitSleepPrompt open the dialog through Ask, which pauses the avatar and switches off its
 * interface; the buttons then call OnSleepDBYes or OnSleepDBNo by name. Both begin with
 * CloseDialog, which gives control back to the avatar. mDlgUp and mUiGenericDB are set and cleared
 * together, and Ask refuses while mDlgUp is set, so questions don't overlap.
 */
namespace DEZidaz.Pet;

/// <summary>The pet is put to bed and woken, if the child says so.</summary>
public partial class RaisedPetManager
{
    private const string Dialog = "PfUiGenericDB";

    /// <summary>Seconds in which the second tap of an eager finger answers nothing.</summary>
    private const float DoubleTap = .5f;

    /// <summary>
    /// Used when no bed with a marker is found; the pet remains active but lies far below the
    /// scene.
    /// </summary>
    private static readonly Vector3 OutOfSight = new(0, -500, 0);

    // A dialog is open.
    private bool mDlgUp;
    /// <summary>
    /// Null while no question is open.
    /// </summary>
    private UIGenericDB? mUiGenericDB;

    /// <summary>False if it isn't the moment for it.</summary>
    public bool DoSleepPrompt(RaisedPet inPet, bool inOnlyForSleep)
    {
        var isSleeping = inPet.pData is { pIsSleeping: true };
        if (mDlgUp || inOnlyForSleep && isSleeping)
            return false;
        var text = isSleeping ? inPet.GetWakeMsg(out var voice) : inPet.GetSleepMsg(out voice);
        // Speech and the tutorial mark come only after the dialog has opened, so a refused
        // question leaves no trace.
        if (
            !Ask(
                "PetSleepConfirm",
                inPet,
                isSleeping ? "icon-sun" : "icon-moon",
                text,
                nameof(OnSleepDBYes),
                nameof(OnSleepDBNo)
            )
        )
            return false;
        var intro = _NursesryLongIntroLine1;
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

    public bool DoExitSleepPrompt(RaisedPet inPet, SoundClip[] inClips, LocaleString inText)
    {
        if (
            mDlgUp || !Ask("PetExitSleepConfirm", inPet, "icon-moon", inText, nameof(OnSleepDBYes), nameof(OnSleepDBNo))
        )
            return false;
        Speech.Say(inClips);
        return true;
    }

    public void SendPetToBed(RaisedPet inPet)
    {
        if (inPet.Get<ObjectClickable>() is { } clickable)
            clickable._Active = false;
        inPet.SetState(Character_State.sleep);
        // A bed for exactly this stage and gender comes first, then the entry with stage NONE,
        // whatever its gender. If only BABY and NONE are listed, an ADULT gets the NONE bed.
        var bed = _SleepDataList.Find(place =>
            place._PetStage == inPet.pData!.pStage && place._Gender == inPet.pData.Gender
        ) ?? _SleepDataList.Find(place => place._PetStage == RaisedPetStage.NONE);
        if (bed != null && bed._Marker != null)
            (inPet.transform.Position, inPet.transform.Rotation) = (
                bed._Marker.Position + bed._Offset,
                bed._Marker.Rotation
            );
        else
            inPet.transform.Position = OutOfSight;
        inPet.PlayAnim("Sleep");
        if (inPet.pUiPetMeter is { } meter)
            meter.pVisible = false;
    }

    public void OnSleepDBYes()
    {
        CloseDialog();
        if (pCurPetInstance is not { pData: { } data } pet)
            return;
        // The same yes means bed or waking, depending on the pet's state at the moment of the
        // answer.
        if (!data.pIsSleeping)
        {
            pet.pMeterPaused = true;
            pet.DoSleep();
            SendPetToBed(pet);
            return;
        }
        // Takes the manager's setting, so waking doesn't start a meter that is paused for the
        // whole scene.
        pet.pMeterPaused = _MeterPaused;
        pet.DoWakeUp();
        pet.SetState(Character_State.idle);
        pet.MoveToAvatar();
        if (pet.Get<ObjectClickable>() is { } clickable)
            clickable._Active = true;
        // WatchPet picks this up and checks whether the pet may grow.
        pCheckPetAge = true;
    }

    public void OnSleepDBNo() => CloseDialog();

    /// <summary>False if another question is open.</summary>
    private bool Ask(string name, RaisedPet pet, string sign, LocaleString? text, string yes, string no)
    {
        // The flag is tested first, so no second dialog is created. If creation fails, the method
        // leaves before it pauses the avatar, which no answer would release.
        if (mDlgUp || GameUtilities.CreateUIGenericDB(Dialog, name) is not { } dialog)
            return false;
        ZVInput.ResetInputAxes();
        AvAvatar.pState = AvatarState.PAUSED;
        AvAvatar.SetUIActive(false);
        mDlgUp = true;
        mUiGenericDB = dialog;
        dialog.SetMessage(Owner, yes, no, "", "");
        dialog.SetTextByID(text?._ID ?? 0, text?._Text ?? "", false);
        dialog.SetButtonVisibility(true, true, false, false);
        // Both buttons stay locked for half a second until LetAnswer runs, so a second tap 0.2
        // seconds after the first can't answer the question.
        SetAnswers(WidgetState.NOT_INTERACTIVE);
        CallLater(nameof(LetAnswer), DoubleTap);
        PetPortrait.Add(dialog, pet, sign);
        return true;
    }

    private void LetAnswer() => SetAnswers(WidgetState.INTERACTIVE);

    private void SetAnswers(WidgetState state)
    {
        // LetAnswer comes by timer and may find no dialog any more; then nothing happens.
        if (mUiGenericDB != null)
            mUiGenericDB._BtnYes!.pState = mUiGenericDB._BtnNo!.pState = state;
    }

    private void CloseDialog()
    {
        mDlgUp = false;
        ZVInput.ResetInputAxes();
        // Even without a dialog the steps below still run, so the avatar doesn't stay paused.
        if (mUiGenericDB.OrNull() is { } dialog)
            Destroy(dialog.Owner);
        mUiGenericDB = null;
        // Cuts off the spoken question, which would otherwise go on after the answer.
        SoundChannel.StopPool(Speech.Pool);
        AvAvatar.pState = AvatarState.IDLE;
        AvAvatar.SetUIActive(true);
    }
}
