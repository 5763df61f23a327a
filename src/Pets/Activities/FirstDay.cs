namespace DEZidaz.Pet.Activity;

using System.Collections;

/// <summary>
/// Tutorial for a newborn pet: after its first meal, a hand and a voice lead the child to each new need, on this visit
/// or a later one.
/// </summary>
public class FirstDay : GuideHand
{
    /// <summary>Seconds between spoken reminders.</summary>
    private const float ReminderInterval = 14;

    public UIActivities _Tray;

    /// <summary>In the order in which they are taught.</summary>
    public PetWish[] _Wishes;

    /// <summary>The next wish to teach; null while the child is already busy with one.</summary>
    private PetWish? mNext;

    protected override void Start() => StartRoutine(Lead());

    protected override void Update()
    {
        mNext = FindNext();
        _Tray.pIsLed = mNext != null;
        base.Update();
    }

    protected override (Vector2 From, Vector2 To)? FindWay() =>
        mNext == null ? null : Tap(_Tray.m_UIActivitiesMenu.FindWidget(mNext._Activity));

    private IEnumerator Lead()
    {
        while (true)
        {
            yield return Wait.Until(() => FindWay() != null && !Speech.pIsSpeaking);
            Speech.Say(mNext?._VO);
            yield return Wait.Seconds(ReminderInterval);
        }
    }

    private PetWish? FindNext()
    {
        // A bath, the polishing brush and the tricks have guide hands of their own.
        if (
            UI._GlobalExclusiveUI != null
            || _Tray.pState != WidgetState.INTERACTIVE
            || _Tray.m_UIActivitiesMenu.pActivityManager
                is BathManager { pCanPolish: true }
                    or BathManager { _BathSponge.pCanStartBrushing: true }
                    or WumbleTrickManager
        )
            return null;
        var pet = RaisedPetManager.pCurPetData;
        return Array.Exists(_Wishes, wish => wish._Activity == _Tray.pSelectedActivity && wish.IsNew(pet))
            ? null
            : Array.Find(_Wishes, wish => wish.IsNew(pet));
    }
}
