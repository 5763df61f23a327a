namespace DEZidaz;

/// <summary>Account in the response to a login.</summary>
public class UserLoginInfo
{
    public string? UserName;
    public string? FirstName;
    public string? LastName;
    public string? Email;

    /// <summary>Token with which this account makes its calls.</summary>
    public string? ApiToken;
    public string? UserID;

    /// <summary>Token for the learning-content service.</summary>
    public string? OrvaloToken;

    /// <summary>School year of a child. Null for adults, and if nobody has entered it.</summary>
    public Grade? Grade;
}
