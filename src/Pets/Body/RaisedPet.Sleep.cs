namespace DEZidaz.Pet;

/// <summary>Sleeps and wakes; how long it slept is good for its needs.</summary>
public partial class RaisedPet
{
    public void DoSleep() => pData?.SetSleepMode(true, true);

    public void DoWakeUp()
    {
        if (pData is not { } data)
            return;
        var minutes = (float)(ServerTime.pCurrentTime - data.pSleepTime).TotalMinutes;
        UpdateActionMeters(PetActions.SLEEP, minutes, true);
        ZVDebug.Log($"Pet slept minutes : {minutes}");
        data.SetSleepMode(false, true);
        data.pSleepTime = default;
        if (pUiPetMeter is { } bars)
            bars.pVisible = true;
    }

    /// <summary>A pet that was in bed when the program ended has slept since then.</summary>
    private void CountTheNight()
    {
        if (pData is { pIsSleeping: false, pNoSave: false } data && data.pSleepTime != default)
            DoWakeUp();
    }

    /// <summary>What it says when it may go to bed; null if its kind says nothing.</summary>
    public LocaleString? GetSleepMsg(out SoundClip? outVoice)
    {
        outVoice = null;
        if (pTypeInfo is not { } type)
            return null;
        var (texts, voices) = pIsEggling
            ? (type._EgglingSleepText, type._EgglingSleepMsgVO)
            : (type._SleepText, type._SleepMsgVO);
        if (texts.Length == 0)
            return null;
        var index = Chance.Range(0, texts.Length);
        outVoice = voices.ElementAtOrDefault(index).OrNull();
        return texts[index];
    }

    public LocaleString? GetWakeMsg(out SoundClip? outVoice)
    {
        outVoice = (pIsEggling ? pTypeInfo?._EgglingWakeMsgVO : pTypeInfo?._WakeMsgVO).OrNull();
        return pIsEggling ? pTypeInfo?._EgglingWakeupText : pTypeInfo?._WakeupText;
    }
}
