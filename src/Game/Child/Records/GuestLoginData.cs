namespace DEZidaz;

public class GuestLoginData : LoginData
{
    public UserPolicy? UserPolicy;
    public Grade? Grade;
}
