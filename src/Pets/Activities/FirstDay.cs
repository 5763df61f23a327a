namespace DEZidaz.Pet.Activity;

using System.Collections;

/// <summary>Who has given a newborn its first meal is led to what it wants next, as far as there are things for it.</summary>
public class FirstDay : GuideHand
{
    /// <summary>Seconds until the wish is told again.</summary>
    private const float Patience = 14;

    public UIActivities _Tray;

    /// <summary>In their order.</summary>
    public FirstWish[] _Wishes;

    private bool mHasEaten;

    /// <summary>Null also while the child is busy with it.</summary>
    private FirstWish? mNext;

    protected override void Start() => StartRoutine(Lead());

    protected override void Update()
    {
        mNext = FindNext();
        _Tray.pIsLed = mNext != null;
        base.Update();
    }

    protected override (Vector2 From, Vector2 To)? FindWay() => mNext == null ? null : Tap(FindButton(mNext));

    private IEnumerator Lead()
    {
        yield return Wait.Until(() => FirstCare.IsDue(RaisedPetManager.pCurPetData));
        yield return Wait.While(() => FirstCare.IsDue(RaisedPetManager.pCurPetData));
        mHasEaten = true;
        while (true)
        {
            yield return Wait.Until(() => FindWay() != null && !Speech.pIsSpeaking);
            Speech.Say(mNext?._VO);
            yield return Wait.Seconds(Patience);
        }
    }

    private FirstWish? FindNext()
    {
        if (
            !mHasEaten
            || UI._GlobalExclusiveUI != null
            || _Tray.m_UIActivitiesMenu.pActivityManager is BathManager { pCanPolish: true }
        )
            return null;
        var next = Array.Find(_Wishes, wish =>
            FirstCare.HasYetTo(wish._Skill, RaisedPetManager.pCurPetData)
            && FindButton(wish)?.pData is ActivityMenuWidgetData { pHasThings: true }
        );
        return next?._Activity == _Tray.pSelectedActivity ? null : next;
    }

    private UIWidget? FindButton(FirstWish wish) => _Tray.m_UIActivitiesMenu.FindWidget(wish._Activity).OrNull();
}
