/*
 * Lists the results of a token check; the default value 0 is none of them.
 */
namespace DEZidaz;

public enum ApiTokenStatus
{
    TokenValid = 1,
    TokenExpired = 2,
    TokenNotFound = 3,
    UserLoggedInFromAnotherLocation = 4,
    ApiKeyInvalid = 5,
}
