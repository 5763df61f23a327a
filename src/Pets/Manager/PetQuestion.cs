namespace DEZidaz.Pet;

using System.Collections;

/// <summary>Yes/no dialog about a pet; pauses the avatar while it is open.</summary>
internal sealed class PetQuestion
{
    private const string Template = "PfUiGenericDB";

    /// <summary>
    /// Seconds in which input is blocked after opening and closing, so that a double tap neither answers the question
    /// nor hits something behind it.
    /// </summary>
    private const float DoubleTap = .5f;

    /// <summary>Seconds until the question is repeated aloud.</summary>
    private const float ReminderDelay = 12;

    private UIGenericDB? mDialog;

    /// <summary>Also false if the dialog was destroyed with its scene.</summary>
    public bool IsOpen => mDialog != null;

    /// <summary>Opens the dialog; returns false if one is open already.</summary>
    /// <param name="listener">Receives the answer as a message.</param>
    /// <param name="sign">Name of the icon that explains the question to children who can't read.</param>
    public bool Ask(
        SceneObject listener,
        string name,
        RaisedPet pet,
        string sign,
        LocaleString? text,
        string yes,
        string no
    )
    {
        if (IsOpen || GameUtilities.CreateUIGenericDB(Template, name) is not { } dialog)
            return false;
        ZVInput.ResetInputAxes();
        AvAvatar.pState = AvatarState.PAUSED;
        AvAvatar.SetUIActive(false);
        mDialog = dialog;
        dialog.SetMessage(listener, yes, no, "", "");
        dialog.SetTextByID(text?._ID ?? 0, text?._Text ?? "", false);
        dialog.SetButtonVisibility(true, true, false, false);
        dialog.StartRoutine(LetAnswer(dialog));
        PetPortrait.Add(dialog, pet, sign);
        return true;
    }

    /// <summary>Speaks the question, after an optional introduction, and repeats it while there is no answer.</summary>
    public void Say(SoundClip? text, SoundClip? intro = null)
    {
        Speech.Say(intro, text);
        if (text == null || mDialog.OrNull() is not { } dialog)
            return;
        var reminder = dialog.Owner.Add<Invitation>();
        reminder._Interval = ReminderDelay;
        reminder.SetIdleVOs([text]);
        reminder.StartIdles();
    }

    public void Close()
    {
        ZVInput.ResetInputAxes();
        if (mDialog.OrNull() is { } dialog)
            dialog.StartRoutine(Leave(dialog));
        mDialog = null;
        SoundChannel.StopPool(Speech.Pool);
        // Restore the level's own avatar state: on maps, the map itself keeps moving the avatar.
        AvAvatar.pState = Stage.FindFirst<CommonLevel>()?._AvatarStartState ?? AvatarState.IDLE;
        AvAvatar.SetUIActive(true);
    }

    private static IEnumerator LetAnswer(UIGenericDB dialog)
    {
        SetAnswers(dialog, WidgetState.NOT_INTERACTIVE);
        yield return Wait.Seconds(DoubleTap);
        SetAnswers(dialog, WidgetState.INTERACTIVE);
    }

    private static IEnumerator Leave(UIGenericDB dialog)
    {
        dialog.SetExclusive(Color.Clear);
        foreach (var part in dialog.Owner.Children)
            part.Active = false;
        yield return Wait.Seconds(DoubleTap);
        StageObject.Destroy(dialog.Owner);
    }

    private static void SetAnswers(UIGenericDB dialog, WidgetState state)
    {
        dialog._BtnYes!.pState = state;
        dialog._BtnNo!.pState = state;
    }
}
