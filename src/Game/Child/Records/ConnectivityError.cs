namespace DEZidaz;

/// <summary>Situations in which the connection can fail.</summary>
public enum ConnectivityError
{
    APPLICATION_FIRST_LAUNCH = 0,
    PARENT_LOGIN = 1,
    LOGIN_SCENE = 2,
    REGISTER_SCENE = 3,
    SERVER_ERROR = 4,
    DEFAULT = 5,
}
