namespace DEZidaz;

/// <summary>How the reply to a server call is decoded.</summary>
public enum ServiceCallType
{
    NONE,

    /// <summary>The reply is an encrypted record.</summary>
    DECRYPT,

    /// <summary>The reply is encrypted text, which is returned as text.</summary>
    CHILDDATA,
    NORESULT,
}
