/*
 * Tells parameter kinds apart; Animator stores their values as floats.
 */
namespace Zidaz;

public enum AnimatorParameterKind
{
    Float,
    Int,
    Bool,
    Trigger,
}
