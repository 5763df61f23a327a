namespace Zidaz.Services;

/// <summary>Logins, and the rules by which the game checks replies.</summary>
public sealed partial class AuthenticationV3Service : Service
{
    public override string Path => "/Common/V3/AuthenticationWebService.asmx/";

    /// <summary>Every reply of the accounts is signed, with the key that these rules hand over.</summary>
    [Call(Open = true, Enciphers = true)]
    public object GetRules(Call call) =>
        new GetProductRulesResponse
        {
            GlobalSecretKey = Options.Secret,
            Rules = new ProductRules
            {
                SslRules = [],
                ResponseHashValidationRules = [new Rule { UrlContains = "/Common/", EnableAll = true }],
            },
        };
}
