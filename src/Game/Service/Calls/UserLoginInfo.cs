namespace DEZidaz;

/// <summary>One account in the answer to a login.</summary>
public class UserLoginInfo
{
    public string? UserName;
    public string? FirstName;
    public string? LastName;
    public string? Email;

    /// <summary>The token under which this account makes its calls.</summary>
    public string? ApiToken;
    public string? UserID;

    /// <summary>For the learning-content service.</summary>
    public string? OrvaloToken;

    /// <summary>A child's school year; none for a grown-up, and for a child whom nobody has asked.</summary>
    public Grade? Grade;
}
