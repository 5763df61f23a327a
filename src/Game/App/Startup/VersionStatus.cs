namespace DEZidaz;

public enum VersionStatus
{
    UnknownVersion,
    MustUpgrade,
    UpgradeRecommended,
    NoUpgradeRequired,
}
