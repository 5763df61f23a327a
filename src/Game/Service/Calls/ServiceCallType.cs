namespace DEZidaz;

public enum ServiceCallType
{
    NONE,

    /// <summary>The reply is an enciphered record.</summary>
    DECRYPT,

    /// <summary>The reply is enciphered text, handed on as text.</summary>
    CHILDDATA,
    NORESULT,
}
