namespace DEZidaz;

using System.Collections;

/// <summary>Download of the product rules, for which all posts have to wait.</summary>
public partial class WWWAsync
{
    private const float RuleTimeOut = 15;
    private const float RuleRetryPause = 5;

    private static GetProductRulesResponse? mProductRuleData;
    private static bool mRulesRunning;

    private static void StartProductRuleDownload()
    {
        if (mRulesRunning)
            return;
        mRulesRunning = true;
        pInstance.StartRoutine(DownloadRules());
    }

    private static IEnumerator DownloadRules()
    {
        ProductConfig.Init();
        while (ProductConfig.pInstance == null)
            yield return null;
        while (true)
        {
            var request = new WebRequest(ProductConfig.pInstance.AuthenticationServerV3URL + "GetRules", "POST")
            {
                TimeoutSeconds = RuleTimeOut,
            };
            request.Form.Add(new(WebService.PARAM_API_KEY, ProductConfig.pApiKey));
            yield return request.Send();
            if (request.Error == null && request.Bytes.Length > 0)
                mProductRuleData = Utilities.DecryptDeserializeFromXml<GetProductRulesResponse>(
                    Utilities.DeserializeFromXml<string>(request.Text)
                );
            if (mProductRuleData != null)
                break;
            // The dialog only informs the player: the next attempt follows automatically.
            Utilities.ShowServerError(ProductConfig.pInstance.ProductRuleFailedText, null, true);
            yield return Wait.RealSeconds(RuleRetryPause);
        }
        mRulesRunning = false;
    }
}
