/*
 * Reads the male default settings from the shared avatar settings on each access.
 */
namespace DEZidaz;

public class AvatarMaleDefault : AvatarIDefault
{
    public DefaultSettings pSettings => AvatarSettings.pInstance._MaleSettings;
}
