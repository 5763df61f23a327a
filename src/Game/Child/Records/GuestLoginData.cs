namespace DEZidaz;

/// <summary>Data for the login of a device's guest.</summary>
public class GuestLoginData : LoginData
{
    public UserPolicy? UserPolicy;
    public Grade? Grade;
}
