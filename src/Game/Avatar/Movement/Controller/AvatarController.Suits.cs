namespace DEZidaz.Avatar;

/// <summary>Flight suits: wings that let an avatar glide.</summary>
public partial class AvatarController
{
    private const string WingPart = "Wing";
    private const string SuitTexture = "WingSuit";

    public bool IsFlightSuitEquipped() =>
        AvatarData.pInstanceInfo.FindPart(AvatarData.pPartSettings.AVATAR_PART_HAND)?.Textures?.Any(path => path?.Contains(SuitTexture, StringComparison.Ordinal) == true) == true;

    /// <summary>With a suit on, or from a pet's back once a suit is known.</summary>
    public bool IsAllowedToGlide() => IsFlightSuitEquipped();

    public void SetWingsShown(bool inShown)
    {
        if (!IsFlightSuitEquipped()) return;
        if (!inShown) AvatarData.RemoveCurrentPart(WingPart);
        else if (AvatarData.GetPartObject(transform, WingPart, 0) == null) AvatarData.RestoreCurrentPart(WingPart);
    }

    public void GetFlightSuitItems() { }
}
