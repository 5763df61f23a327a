namespace DEZidaz.Pet.Activity;

using System.Collections;

/// <summary>Who has given a newborn its first meal is led to what it wants next, at this visit or a later one.</summary>
public class FirstDay : GuideHand
{
    /// <summary>Seconds until the wish is told again.</summary>
    private const float Patience = 14;

    public UIActivities _Tray;

    /// <summary>In their order.</summary>
    public PetWish[] _Wishes;

    /// <summary>Null also while the child is busy with one of them.</summary>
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
            yield return Wait.Seconds(Patience);
        }
    }

    private PetWish? FindNext()
    {
        // Tricks have a hand of their own.
        if (
            UI._GlobalExclusiveUI != null
            || _Tray.pState != WidgetState.INTERACTIVE
            || _Tray.m_UIActivitiesMenu.pActivityManager is BathManager { pCanPolish: true } or WumbleTrickManager
        )
            return null;
        var pet = RaisedPetManager.pCurPetData;
        return Array.Exists(_Wishes, wish => wish._Activity == _Tray.pSelectedActivity && wish.IsNew(pet))
            ? null
            : Array.Find(_Wishes, wish => wish.IsNew(pet));
    }
}
