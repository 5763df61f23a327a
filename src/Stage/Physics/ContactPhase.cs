namespace Zidaz;

/// <summary>Phase of a trigger or contact event.</summary>
internal enum ContactPhase
{
    Exit,
    Enter,
    Stay,
    Touch,
}
