namespace DEZidaz.Pet.Activity;

/// <summary>Guide hand that points at the first trick, and after each trick at the treats.</summary>
public class TrickGuide : GuideHand
{
    public WumbleTrickManager _Tricks;

    private bool mHasSeenTrick;

    protected override (Vector2 From, Vector2 To)? FindWay()
    {
        if (
            !_Tricks.pIsReady
            || _Tricks.m_TraceHandler.Owner.Active
            || _Tricks.pUIManager.OrNull() is not { pState: WidgetState.INTERACTIVE } screen
        )
            return null;
        if (screen.m_TreatButton.OrNull() is not { pVisible: true } treats)
            return mHasSeenTrick ? null : TapFirst(screen.pMenu);
        mHasSeenTrick = true;
        return Tap(treats);
    }
}
