namespace ZVQMiniGames.Popup;

/// <summary>PopUp HUD: reports taps on boxes and shows the remaining lives.</summary>
public class UIHUD : UIGameHUD
{
    public string m_FireBallExplodeAnimName = "AnimFireBallExplode";
    public string m_LifeLooseAnim = "AnimLifeLoose";

    private readonly List<UIWidget> mLifeIcons = [];

    public event Action<AnswerBox, PointerEvent?>? OnAnswerBoxSelected;

    protected override void Start()
    {
        base.Start();
        if (_HUDItems._LivesGroup != null)
            _HUDItems._LivesGroup.Owner.Active = false;
    }

    protected override void OnAnimEnd(UIWidget widget, int animIdx)
    {
        base.OnAnimEnd(widget, animIdx);
        var name = widget.pAnim2D.OrNull()?.pCurrentAnimInfo?._Name;
        if (name == m_FireBallExplodeAnimName)
            RemoveWidget(widget, true);
        else if (
            name == m_LifeLooseAnim
            && _HUDItems._LivesItem != null
            && _HUDItems._LivesItem.Owner.FindBelow(widget.Name) != null
        )
            widget.pVisible = false;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget.Owner.GetAbove<AnswerBox>() is { } box && box._AnswerArea.pState == WidgetState.INTERACTIVE)
            OnAnswerBoxSelected?.Invoke(box, eventData);
    }

    public override void SetLives(int inLives)
    {
        if (_HUDItems._LivesGroup == null)
            return;
        base.SetLives(inLives);
        _HUDItems._LivesGroup.Owner.Active = inLives > 0;
        mLifeIcons.Clear();
        if (inLives == 0 || _HUDItems._LivesItem == null)
            return;
        foreach (var life in _HUDItems._LivesItem.pChildWidgets.Take(inLives))
        {
            life.pAnim2D.OrNull()?.Stop(m_LifeLooseAnim);
            life.pVisible = true;
            mLifeIcons.Add(life);
        }
    }

    public void PlayLifeLooseAnimation()
    {
        if (mLifeIcons.Count == 0)
            return;
        mLifeIcons[0].pAnim2D.OrNull()?.Play(0);
        mLifeIcons.RemoveAt(0);
    }
}
