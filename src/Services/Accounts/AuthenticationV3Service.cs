namespace Zidaz.Services;

/// <summary>Authentication service: logins, password recovery, and the rules by which the game verifies replies.</summary>
public sealed partial class AuthenticationV3Service : Service
{
    public override string Path => "/Common/V3/AuthenticationWebService.asmx/";

    /// <summary>Tells the game to verify the signature of every reply below /Common/, and hands over the secret key for it.</summary>
    [Call(AllowsAnonymous = true, EncryptsReply = true)]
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
