namespace Zidaz;

internal enum ContactPhase
{
    Exit,
    Enter,
    Stay,
    Touch,
}
