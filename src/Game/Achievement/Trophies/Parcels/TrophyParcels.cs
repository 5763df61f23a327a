namespace DEZidaz;

using System.Globalization;
using DEZidaz.Tween;

/// <summary>What waits for the child lies on the floor: a parcel for each title, with its picture.</summary>
public class TrophyParcels : UIMenu
{
    private const float PuffTime = 2;

    /// <summary>How many parcels have room; the others follow.</summary>
    public int _Places = 6;

    /// <summary>Where a parcel was opened.</summary>
    public Template _Puff;

    /// <summary>The child has tapped one.</summary>
    public event Action<AchievementTitleInfo>? OnParcelClicked;

    /// <summary>The one that is opened next; null if nothing waits.</summary>
    [Living]
    public UIWidget? pFirst => pChildWidgets.FirstOrDefault().OrNull();

    /// <summary>Shows what has come, and takes away what was opened.</summary>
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
