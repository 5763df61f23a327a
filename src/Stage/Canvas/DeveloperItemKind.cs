namespace Zidaz;

/// <summary>Kind of control in the <see cref="DeveloperView"/>.</summary>
internal enum DeveloperItemKind
{
    Label,
    Box,
    Button,
    Field,
}
