/*
 * Reads the female default settings from the shared avatar settings on each access.
 */
namespace DEZidaz;

public class AvatarFemaleDefault : AvatarIDefault
{
    public DefaultSettings pSettings => AvatarSettings.pInstance._FemaleSettings;
}
