namespace Zidaz;

internal enum DeveloperItemKind
{
    Label,
    Box,
    Button,
    Field,
}
