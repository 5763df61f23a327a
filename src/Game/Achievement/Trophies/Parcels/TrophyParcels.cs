namespace DEZidaz;

using System.Globalization;
using DEZidaz.Tween;

/// <summary>Parcels on the floor of the trophy room: one, with its icon, for each achievement that has rewards to claim.</summary>
public class TrophyParcels : UIMenu
{
    private const float PuffTime = 2;

    /// <summary>Maximum number of parcels on the floor; others follow when there is room.</summary>
    public int _Places = 6;

    /// <summary>Effect for an opened parcel.</summary>
    public Template _Puff;

    /// <summary>Raised when the child taps a parcel.</summary>
    public event Action<AchievementTitleInfo>? OnParcelClicked;

    /// <summary>Parcel that is opened next, or null if there is none.</summary>
    [Living]
    public UIWidget? pFirst => pChildWidgets.FirstOrDefault().OrNull();

    /// <summary>Adds parcels for new rewards and removes opened ones.</summary>
    public void Refresh()
    {
        var waiting = AchievementManager.pAchievementInfoList.FindAll(title =>
            AchievementManager.GetRedeemStatus(title) == RedeemStatus.Available
        );
        foreach (var parcel in pChildWidgets.ToArray())
            if (!waiting.Contains(parcel.pData))
                Remove(parcel);
        foreach (var title in waiting)
        {
            if (pChildWidgets.Count == _Places)
                break;
            if (pChildWidgets.Exists(parcel => parcel.pData == title))
                continue;
            var parcel = (UIButton)AddWidget(title._ID.ToString(CultureInfo.InvariantCulture));
            parcel.pData = title;
            parcel.pIconSprite = Library.Load<Sprite>(title._Icon);
            parcel.Owner.PopIn(.1f * pChildWidgets.Count);
        }
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget.pData is AchievementTitleInfo title)
            OnParcelClicked?.Invoke(title);
    }

    private void Remove(UIWidget parcel)
    {
        var puff = _Puff.Copy(Owner.Parent);
        puff.Transform.Position = parcel.pPosition;
        Destroy(puff, PuffTime);
        RemoveWidget(parcel, destroy: true);
    }
}
