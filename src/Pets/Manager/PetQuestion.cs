namespace DEZidaz.Pet;

using System.Collections;

/// <summary>A question about a pet that is answered by yes or no. The game rests meanwhile.</summary>
internal sealed class PetQuestion
{
    private const string Template = "PfUiGenericDB";

    /// <summary>Seconds in which the second tap of an eager finger answers nothing, and after the answer leads nowhere else.</summary>
    private const float DoubleTap = .5f;

    /// <summary>Seconds until who hasn't answered hears the question again.</summary>
    private const float Patience = 12;

    private UIGenericDB? mDialog;

    /// <summary>It goes with its scene, too.</summary>
    public bool IsOpen => mDialog != null;

    /// <summary>False if another one is open.</summary>
    /// <param name="listener">Hears yes or no.</param>
    /// <param name="sign">Tells a child that can't read what it is about.</param>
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

    /// <summary>Aloud, after an introduction if there is one.</summary>
    public void Say(SoundClip? text, SoundClip? intro = null)
    {
        Speech.Say(intro, text);
        if (text == null || mDialog.OrNull() is not { } dialog)
            return;
        var reminder = dialog.Owner.Add<Invitation>();
        reminder._Interval = Patience;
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
        // On maps others move the child's figure, and go on doing so.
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
